#pragma state blend=add cull=off
#include "surface.glsl"

// Arrows that run along a band. Across it u goes from -1 to 1; v counts metres.
void main() {
    float side = abs(uv.x);
    float along = (uv.y + side * 1.6) / 5.0 - time * 2.0;
    float blur = fwidth(along) + 0.02;
    float arrow = mix(1.0 - smoothstep(0.16 - blur, 0.16 + blur, abs(fract(along) - 0.5)), 0.32, min(blur * 2.0, 1.0));
    float rim = smoothstep(0.86, 0.94, side) * (1.0 - smoothstep(0.96, 1.0, side));
    float strength = 0.07 + arrow * 0.6 * (1.0 - smoothstep(0.6, 0.8, side)) + rim * 1.2;
    float distance = length(worldPosition - cameraPosition);
    // It leads the eye from afar; under the rider it would only dazzle.
    fragment = vec4(_BaseColor.rgb * strength * mix(0.4, 1.0, smoothstep(4.0, 20.0, distance)) * exp(-distance * 0.002), 0.0);
}
