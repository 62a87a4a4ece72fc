#pragma state blend=alpha cull=off
#include "surface.glsl"

void main() {
    vec4 map = baseMap();
    finishSeeThrough(map.rgb * _BaseColor.rgb, map.a * _BaseColor.a);
}
