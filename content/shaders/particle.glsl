// What the shaders of particles and trails know of the place that they paint.
#include "frame.glsl"
#include "sky.glsl"
#include "haze.glsl"

in vec3 worldPosition;
in vec2 uv;
in vec4 paint;
in vec3 shade;
in vec3 sunLight;
in vec3 sunSide;
in float age;
in float seed;

out vec4 fragment;

void finishCover(vec3 colour, float opacity) {
    fragment = vec4(min(withHaze(colour, worldPosition), vec3(brightest)), opacity);
}

void finishLight(vec3 colour) {
    float haze = exp(-length(worldPosition - cameraPosition) * 0.002);
    fragment = vec4(min(colour * haze, vec3(brightest)), 0.0);
}
