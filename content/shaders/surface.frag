#include "surface.glsl"

void main() {
    Surface s = plainSurface();
    s.albedo *= baseMap().rgb;
    finish(illuminate(s) + lampLight(s));
}
