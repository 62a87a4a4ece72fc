#pragma state vertex=ribbon blend=add cull=off
#include "particle.glsl"

uniform float _Glow = 2.0;

void main() {
    float side = max(1.0 - abs(uv.y), 0.0);
    finishLight((paint.rgb * pow(side, 1.5) + vec3(pow(side, 6.0)) * 0.5) * paint.a * _Glow);
}
