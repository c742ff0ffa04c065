// Reveals an image from the left, with a soft edge once there is room for one.
parameter float progress = 1.0;

vec4 effect(vec2 uv) {
    float edge = clamp(progress, 0.0, 1.0);
    return image(uv) * (edge <= 0.05 ? step(uv.x, edge) : 1.0 - smoothstep(edge, edge + 0.04, uv.x));
}
