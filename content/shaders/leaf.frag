#pragma state vertex=wind cull=off
#include "surface.glsl"

const int CLOTH = 1;

void main() {
#ifndef SHADOW_PASS
    Surface s = plainSurface();
#ifdef MATERIAL_QUALITY_LOW
    finish(illuminate(s) + s.albedo * sunColour * 0.16 * s.bakedSun + lampLight(s));
    return;
#endif
    vec3 view = normalize(cameraPosition - worldPosition);
    if (!gl_FrontFacing) s.normal = -s.normal;

    bool isCloth = int(pattern.x) == CLOTH;
    vec3 through = isCloth ? s.albedo * 1.3 : pow(max(s.albedo, 0.0), vec3(0.8)) * vec3(0.85, 0.90, 0.25);
    float behind = max(-dot(s.normal, sunDirection), 0.0) * 0.6 + 0.5 * pow(max(-dot(view, sunDirection), 0.0), 4.0);
    // Leaves and cloth have a back of their own close by, which must not shade them.
    float sun = sunVisibility(worldPosition + sunDirection * 0.12, sunDirection, s.bakedSun);
    finish(illuminate(s) + through * sunColour * behind * sun * 0.6 + lampLight(s));
#endif
}
