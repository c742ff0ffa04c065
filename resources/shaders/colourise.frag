// A dark grey, with a colour laid on top: the heat map's look.
parameter float r = 0.0;
parameter float g = 0.0;
parameter float b = 0.0;

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    return tinted(vec4(dot(color.rgb, vec3(0.15, 0.25, 0.05)) + vec3(r, g, b) * color.a, color.a));
}
