#pragma state vertex=particle blend=add cull=off
#include "particle.glsl"

// How bright, and how white the middle is.
uniform float _Glow = 4.0;
// A ring in place of a point, by the width of its band.
uniform float _Ring = 0.0;

void main() {
    float radius = length(uv);
    if (radius > 1.0) discard;
    float strength = pow(1.0 - radius, 2.0);
    float core = pow(1.0 - radius, 6.0);
    if (_Ring > 0.0) {
        strength = 1.0 - smoothstep(0.0, _Ring, abs(radius - 1.0 + _Ring));
        core = strength * strength * 0.4;
    }
    finishLight((paint.rgb * strength + vec3(core)) * paint.a * _Glow);
}
