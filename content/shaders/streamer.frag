#pragma state blend=add cull=off
#include "surface.glsl"

// A ribbon of light in the colours of its vertices, with pulses that run along it.
void main() {
    float side = max(1.0 - abs(uv.y * 2.0 - 1.0), 0.0);
    float pulse = 0.75 + 0.25 * sin((uv.x - _BaseMapPlacement.z) * 18.85);
    fragment = vec4(plainSurface().albedo * side * pulse * pow(max(1.0 - uv.x, 0.0), 2.0) * 3.0, 0.0);
}
