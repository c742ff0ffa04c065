// The vertex stage of everything that is drawn.
layout(location = 0) in vec2 aPixel;
layout(location = 1) in vec3 aTexture;
layout(location = 2) in vec4 aColor;
uniform vec4 uToClip;
flat out int vImage;
out vec2 vTexture;
out vec4 vColor;

#if MASKS > 0
out vec2 vPixel;
#endif

#if EFFECT
layout(location = 3) in vec4 aToTexture;
layout(location = 4) in vec4 aStored;
layout(location = 5) in vec2 aTexelSize;
layout(location = 6) in vec4 aValues0;
layout(location = 7) in vec4 aValues1;
flat out vec4 vToTexture, vStored, vValues0, vValues1;
flat out vec2 vTexelSize;
#endif

void main() {
    gl_Position = vec4(aPixel * uToClip.xy + uToClip.zw, 0.0, 1.0);
    vTexture = aTexture.xy;
    vImage = int(aTexture.z);
    vColor = aColor;
#if MASKS > 0
    vPixel = aPixel;
#endif
#if EFFECT
    vToTexture = aToTexture;
    vStored = aStored;
    vTexelSize = aTexelSize;
    vValues0 = aValues0;
    vValues1 = aValues1;
#endif
}
