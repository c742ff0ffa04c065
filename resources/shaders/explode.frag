// Breaks a building into crumbs that drift, fall, darken and fade as time goes from 0 to 1.
parameter float time = 0.0;
parameter float baseHeight = 0.0;
parameter float size = 1.0;

const float strength = 0.25;
const float gravity = -1.5;

float scramble(float seed) { return fract(sin(seed) * 43758.5453); }

vec4 effect(vec2 uv) {
    float jitter = scramble(dot(uv, vec2(12.9898, 78.233)));
    vec2 crumb = floor((uv + 0.01 * jitter) * 50.0 * size);
    float direction = scramble(dot(crumb, vec2(127.1, 311.7))) * 6.2831;
    vec2 velocity = strength * vec2(cos(direction), -abs(sin(direction)));
    vec4 color = image(uv + velocity * time + vec2(0.0, 0.5 * gravity * time * time));
    color.rgb *= 1.0 - 0.5 * time;

    // The ground that the building stood on melts into the map.
    float intoBase = clamp((uv.y - baseHeight) / max(1.0 - baseHeight, 1e-4), 0.0, 1.0);
    float baseFade = uv.y > 1.0 - baseHeight ? 1.0 - intoBase : 1.0;
    return color * baseFade * (1.0 - smoothstep(0.3, 1.0, time));
}
