#pragma state vertex=screen
#include "noise.glsl"
#include "grain.glsl"
#include "film.glsl"

in vec2 uv;
out vec4 fragment;

uniform sampler2D scene;
uniform float exposure;
uniform float saturation;
uniform float aspect;

// These are off at 0.
uniform float bloomStrength;
uniform float shaftStrength;
uniform float vignette;
uniform sampler2D bloom;
uniform sampler2D shafts;

#ifdef RADIAL_BLUR
uniform vec2 blurCentre;
uniform vec3 blurSpot;
uniform float blurStrength;
uniform float blurDepth;
#endif

#ifdef COLOUR_SPLIT
uniform float split;
#endif

vec3 lightAt(vec2 place) {
#ifdef COLOUR_SPLIT
    vec2 shift = (place - 0.5) * dot(place - 0.5, place - 0.5) * split * 0.06;
    return vec3(texture(scene, place - shift).r, texture(scene, place).g, texture(scene, place + shift).b);
#else
    return texture(scene, place).rgb;
#endif
}

vec3 seen(vec2 place) {
#ifdef RADIAL_BLUR
    const int taps = 12;
    vec2 wide = vec2(aspect, 1.0);
    float fromSpot = length((place - blurSpot.xy) * wide);
    float amount = smoothstep(blurSpot.z, blurSpot.z * 2.6, fromSpot) * smoothstep(0.02, 0.35, length((place - blurCentre) * wide));
    vec2 stride = (blurCentre - place) * blurDepth * blurStrength * amount / float(taps);
    // Neighbours start at different points of the way, so that few reads look like many.
    float offset = grain();
    vec3 sum = vec3(0.0);
    // To both sides: otherwise all would be moved a little, and the road would bulge around the sharp rider.
    for (int i = 0; i < taps; i++) sum += lightAt(place + stride * (float(i) + offset - 0.5 * float(taps)));
    return sum / float(taps);
#else
    return lightAt(place);
#endif
}

vec3 graded(vec3 colour) {
    float light = dot(colour, vec3(0.2126, 0.7152, 0.0722));
    colour = mix(vec3(light), colour, saturation);
    vec3 tint = mix(vec3(0.94, 1.0, 1.08), vec3(1.03, 1.0, 0.95), smoothstep(0.05, 0.6, light));
    return colour * tint;
}

void main() {
    vec3 colour = seen(uv);
    if (bloomStrength > 0.0) colour += texture(bloom, uv).rgb * bloomStrength;
    if (shaftStrength > 0.0) colour += texture(shafts, uv).rgb * shaftStrength;
    vec2 fromMiddle = (uv - 0.5) * vec2(1.1, 0.9);
    colour *= 1.0 - vignette * dot(fromMiddle, fromMiddle);
    colour = graded(filmic(colour * exposure));
    float dither = (hash(gl_FragCoord.xy) - 0.5) / 255.0;
#ifdef OPACITY
    float opacity = 1.0 - texture(scene, uv).a;
#else
    float opacity = 1.0;
#endif
    fragment = vec4(pow(clamp(colour, 0.0, 1.0), vec3(1.0 / 2.2)) + dither, opacity);
}
