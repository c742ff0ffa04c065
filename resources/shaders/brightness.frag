// Adds light to every visible pixel.
parameter float intensity = 0.0;

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    return tinted(vec4(min(color.rgb + intensity * color.a, color.a), color.a));
}
