#pragma state blend=add cull=off
#include "surface.glsl"

// Light that licks in from both edges of the road. Across it u goes from 0 to 1; it fades in as v rises.
void main() {
    float side = abs(uv.x * 2.0 - 1.0);
    float streaks = 0.65 + 0.35 * sin(side * 70.0 - time * 5.0);
    float strength = pow(side, 4.0) * streaks * 0.9 + smoothstep(0.95, 0.98, side) * 1.2;
    fragment = vec4(_BaseColor.rgb * strength * smoothstep(0.0, 0.9, uv.y) * exp(-length(worldPosition - cameraPosition) * 0.002), 0.0);
}
