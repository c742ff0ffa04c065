// The fragment stage of everything that is drawn. All colours are premultiplied.
precision highp float;
precision highp sampler2DArray;

uniform sampler2DArray uImage;
in vec3 vTexture;
in vec4 vColor;
out vec4 oColor;

// Takes the larger of the two nearest mip levels, which keeps small pictures crisp.
const float mipBias = -0.45;

#if MASKS > 0
uniform sampler2DArray uMask0, uMask1;
uniform mat3x2 uMaskFromPixel[MASKS];
uniform vec4 uMaskBox[MASKS];
uniform float uMaskLayer[MASKS];
in vec2 vPixel;

float maskValue(sampler2DArray mask, int i) {
    vec2 p = uMaskFromPixel[i] * vec3(vPixel, 1.0);
    vec2 within = clamp(p, 0.0, 1.0);
    return within == p ? textureLod(mask, vec3(uMaskBox[i].xy + p * uMaskBox[i].zw, uMaskLayer[i]), 0.0).r : 0.0;
}
#endif

#if EFFECT
vec4 runEffect();
#endif

void main() {
#if EFFECT
    oColor = runEffect();
#else
    oColor = texture(uImage, vTexture, mipBias) * vColor;
#endif
#if MASKS > 0
    oColor *= maskValue(uMask0, 0);
#endif
#if MASKS > 1
    oColor *= maskValue(uMask1, 1);
#endif
}
