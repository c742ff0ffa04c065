// Cuts a round hole. At aperture 1 its radius is the image's height; aspectRatio is width / height.
parameter float centreX = 0.5;
parameter float centreY = 0.5;
parameter float aperture = 0.0;
parameter float aspectRatio = 1.0;
parameter float smoothness = 0.0;

vec4 effect(vec2 uv) {
    float reach = length((uv - vec2(centreX, centreY)) * vec2(aspectRatio, 1.0));
    return tinted(image(uv) * smoothstep(aperture, aperture + max(smoothness, 0.002), reach));
}
