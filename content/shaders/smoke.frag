#pragma state vertex=particle blend=alpha cull=off
#include "particle.glsl"
#include "noise.glsl"

// Thin smoke lets more light through than it throws back.
uniform float _Density = 1.0;

void main() {
    float radius = length(uv);
    if (radius > 1.0) discard;
    vec2 place = uv * 1.7 + vec2(seed * 31.0, seed * 17.0 + age * 0.7);
    float lumps = softNoise(place) * 0.65 + softNoise(place * 2.3) * 0.35;
    float edge = radius + (lumps - 0.5) * 0.9;
    // With age holes open, and what is left frays out.
    float body = (1.0 - smoothstep(0.25, 0.95, edge)) * smoothstep(age * 0.55 - 0.25, age * 0.55 + 0.2, lumps);
    float opacity = paint.a * body * _Density;
    if (opacity < 0.004) discard;

    vec3 normal = vec3(uv + (lumps - 0.5) * 0.8, sqrt(max(1.0 - radius * radius, 0.0)) + 0.2);
    float lit = clamp(dot(normalize(normal), sunSide) * 0.5 + 0.5, 0.0, 1.0);
    // Against the sun thin smoke glows.
    float through = pow(max(-sunSide.z, 0.0), 3.0) * (1.0 - body) * 1.5;
    finishCover(paint.rgb * (shade * 1.3 + sunLight * (lit * lit * 0.8 + through)), opacity);
}
