#pragma state blend=add cull=off
#include "surface.glsl"

const int CURTAIN = 0;
const int HALO = 1;
const int BEAM = 2;

void main() {
    float strength = 0.0;
    if (int(pattern.x) == CURTAIN) strength = pow(max(1.0 - uv.y, 0.0), 2.0);
    if (int(pattern.x) == HALO) strength = pow(max(1.0 - length(uv * 2.0 - 1.0), 0.0), 2.5);
    if (int(pattern.x) == BEAM) strength = pow(max(1.0 - uv.y, 0.0), 1.6) * pow(max(1.0 - abs(uv.x * 2.0 - 1.0), 0.0), 1.4);
    float distance = length(worldPosition - cameraPosition);
    // Whoever passes through a curtain isn't dazzled.
    if (int(pattern.x) == CURTAIN) strength *= smoothstep(6.0, 16.0, distance);
    fragment = vec4(min(lampLight(plainSurface()) * strength * exp(-distance * 0.002), vec3(brightest)), 0.0);
}
