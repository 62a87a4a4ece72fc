#include "surface.glsl"
#include "coverage.glsl"
#include "noise.glsl"

const vec2 cellMetres = vec2(3.0, 3.4);
const float recess = 0.32;

// The share of rooms that are lit beyond those of an evening.
uniform float _LitWindows = 0.0;
uniform vec4 _RoomLight0 = vec4(1.0, 0.5, 0.16, 1.0);
uniform vec4 _RoomLight1 = vec4(1.0, 0.5, 0.16, 1.0);
uniform vec4 _RoomLight2 = vec4(1.0, 0.5, 0.16, 1.0);

vec3 roomLight() {
    int house = int(pattern.y) % 3;
    return house == 0 ? _RoomLight0.rgb : house == 1 ? _RoomLight1.rgb : _RoomLight2.rgb;
}

// Half width, half height, frame width, share of lit rooms.
vec4 windowOf(int style) {
    if (style == 1) return vec4(0.450, 0.30, 0.030, 0.14);
    if (style == 2) return vec4(0.475, 0.45, 0.014, 0.10);
    if (style == 3) return vec4(0.230, 0.37, 0.045, 0.24);
    if (style == 4) return vec4(0.450, 0.39, 0.030, 1.00);
    return vec4(0.310, 0.32, 0.045, 0.22);
}

vec4 windowShape(int style) {
    vec4 shape = windowOf(style);
    shape.w = clamp(shape.w + _LitWindows, 0.0, 1.0);
    return shape;
}

float insideBox(vec2 place, vec2 halfSize) {
    vec2 width = max(fwidth(uv), vec2(0.0005));
    vec2 cover = clamp((halfSize - abs(place)) / width + 0.5, 0.0, 1.0);
    return cover.x * cover.y;
}

vec3 room(vec2 cell, vec2 inner, float lampShare) {
    float chance = hash(cell + pattern.y * 17.0);
    float character = hash(cell * 1.7 + pattern.y * 5.0 + 3.0);
    float height = inner.y * 0.5 + 0.5;
    vec3 dark = mix(vec3(0.020, 0.050, 0.110), vec3(0.050, 0.150, 0.270), height);
    vec3 lamplight = mix(roomLight() * roomLight(), roomLight() * 1.2 + 0.08, character) * 1.25 * (0.55 + 0.75 * height);
    vec3 colour = mix(dark, lamplight, step(1.0 - lampShare, chance));

    float blind = step(0.62, character) * within(1.0 - 1.3 * fract(character * 7.0) - inner.y);
    vec3 cloth = mix(vec3(0.70, 0.62, 0.60) * min(ambientAbove.g * 2.0, 1.0), roomLight() * 0.8 + 0.2, step(1.0 - lampShare, chance));
    return mix(colour, cloth * 0.55, blind * step(lampShare, 0.9));
}

vec3 pane(Surface s, vec2 cell, vec2 inner, float lampShare, vec3 view) {
    vec3 tilt = (vec3(hash(cell), hash(cell + 5.0), hash(cell + 9.0)) - 0.5) * 0.07;
    vec3 normal = normalize(s.normal + tilt);
    // In bright daylight windows show the sky rather than the room.
    float daylight = clamp(dot(ambientAbove, vec3(0.8)) - 1.4, 0.0, 0.5);
    float fresnel = 0.14 + daylight + (0.86 - daylight) * pow(clamp(1.0 - dot(normal, view), 0.0, 1.0), 3.5);
    vec3 mirrored = surroundingsAt(reflect(-view, normal), 1.5);
    float streak = stripes((inner.x * 0.6 + inner.y + hash(cell) * 3.0) * 0.32, 0.26) * 0.10;
    return mix(room(cell, inner, lampShare), mirrored, fresnel * 0.8) + streak * ambientAbove;
}

void main() {
    Surface s = plainSurface();
    vec4 shape = windowShape(int(pattern.x));
    vec2 cell = floor(uv);
    vec2 place = fract(uv) - vec2(0.5, 0.53);
#ifdef MATERIAL_QUALITY_LOW
    float blur = smoothstep(0.30, 0.85, max(fwidth(uv.x), fwidth(uv.y)));
    float isLit = mix(step(1.0 - shape.w, hash(cell + pattern.y * 17.0)), shape.w * 0.7, blur);
    vec3 glass = mix(vec3(0.03, 0.08, 0.17) + cornerHaze.rgb * 0.16, roomLight() * 1.2, isLit);
    finish(mix(illuminate(s), glass, mix(insideBox(place, shape.xy), 4.0 * shape.x * shape.y, blur)));
    return;
#endif

    vec3 view = normalize(cameraPosition - worldPosition);
    vec3 along = normalize(cross(s.normal, vec3(0, 1, 0)) + vec3(1e-5, 0, 0));
    vec3 towards = vec3(dot(view, along), view.y, max(dot(view, s.normal), 0.10));
    vec2 deep = place - towards.xy / towards.z * recess / cellMetres;

    vec2 sunShift = vec2(dot(sunDirection, along), sunDirection.y) / max(dot(sunDirection, s.normal), 0.15) * recess / cellMetres;
    float sunOnFrame = insideBox(deep + sunShift, shape.xy);

    float sill = clamp((0.032 - abs(place.y + shape.y + 0.035)) / max(fwidth(uv.y), 0.0005) + 0.5, 0.0, 1.0) * clamp((shape.x + 0.05 - abs(place.x)) / 0.02, 0.0, 1.0);
    float underSill = (1.0 - smoothstep(0.0, 0.14, -shape.y - 0.06 - place.y)) * step(place.y, -shape.y - 0.06) * step(abs(place.x), shape.x + 0.05);
    Surface wall = s;
    wall.albedo *= (1.0 + 0.45 * sill) * (1.0 - 0.22 * underSill);
    vec3 colour = illuminate(wall);

    vec3 ambient = (ambientAbove * 0.75 + ambientBelow * 0.25) * max(s.open, 0.5) + s.bounced;
    vec3 sun = sunColour * max(dot(s.normal, sunDirection), 0.0) * s.bakedSun;
    vec3 reveal = s.albedo * keepHue(ambient, s.albedo) * (deep.y > shape.y ? 0.6 : 1.0);
    vec3 frame = vec3(0.82, 0.80, 0.86) * (ambient + sun * sunOnFrame);

    float glassCover = insideBox(deep, shape.xy - shape.z * vec2(1.0, 0.9));
    float mullion = clamp((shape.z * 0.35 - abs(deep.x)) / max(fwidth(uv.x), 0.0005) + 0.5, 0.0, 1.0) * step(shape.x, 0.4);
    vec3 behind = mix(frame, pane(s, cell, deep / shape.xy, shape.w, view), glassCover * (1.0 - mullion));
    behind = mix(reveal, behind, insideBox(deep, shape.xy));
    float opening = insideBox(place, shape.xy);

    float far = smoothstep(0.30, 0.85, max(fwidth(uv.x), fwidth(uv.y)));
    vec3 blurred = mix(vec3(0.04, 0.10, 0.19), roomLight() * 1.4, shape.w * 0.7);
    finish(mix(colour, mix(behind, blurred, far), mix(opening, 4.0 * shape.x * shape.y, far)));
}
