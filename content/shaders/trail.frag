#pragma state vertex=ribbon blend=add cull=off
#include "particle.glsl"

uniform float _Glow = 2.0;

void main() {
    float side = max(1.0 - abs(uv.y), 0.0);
    // It thins out before it would cross the lens as a beam.
    float opacity = paint.a * smoothstep(1.0, 5.0, length(worldPosition - cameraPosition));
    finishLight((paint.rgb * pow(side, 1.5) + vec3(pow(side, 6.0)) * 0.5) * opacity * _Glow);
}
