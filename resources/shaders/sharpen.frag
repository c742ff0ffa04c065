// Raises the contrast of edges along the diagonal.
parameter float sharpness = 0.0;

vec4 effect(vec2 uv) {
    float gain = 10.0 + 40.0 * sharpness;
    vec4 color = image(uv);
    vec3 slope = image(uv - 0.0001).rgb - image(uv + 0.0001).rgb;
    return tinted(vec4(color.rgb + gain * slope, color.a));
}
