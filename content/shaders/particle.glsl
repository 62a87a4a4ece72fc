// What the shaders of particles and trails know of the place that they paint.
#include "frame.glsl"

in vec3 worldPosition;
in vec2 uv;
in vec4 paint;
in vec3 shade;
in vec3 sunLight;
in vec3 sunSide;
in vec4 veil;
in float lightLeft;
in float age;
in float seed;

out vec4 fragment;

void finishCover(vec3 colour, float opacity) {
    fragment = vec4(min(mix(colour, veil.rgb, veil.a), vec3(brightest)), opacity);
}

void finishLight(vec3 colour) {
    fragment = vec4(min(colour * lightLeft, vec3(brightest)), 0.0);
}
