// Reveals an image from the left, or from the top if `downwards` is 1, with a soft edge once there is room for one.
parameter float progress = 1.0;
parameter float downwards = 0.0;

vec4 effect(vec2 uv) {
    float edge = clamp(progress, 0.0, 1.0);
    float along = mix(uv.x, uv.y, downwards);
    return tinted(image(uv) * (edge <= 0.05 ? step(along, edge) : 1.0 - smoothstep(edge, edge + 0.04, along)));
}
