#pragma state blend=alpha cull=off
#include "surface.glsl"

// The darkness right below a thing, which ties it to the ground wherever the sun stands.
uniform float _Darkness = 0.6;

void main() {
    float inside = smoothstep(1.0, 0.0, length(uv * 2.0 - 1.0));
    finishSeeThrough(vec3(0.004, 0.003, 0.012), inside * _Darkness);
}
