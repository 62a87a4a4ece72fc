#pragma state vertex=ribbon blend=alpha cull=off
#include "spot.glsl"

// Dust and smoke are lit from all around: softly by the sky, a little more by the sun.
void main() {
    vec4 colour = spot(abs(uv.y * 2.0 - 1.0));
    vec3 light = ambientAbove * 0.6 + ambientSide * 0.4 + sunColour * 0.35;
    fragment = vec4(min(withHaze(colour.rgb * light, worldPosition), vec3(brightest)), colour.a);
}
