#pragma state vertex=wind cull=off
#include "surface.glsl"

const int CLOTH = 1;
const int FOLIAGE = 2;

#ifndef MATERIAL_QUALITY_LOW
#include "noise.glsl"

float tufts(vec3 p) {
    return 0.5 * (softNoise(p.xy + p.z * 0.5) + softNoise(p.zy * 1.2 - p.x * 0.5 + 7.0));
}

// Tufts of leaves, ragged where the sky shows behind them.
void foliage(inout Surface s, vec3 view) {
    float nearby = 1.0 - smoothstep(40.0, 120.0, length(cameraPosition - worldPosition));
    if (nearby <= 0.0) return;
    float leaves = smoothstep(0.28, 0.72, 0.5 * (tufts(worldPosition * 2.2) + tufts(worldPosition * 6.0)));
    if (abs(dot(s.normal, view)) < leaves * 0.42 * nearby) discard;
    s.albedo *= mix(1.0, 0.5 + 0.95 * leaves, nearby);
}
#endif

void main() {
#ifndef SHADOW_PASS
    Surface s = plainSurface();
#ifdef MATERIAL_QUALITY_LOW
    finish(illuminate(s) + s.albedo * sunColour * 0.16 * s.bakedSun + lampLight(s));
#else
    vec3 view = normalize(cameraPosition - worldPosition);
    if (!gl_FrontFacing) s.normal = -s.normal;

    if (int(pattern.x) == FOLIAGE) foliage(s, view);
    bool isCloth = int(pattern.x) == CLOTH;
    vec3 through = isCloth ? s.albedo * 1.3 : pow(max(s.albedo, 0.0), vec3(0.8)) * vec3(0.85, 0.90, 0.25);
    float behind = max(-dot(s.normal, sunDirection), 0.0) * 0.6 + 0.5 * pow(max(-dot(view, sunDirection), 0.0), 4.0);
    // Leaves and cloth have a back of their own close by, which must not shade them.
    float sun = sunVisibility(worldPosition + sunDirection * 0.12, sunDirection, s.bakedSun);
    finish(illuminate(s) + through * sunColour * behind * sun * 0.6 + lampLight(s));
#endif
#endif
}
