// What an effect can use. An effect is a file "<name>.frag" that defines
//
//     vec4 effect(vec2 uv)
//
// where uv runs from 0 to 1 over the image, and declares up to eight parameters, one a line:
//
//     parameter float progress = 0.0;

#define parameter

uniform float uTime;
flat in vec4 vToTexture, vStored, vValues0, vValues1;
flat in vec2 vTexelSize;

float mipLevel;

// The image's premultiplied colour. Outside the image it is transparent, unless the image repeats.
vec4 image(vec2 uv) {
    vec2 within = clamp(uv, vStored.xy, vStored.zw);
    vec4 color = sampleImage(vToTexture.xy + within * vToTexture.zw, mipLevel);
    return within == uv ? color : vec4(0.0);
}

// Multiplies by the object's own colour and alpha.
vec4 tinted(vec4 color) { return color * vColor; }
// The size of one of the image's pixels, in uv.
vec2 texelSize() { return vTexelSize; }
float runningSeconds() { return uTime; }

void loadParameters();
vec4 effect(vec2 uv);

vec4 runEffect() {
    // Chosen once from the undisturbed coordinates, so that an effect may sample anywhere, in any branch.
    mipLevel = mipLevelAt(vTexture / vTexelSize);
    loadParameters();
    return effect(vTexture);
}
