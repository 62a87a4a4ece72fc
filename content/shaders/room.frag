#include "surface.glsl"
#include "noise.glsl"

// Indoors, where all light is baked. The sun only says where whatever stands on show throws its shadow.
const int TILES = 1;
const int BRICKS = 2;
const int CHEQUERS = 3;
const int PEGBOARD = 4;
const int SEA = 5;

// Baked light is stored as a share of this.
const float BRIGHTEST_LAMP = 4.0;

// The walls, and the place from which the surroundings were photographed.
uniform vec4 _RoomMin = vec4(-1.0);
uniform vec4 _RoomMax = vec4(1.0);
uniform vec4 _ProbePlace = vec4(0.0);
uniform vec4 _Flash = vec4(0.0);

// 1 on the lines of a grid, 0 in its cells.
float joints(vec2 place, vec2 width) {
    vec2 away = 0.5 - abs(fract(place) - 0.5);
    vec2 blur = max(fwidth(place), 0.0001);
    vec2 line = (1.0 - smoothstep(width - blur, width + blur, away)) * min(vec2(1.0), 2.0 * width / blur);
    return max(line.x, line.y);
}

#ifdef MATERIAL_QUALITY_LOW
// The same patterns from one grid, without wear: on the processors each pixel pays for every kind.
void drawPattern(inout Surface s) {
    int kind = int(pattern.x + 0.5);
    bool isBrick = kind == BRICKS;
    bool isChequered = kind == CHEQUERS;
    vec2 onWall = vec2(abs(s.normal.x) > 0.5 ? s.world.z : s.world.x, s.world.y);
    vec2 onFloor = isChequered ? vec2(s.world.x + s.world.z, s.world.x - s.world.z) * 0.7071 : s.world.xz;
    vec2 place = isBrick ? onWall / (vec2(2.4, 1.0) * pattern.y) : kind == PEGBOARD ? onWall / pattern.y : onFloor / pattern.y + 0.5;
    vec2 blur = max(fwidth(place), 0.0001);
    float row = floor(place.y);
    place.x += isBrick ? row * 0.5 : 0.0;
    vec2 cell = floor(place);
    vec2 fromMiddle = place - cell - 0.5;
    vec2 width = isBrick ? vec2(0.02, 0.05) : vec2(0.012);
    vec2 line = clamp((width + blur - 0.5 + abs(fromMiddle)) / (2.0 * blur), 0.0, 1.0) * min(vec2(1.0), 2.0 * width / blur);
    float joint = 1.0 - (isBrick ? 0.45 : 0.6) * max(line.x, line.y);
    float chance = fract(sin(dot(cell, vec2(12.99, 78.23))) * 437.5);
    float shade = isChequered ? mix(0.4, 1.0, mod(cell.x + cell.y, 2.0)) : 0.84 + 0.32 * chance;
    float hole = clamp(dot(fromMiddle, fromMiddle) * 26.0 - 0.3, 0.35, 1.0);
    s.albedo *= kind == PEGBOARD ? hole : kind == 0 || kind == SEA ? 1.0 : shade * joint;
}
#else
void drawPattern(inout Surface s) {
    int kind = int(pattern.x + 0.5);
    vec2 onWall = vec2(abs(s.normal.x) > 0.5 ? s.world.z : s.world.x, s.world.y);
    if (kind == TILES || kind == CHEQUERS) {
        vec2 place = (kind == TILES ? s.world.xz : vec2(s.world.x + s.world.z, s.world.x - s.world.z) * 0.7071) / pattern.y + 0.5;
        float joint = joints(place, vec2(0.012));
        float wear = layeredNoise(s.world.xz * 1.7, 3);
        float shade = kind == TILES ? 0.85 + 0.3 * hash(floor(place)) : mix(0.4, 1.0, mod(floor(place.x) + floor(place.y), 2.0));
        s.albedo *= shade * (0.8 + 0.4 * wear) * (1.0 - 0.6 * joint);
        s.roughness = mix(s.roughness + 0.25 * (wear - 0.45), 0.9, joint);
    } else if (kind == BRICKS) {
        vec2 place = onWall / (vec2(2.4, 1.0) * pattern.y);
        float row = floor(place.y);
        float joint = max(joints(vec2(0.5, place.y), vec2(0.05)), joints(vec2(place.x + row * 0.5, 0.5), vec2(0.02)));
        s.albedo *= (0.82 + 0.36 * hash(vec2(floor(place.x + row * 0.5), row))) * (1.0 - 0.45 * joint) * (0.88 + 0.24 * fract(place.y));
    } else if (kind == PEGBOARD) {
        s.albedo *= mix(0.35, 1.0, smoothstep(0.1, 0.22, length(fract(onWall / pattern.y) - 0.5)));
    } else if (kind == SEA) {
        float ripple = softNoise(vec2(s.world.x * 26.0, 900.0) / s.world.z + vec2(unscaledTime * 0.25, unscaledTime * 0.5));
        float aside = s.world.x / (s.world.z * 0.07);
        float lane = exp(-aside * aside);
        s.albedo = s.albedo * (0.85 + 0.3 * ripple) + vec3(1.5, 0.85, 0.35) * lane * smoothstep(0.35, 0.8, ripple);
    }
}
#endif

#ifdef MATERIAL_QUALITY_LOW
#define mirroredRoom(s, view) ((s).bounced * vec3(3.2, 1.8, 2.6))
#else
// Looks up where the ray meets the walls, so that a lamp is mirrored right below itself.
vec3 mirroredRoom(Surface s, vec3 view) {
    // Never quite along a wall, which it wouldn't meet.
    vec3 direction = reflect(-view, s.normal) + 1e-5;
    vec3 reach = max((_RoomMax.xyz - s.world) / direction, (_RoomMin.xyz - s.world) / direction);
    vec3 met = s.world + direction * max(min(reach.x, min(reach.y, reach.z)), 0.0);
    return surroundingsAt(met - _ProbePlace.xyz, s.roughness * 9.0);
}
#endif

void main() {
#ifndef SHADOW_PASS
    Surface s = plainSurface();
    drawPattern(s);
    if (s.glow > 0.0) {
        finish(lampLight(s));
        return;
    }
    vec3 view = normalize(cameraPosition - s.world);
    float shade = mix(0.3, 1.0, sunVisibility(s.world, s.normal, 1.0));
    vec3 flash = _Flash.rgb * s.open / (1.0 + 0.25 * dot(s.world, s.world));
    vec3 colour = s.albedo * (s.bounced * BRIGHTEST_LAMP * shade + flash) * (1.0 - 0.4 * s.metal);
    float away = clamp(1.0 - dot(s.normal, view), 0.0, 1.0);
    float grazing = away * away * away * away;
    vec3 reflectance = mix(mix(vec3(0.06), s.albedo, s.metal), vec3(0.8), grazing);
    colour += mirroredRoom(s, view) * reflectance * (1.0 - s.roughness) * s.open * shade;
    finish(colour);
#endif
}
