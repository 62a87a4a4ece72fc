#pragma state vertex=screen
#include "noise.glsl"
#include "split.glsl"
#include "film.glsl"

in vec2 uv;
out vec4 fragment;

uniform float exposure;
uniform float saturation;

// The opacity of the whole picture, for a window that smooths edges below the interface.
uniform float backing;

// These are off at 0.
uniform float bloomStrength;
uniform float shaftStrength;
uniform float vignette;
uniform sampler2D bloom;
uniform sampler2D shafts;

#ifdef RADIAL_BLUR
uniform sampler2D blurred;
#endif

vec3 graded(vec3 colour) {
    float light = dot(colour, vec3(0.2126, 0.7152, 0.0722));
    colour = mix(vec3(light), colour, saturation);
    vec3 tint = mix(vec3(0.94, 1.0, 1.08), vec3(1.03, 1.0, 0.95), smoothstep(0.05, 0.6, light));
    return colour * tint;
}

void main() {
    vec3 colour = lightAt(uv);
#ifdef RADIAL_BLUR
    vec4 smeared = texture(blurred, uv);
    colour = mix(colour, smeared.rgb, smeared.a);
#endif
    if (bloomStrength > 0.0) colour += texture(bloom, uv).rgb * bloomStrength;
    if (shaftStrength > 0.0) colour += texture(shafts, uv).rgb * shaftStrength;
    vec2 fromMiddle = (uv - 0.5) * vec2(1.1, 0.9);
    colour *= 1.0 - vignette * dot(fromMiddle, fromMiddle);
    colour = graded(filmic(colour * exposure));
    float dither = (hash(gl_FragCoord.xy) - 0.5) / 255.0;
#ifdef OPACITY
    float opacity = 1.0 - texture(scene, uv).a;
#else
    float opacity = backing;
#endif
    fragment = vec4(pow(clamp(colour, 0.0, 1.0), vec3(1.0 / 2.2)) + dither, opacity);
}
