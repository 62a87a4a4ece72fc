#define MOVES
#include "object.vert"

// As in Motion.
const int CHEER = 0;
const int BOB = 1;
const int DRIFT = 2;
const int PASS = 3;
const int BURST = 4;
const int TURN = 5;

const float fullTurn = 6.2831853;

// The coordinates are the place on a wheel, the pattern's first number is the heading of its axle.
vec3 turned(float angle) {
    vec2 way = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * vertexUv - vertexUv;
    return vec3(cos(vertexUv2.x) * way.x, way.y, -sin(vertexUv2.x) * way.x);
}

// The coordinates and the pattern's first number are the way to the other pose; its second is the motion, with the phase as its fraction.
vec3 moved(Place place) {
    int motion = int(vertexUv2.y);
    float phase = fract(vertexUv2.y);
    vec3 way = vec3(vertexUv.x, vertexUv2.x, vertexUv.y);
    if (motion == TURN)
        return turned(time * 0.9 + phase * fullTurn);
    if (motion == PASS)
        return way * fract(time / 17.0 + phase);
    if (motion == BURST) {
        float age = fract(time / 4.0 + phase) * 2.0;
        return age > 1.0 ? way : way * pow(1.0 - age, 4.0) - vec3(0.0, age * age * 9.0, 0.0);
    }
    float pace = motion == CHEER ? 1.1 + 0.6 * fract(phase * 7.0) : motion == BOB ? 0.23 : 0.016;
    return way * (0.5 - 0.5 * cos((time * pace + phase) * fullTurn));
}
