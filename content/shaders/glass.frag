#pragma state blend=alpha
#include "surface.glsl"

void main() {
    Surface s = plainSurface();
    vec4 map = baseMap();
    s.albedo *= map.rgb;
    float facing = clamp(dot(s.normal, normalize(cameraPosition - worldPosition)), 0.0, 1.0);
    float opacity = _BaseColor.a * map.a;
    finishSeeThrough(illuminate(s) + lampLight(s), mix(1.0, opacity, facing));
}
