// The fragment stage of everything that is drawn. All colours are premultiplied.
precision highp float;
precision highp sampler2D;

uniform sampler2D uImages[IMAGES];
flat in int vImage;
in vec2 vTexture;
in vec4 vColor;
out vec4 oColor;

// Takes the larger of the two nearest mip levels, which keeps small pictures crisp.
const float mipBias = -0.45;

vec4 sampleImage(vec2 at, float level) {
#if IMAGES == 1
    return textureLod(uImages[0], at, level);
#elif INDEXED
    return textureLod(uImages[vImage], at, level);
#else
#define FROM(i) textureLod(uImages[i], at, level)
#define EITHER(i, j) (vImage == i ? FROM(i) : FROM(j))
    if (vImage < 4) return vImage < 2 ? EITHER(0, 1) : EITHER(2, 3);
    if (vImage < 8) return vImage < 6 ? EITHER(4, 5) : EITHER(6, 7);
    if (vImage < 12) return vImage < 10 ? EITHER(8, 9) : EITHER(10, 11);
    return EITHER(12, 13);
#endif
}

// Not within a branch, where there are no derivatives.
float mipLevelAt(vec2 texels) {
    return log2(max(max(length(dFdx(texels)), length(dFdy(texels))), 1e-3)) + mipBias;
}

vec4 plainImage() {
#if IMAGES == 1
    return texture(uImages[0], vTexture, mipBias);
#elif INDEXED
    return texture(uImages[vImage], vTexture, mipBias);
#else
    // Only pages share a call, and they are all of one size.
    return sampleImage(vTexture, mipLevelAt(vTexture * vec2(textureSize(uImages[0], 0))));
#endif
}

#if MASKS > 0
uniform sampler2D uMask0, uMask1;
uniform mat3x2 uMaskFromPixel[MASKS];
uniform vec4 uMaskBox[MASKS];
in vec2 vPixel;

float maskValue(sampler2D mask, int i) {
    vec2 p = uMaskFromPixel[i] * vec3(vPixel, 1.0);
    vec2 within = clamp(p, 0.0, 1.0);
    return within == p ? textureLod(mask, uMaskBox[i].xy + p * uMaskBox[i].zw, 0.0).r : 0.0;
}
#endif

#if EFFECT
vec4 runEffect();
#endif

void main() {
#if EFFECT
    oColor = runEffect();
#else
    oColor = plainImage() * vColor;
#endif
#if MASKS > 0
    oColor *= maskValue(uMask0, 0);
#endif
#if MASKS > 1
    oColor *= maskValue(uMask1, 1);
#endif
}
