#pragma state vertex=moving
#include "surface.glsl"

void main() {
#ifndef SHADOW_PASS
    Surface s = plainSurface();
    finish(illuminate(s) + lampLight(s));
#endif
}
