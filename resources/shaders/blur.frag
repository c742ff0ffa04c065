// A light blur, for small or moving things. A still backdrop is better blurred once, as a bitmap.
parameter float radius = 1.5;

vec4 effect(vec2 uv) {
    vec4 sum = vec4(0.0);
    for (int y = -1; y <= 1; ++y)
        for (int x = -1; x <= 1; ++x)
            sum += image(clamp(uv + vec2(x, y) * radius * texelSize(), 0.0, 1.0)) * float((2 - abs(x)) * (2 - abs(y)));
    return tinted(sum / 16.0);
}
