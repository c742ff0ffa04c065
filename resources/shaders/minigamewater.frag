// One strong sideways ripple.
vec4 effect(vec2 uv) {
    uv.x += 0.07 * cos(30.0 * (uv.y + 0.05 * runningSeconds()));
    return tinted(image(uv));
}
