// Two slow ripples across a repeating image.
vec4 effect(vec2 uv) {
    float t = runningSeconds();
    uv.x += 0.01 * cos(30.0 * (uv.y + 0.05 * t));
    uv.y += 0.003 * sin(50.0 * (uv.x + 0.03 * t));
    return tinted(image(uv));
}
