#pragma state vertex=screen
#include "grain.glsl"
#include "split.glsl"

// Smears the picture away from a centre, into one of half its size. Opacity says how much of it is to be seen.
in vec2 uv;
out vec4 fragment;

uniform vec2 centre;
uniform vec3 spot;
uniform float strength;
uniform float depth;
uniform float aspect;

const int taps = 12;

void main() {
    vec2 wide = vec2(aspect, 1.0);
    float fromSpot = length((uv - spot.xy) * wide);
    float amount = smoothstep(spot.z, spot.z * 2.6, fromSpot) * smoothstep(0.02, 0.35, length((uv - centre) * wide));
    vec2 smear = (centre - uv) * depth * strength * amount;
    // Neighbours start at different points of the way, so that few reads look like many.
    float offset = grain();
    vec3 sum = vec3(0.0);
    // To both sides: otherwise all would be moved a little, and the road would bulge around the sharp rider.
    for (int i = 0; i < taps; i++) sum += lightAt(uv + smear * ((float(i) + offset) / float(taps) - 0.5));
    // What is hardly smeared needs all its pixels.
    float pixels = length(smear * vec2(textureSize(scene, 0)));
    fragment = vec4(sum / float(taps), smoothstep(1.0, 5.0, pixels));
}
