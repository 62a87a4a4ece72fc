#define MOVES
#include "object.vert"

uniform float _Wind = 1.0;

// Gusts wander over the land, and ripples run through what they catch. The second number of the pattern says how loose a place is.
vec3 moved(Place place) {
    vec3 p = place.position;
    float gust = sin(time * 1.3 - p.x * 0.09 - p.z * 0.06) + 0.4 * sin(time * 2.9 - p.z * 0.17);
    float ripple = time * 6.5 - (p.x + p.z) * 1.9 + p.y * 1.1;
    return (vec3(0.55, 0.15, 0.4) * gust + vec3(sin(ripple), sin(ripple * 0.8 + 2.0), cos(ripple * 1.1)) * 0.35) * vertexUv2.y * _Wind;
}
