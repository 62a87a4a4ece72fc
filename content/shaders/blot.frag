#pragma state blend=alpha cull=off
#include "surface.glsl"

// The darkness right below a bike, deepest at its tyres, which ties it to the ground wherever the sun stands.
uniform float _Darkness = 0.6;
// 0 below a rider who has none.
uniform float _Tyres = 1.0;

void main() {
    vec2 place = uv * 2.0 - 1.0;
    float body = 1.0 - smoothstep(0.0, 1.0, length(place));
    float tyres = 1.0 - smoothstep(0.15, 1.0, length(vec2(place.x / 0.5, (abs(place.y) - 0.43) / 0.3)));
    float inside = max(body * mix(1.0, 0.75, _Tyres), tyres * _Tyres);
    finishSeeThrough(vec3(0.004, 0.003, 0.012), inside * _Darkness);
}
