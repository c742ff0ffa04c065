// A light grey, for the buildings that the eye tool is not looking at.
parameter float r = 0.0;
parameter float g = 0.0;
parameter float b = 0.0;

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    return tinted(vec4(dot(color.rgb, vec3(0.3)) + vec3(r, g, b) * color.a, color.a));
}
