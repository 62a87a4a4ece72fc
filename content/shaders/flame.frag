#pragma state vertex=particle blend=add cull=off
#include "particle.glsl"
#include "noise.glsl"

uniform float _Glow = 3.0;

void main() {
    float radius = length(uv);
    if (radius > 1.0) discard;
    vec2 place = uv * 1.6 + vec2(seed * 29.0, seed * 13.0 - age * 2.5);
    float tongues = softNoise(place) * 0.6 + softNoise(place * 2.1) * 0.4;
    float heat = clamp(1.15 - radius - (1.0 - tongues) * (0.4 + age * 1.1), 0.0, 1.0);
    vec3 colour = paint.rgb * heat + vec3(heat * heat * heat) * (1.0 - age) * 0.8;
    finishLight(colour * paint.a * _Glow);
}
