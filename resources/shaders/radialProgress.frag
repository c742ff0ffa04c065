// Shows a sector that grows clockwise from the top, with a glint just ahead of it.
parameter float progress = 0.0;

const float turn = 6.28318531;

vec4 effect(vec2 uv) {
    vec4 color = image(uv);
    // Anticlockwise from the top.
    float angle = mod(atan(0.5 - uv.y, uv.x - 0.5) + 0.75 * turn, turn);
    float tip = turn - progress * turn;
    float glint = smoothstep(tip - 0.25, tip, angle) * step(angle, tip) * color.a;
    return tinted(color * step(tip, angle) + glint * vec4(3.0, 3.0, 3.0, 0.5));
}
