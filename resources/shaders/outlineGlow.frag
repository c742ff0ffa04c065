// A glow around an image's silhouette and along its inner edge. It is costly: draw it once, into a snapshot.
parameter float size = 2.0;
parameter float r = 1.0;
parameter float g = 1.0;
parameter float b = 1.0;

const float cutOff = 0.2;
const float blurStrength = 15.0;

// How much of the other side of the silhouette's edge lies within reach, from 0 to 1.
float nearness(vec2 uv, bool isInside, float radius, float reach) {
    ivec2 span = ivec2(min(vec2(size), reach / texelSize()));
    float sum = 0.0;
    for (int j = -span.y; j <= span.y && sum < 1.0; ++j) {
        for (int i = -span.x; i <= span.x; ++i) {
            vec2 offset = vec2(i, j) * texelSize();
            float away = length(offset);
            if (away <= reach && (image(uv + offset).a >= cutOff) != isInside) sum += exp(-blurStrength * away / radius);
        }
    }
    return min(sum, 1.0);
}

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    float radius = size * 1.5 * length(texelSize());
    bool isInside = color.a >= cutOff;
    float glow = nearness(uv, isInside, radius, isInside ? 0.1 * radius : radius);
    return isInside ? mix(color, vec4(r, g, b, glow), glow) : vec4(r, g, b, 1.0) * glow;
}
