#include "surface.glsl"

void main() {
    Surface s = plainSurface();
    vec4 map = baseMap();
    vec3 edge = cut(s.world, map.a);
#ifndef SHADOW_PASS
    s.albedo *= map.rgb;
    finish(illuminate(s) + lampLight(s) + edge);
#endif
}
