// Drains the colour; at intensity 1 only grey is left.
parameter float intensity = 0.5;

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    float grey = dot(color.rgb, vec3(0.2125, 0.7154, 0.0721));
    return tinted(vec4(mix(color.rgb, vec3(grey), intensity), color.a));
}
