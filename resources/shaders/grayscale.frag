// The look of what is switched off.
vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    return tinted(vec4(vec3(0.85 * dot(color.rgb, vec3(0.3, 0.6, 0.2))), color.a));
}
