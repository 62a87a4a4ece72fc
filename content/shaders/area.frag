#pragma state blend=add cull=off
#include "surface.glsl"

// Strokes of light that run along both edges of the road. Across it u goes from 0 to 1; v counts metres.
void main() {
    float side = abs(uv.x * 2.0 - 1.0);
    float along = (uv.y + side * 12.0) / 3.2 - time * 3.5;
    float blur = fwidth(along) + 0.02;
    float stroke = mix(1.0 - smoothstep(0.2 - blur, 0.2 + blur, abs(fract(along) - 0.5)), 0.4, min(blur * 2.0, 1.0));
    float strength = stroke * smoothstep(0.79, 0.83, side) * (1.0 - smoothstep(0.92, 0.94, side)) * 0.9 + smoothstep(0.96, 0.98, side) * 1.2;
    float distance = length(worldPosition - cameraPosition);
    // As in lane.frag, it leads the eye from afar.
    strength *= smoothstep(0.0, 8.0, uv.y) * mix(0.15, 1.0, smoothstep(5.0, 18.0, distance));
    fragment = vec4(_BaseColor.rgb * strength * exp(-distance * 0.002), 0.0);
}
