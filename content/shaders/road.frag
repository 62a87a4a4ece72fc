#include "surface.glsl"
#include "coverage.glsl"
#ifdef MATERIAL_QUALITY_LOW
#define FLAT_NOISE
#endif
#include "noise.glsl"
#include "stone.glsl"

const int ASPHALT = 0;
const int KERB = 1;
const int PAVING = 2;
const int CHEQUER = 3;
const int GRASS = 4;
const int LOOP = 5;
const int RAMP = 6;
const int TUNNEL_WALL = 7;
const int RAIL = 8;
const int LINE = 9;
const int SAND = 10;
const int TUNNEL_ROAD = 11;
const int SAND_ROAD = 12;
const int STEEL_ROAD = 13;
const int PLANKS = 14;
const int COBBLES = 15;
const int GRID = 16;
const int HILLSIDE = 17;
const int LOOP_KERB = 18;

// A mesh of one style needs none of the others' code.
#ifdef ONE_STYLE
const int style = 0
#ifdef STYLE_1
    + 1
#endif
#ifdef STYLE_2
    + 2
#endif
#ifdef STYLE_4
    + 4
#endif
#ifdef STYLE_8
    + 8
#endif
#ifdef STYLE_16
    + 16
#endif
    ;
#endif

// The styles of strips and small areas share their code, and have none of the others'.
#ifdef SMALL_STYLES
#define IS_LARGE(kind) false
#else
#define IS_LARGE(kind) (style == kind)
#endif

const vec3 paintWhite = vec3(0.86, 0.88, 0.96);
const float lane = 4.7;
const float stripFromEdge = 1.5;

// What fills the picture as it passes the rider lies so far apart that it flashes no more than three times a second, even on nitro.
const float calmSpacing = 20.0;

// Rings of light surround him, and what he rode past before the tunnel counts too.
const float tunnelSpacing = 30.0;

// How much the road mirrors.
uniform float _WetRoad = 0.0;
uniform vec4 _Strip = vec4(0.02, 0.55, 1.0, 1.0);
uniform float _StripGlow = 1.0;
uniform vec4 _Kerb = vec4(0.95, 0.045, 0.07, 1.0);
uniform vec4 _Rail = vec4(0.008, 0.020, 0.110, 1.0);
uniform vec4 _LaneMarks = vec4(0.86, 0.88, 0.96, 1.0);
uniform vec4 _Stunt = vec4(1.0, 0.19, 0.01, 1.0);

uniform vec4 _Rock = vec4(0.6, 0.3, 0.2, 1.0);
// 1 at night, when marks shine.
uniform float _LampLight = 0.0;

// Slanted bars along both edges: they flick past beside the rider, where speed is felt most.
float edgeBars() {
    float fromEdge = pattern.y - abs(uv.x);
    return line(fromEdge, 1.25, 0.55) * stripes((uv.y - fromEdge * 1.2) / 4.0, 0.16);
}

// Gives the light of its marks.
vec3 asphalt(inout Surface s) {
    float blotches = layeredNoise(uv * vec2(0.45, 0.09), 3);
    float fromMiddle = abs(fract(uv.x / lane + 0.5) - 0.5) * lane;
    float tyres = exp(-pow(abs(fromMiddle - 0.95) / 0.42, 2.0));
    s.albedo *= 0.84 + 0.38 * blotches - 0.15 * tyres;

#ifndef MATERIAL_QUALITY_LOW
    vec2 patchCell = floor(uv / vec2(lane, 17.0) + vec2(0.5, 0.0));
    float patchTone = hash(patchCell) < 0.22 ? hash(patchCell + 4.0) * 0.22 - 0.15 : 0.0;
    float seams = line(fract(uv.y / 17.0), 0.5, 0.0022);
    s.albedo *= (1.0 + patchTone) * (1.0 - 0.35 * seams);

    // Stones, tar in cracks and worn spots show only close by, and make the speed felt.
    float close = 1.0 - smoothstep(0.012, 0.055, fwidth(uv.x) + fwidth(uv.y) * 0.25);
    float stones = hash(floor(uv * 26.0)) * 0.5 + softNoise(uv * vec2(7.0, 3.0)) * 0.5;
    float cracks = (1.0 - smoothstep(0.0, 0.004, abs(layeredNoise(uv * vec2(0.22, 0.10) + 9.0, 4) - 0.47))) * step(0.55, softNoise(uv * 0.05 + 3.0));
    s.albedo *= (1.0 + (stones - 0.5) * 0.22 * close) * (1.0 - 0.3 * cracks * (1.0 - smoothstep(0.05, 0.25, fwidth(uv.y))));

    float skid = line(uv.x, 1.6 * sin(uv.y * 0.031 + 1.0) + 0.4, 0.10) + line(uv.x, 1.6 * sin(uv.y * 0.031 + 1.0) - 0.9, 0.10);
    s.albedo *= 1.0 - 0.35 * skid * smoothstep(0.52, 0.72, softNoise(vec2(uv.y * 0.035, 3.0)));
#endif

    // Wide roads have more lanes; the edge lines are paint of their own.
    float pixel = max(fwidth(uv.x), 0.0001);
    float toMark = abs(fract(uv.x / lane) - 0.5) * lane;
    float marks = clamp((0.09 - toMark) / pixel + 0.5, 0.0, 1.0) * min(1.0, 0.18 / pixel);
    marks *= stripes(uv.y / 9.0, 0.40) * step(abs(uv.x), pattern.y - 1.6);
    float studs = line(toMark, 0.0, 0.11) * stripes(uv.y / 9.0 - 0.68, 0.03) * step(abs(uv.x), pattern.y - 1.6);
    marks = max(marks, max(studs, edgeBars() * 0.55));
#ifndef MATERIAL_QUALITY_LOW
    vec2 fromDrain = vec2(uv.x - (hash(vec2(floor(uv.y / 23.0), 1.0)) - 0.5) * 9.0, (fract(uv.y / 23.0) - 0.5) * 23.0);
    s.albedo *= 1.0 - within(length(fromDrain) - 0.55) * (0.25 + 0.3 * stripes(length(fromDrain) * 5.5, 0.5));
#endif
    s.albedo = mix(s.albedo, _LaneMarks.rgb, marks * (0.72 + 0.3 * blotches));
    return _LaneMarks.rgb * marks * _LampLight;
}

// Flat-on the road is matt; towards the horizon it mirrors the glowing sky.
vec3 sheen(Surface s) {
#ifdef MATERIAL_QUALITY_LOW
    float far = 1.0 / (1.0 + 22.0 * gl_FragCoord.w);
    return cornerHaze.rgb * (0.17 + 0.5 * _WetRoad) * far * s.open;
#endif
    vec3 view = normalize(cameraPosition - s.world);
    float grazing = pow(clamp(1.0 - dot(s.normal, view), 0.0, 1.0), 6.0);
    vec3 ray = reflect(-view, s.normal);
    float sunPath = pow(max(dot(normalize(ray * vec3(1.0, 0.35, 1.0)), normalize(visibleSun * vec3(1.0, 0.35, 1.0))), 0.0), 40.0);
    vec3 dry = (horizonColour(ray) * vec3(0.17, 0.19, 0.22) + sunGlowColour * sunPath * 1.4) * grazing * s.open;
    if (_WetRoad <= 0.0)
        return dry;
    // Lights stretch towards the rider. They were photographed from elsewhere: only their glow is where it should be, not their forms.
    float puddle = smoothstep(0.30, 0.78, layeredNoise(s.world.xz * vec2(0.11, 0.11), 2));
    float mirror = pow(clamp(1.0 - dot(s.normal, view), 0.0, 1.0), 2.2) * mix(0.4, 1.0, puddle);
    ray.y = abs(ray.y) * 0.6 + 0.03;
    vec3 lights = surroundingsAt(normalize(ray), mix(4.4, 3.4, puddle));
    return mix(dry, min(lights, vec3(2.0)) * mirror, _WetRoad);
}

void sand(inout Surface s) {
    float dunes = layeredNoise(s.world.xz * 0.12, 3);
    float ripples = stripes((s.world.x + s.world.z * 0.4 + dunes * 6.0) / 1.7, 0.5);
    float nearby = 1.0 - smoothstep(0.2, 0.9, fwidth(s.world.x) + fwidth(s.world.z));
    s.albedo *= 0.86 + 0.26 * dunes + 0.05 * ripples * nearby;
    s.albedo *= mix(vec3(0.62, 0.60, 0.58), vec3(1.0), smoothstep(-2.3, -1.2, s.world.y));
}

// Ruts of those who rode here before.
void sandRoad(inout Surface s) {
    float ruts = softNoise(vec2(uv.x * 2.2 + 1.5 * sin(uv.y * 0.05), uv.y * 0.04));
    s.albedo *= 0.72 + 0.3 * layeredNoise(uv * vec2(0.5, 0.2), 3) + 0.22 * ruts;
}

void steelRoad(inout Surface s) {
    vec2 plate = uv / vec2(2.35, 4.0);
    float joints = max(1.0 - stripes(plate.x, 0.975), 1.0 - stripes(plate.y, 0.985));
    s.albedo *= (0.72 + 0.22 * hash(floor(plate))) * (1.0 - 0.6 * joints);
#ifndef MATERIAL_QUALITY_LOW
    // Slanted studs for the tyres to grip, worn bright where most have ridden.
    const float spacing = 0.2;
    vec2 cell = floor(uv / spacing);
    vec2 place = fract(uv / spacing) - 0.5;
    place.y *= mod(cell.x + cell.y, 2.0) * 2.0 - 1.0;
    float stud = (1.0 - smoothstep(0.08, 0.16, abs(place.x + place.y))) * (1.0 - smoothstep(0.4, 0.6, abs(place.x - place.y)));
    float close = 1.0 - smoothstep(0.03, 0.12, fwidth(uv.y));
    s.albedo *= (0.75 + 0.55 * layeredNoise(uv * vec2(0.6, 0.08), 3)) * (1.0 + (0.5 * stud - 0.1) * close);
#endif
}

// Boards across the road; every eighth is painted.
void planks(inout Surface s) {
    vec2 board = vec2(uv.x / lane + 0.5 * mod(floor(uv.y / 0.6), 2.0), uv.y / 0.6);
    float nearby = 1.0 - smoothstep(0.4, 1.2, fwidth(board.y));
    float tone = (hash(floor(board)) - 0.5) * 0.4 * nearby + (softNoise(vec2(uv.x * 0.3, uv.y * 0.4)) - 0.5) * 0.3;
#ifndef MATERIAL_QUALITY_LOW
    // The grain runs along each board, around its knots, and two nails hold every end.
    float close = 1.0 - smoothstep(0.03, 0.16, fwidth(uv.y));
    float knots = softNoise(vec2(uv.x * 0.7 + 31.0 * hash(vec2(floor(board.y), 5.0)), board.y));
    tone += (softNoise(vec2(uv.x * 0.5, board.y * 9.0 + knots * 7.0)) - 0.5) * 0.32 * close;
    vec2 fromNail = vec2((abs(fract(board.x) - 0.5) - 0.47) * lane, (abs(fract(board.y) - 0.45) - 0.22) * 0.6);
    tone -= 0.45 * within(length(fromNail) - 0.035) * close;
#endif
    s.albedo = mix(s.albedo, _LaneMarks.rgb, max(stripes(board.y / 16.0, 0.0625) * 0.3, edgeBars() * 0.8));
    s.albedo *= (1.0 + tone) * (0.4 + 0.6 * stripes(board.y, 0.9));
}

// Rows of setts, each row shifted against its neighbours, with pale bands between their fields.
void cobbles(inout Surface s) {
    float row = floor(uv.y / 0.22);
    vec2 sett = vec2(uv.x / 0.3 + 0.5 * mod(row, 2.0) + 0.3 * hash(vec2(row, 3.0)), uv.y / 0.22);
    vec2 fromMiddle = abs(fract(sett) - 0.5);
    float nearby = 1.0 - smoothstep(0.25, 0.8, fwidth(uv.y) / 0.22);
    float tone = (hash(floor(sett)) - 0.5) * 0.5;
    // Worn round: their edges fall away into the joints.
    float crown = 1.0 - 0.6 * smoothstep(0.36, 0.48, max(fromMiddle.x * 1.04, fromMiddle.y));
    s.albedo = mix(s.albedo, _LaneMarks.rgb, max(stripes(row / 46.0 + 0.01, 0.1) * 0.4, edgeBars() * 0.6));
    s.albedo *= (0.85 + 0.3 * softNoise(uv * 0.25)) * mix(0.8, (1.0 + tone) * crown, nearby);
}

// Dark glass with a net of light in it.
vec3 grid() {
    float net = max(stripes(uv.x / 2.35 + 0.01, 0.02), stripes(uv.y / 6.0, 0.02));
    return _LaneMarks.rgb * (net * 0.8 + edgeBars() * 0.6);
}

// Layers show where the ground is too steep for anything to grow.
void hillside(inout Surface s) {
    float grain = layeredNoise(s.world.xz * 0.14, 3);
    float steep = 1.0 - smoothstep(0.66, 0.8, s.normal.y + (grain - 0.45) * 0.25);
    float layers = strata(s.world.y, grain);
    float ripples = stripes((s.world.x + s.world.z * 0.4 + grain * 9.0) / 2.6, 0.5);
    s.albedo = mix(s.albedo * (0.76 + 0.42 * grain + 0.09 * ripples), _Rock.rgb * (0.55 + layers), steep);
}

void paving(inout Surface s) {
#ifndef MATERIAL_QUALITY_LOW
    // From the air the ground of a city at night is a net of lit streets.
    float above = smoothstep(12.0, 30.0, cameraPosition.y - s.world.y) * step(0.5, _LampLight);
    if (above > 0.0) {
        vec2 fromLamp = (fract(s.world.xz / vec2(13.0, 34.0)) - 0.5) * vec2(13.0, 34.0);
        float street = exp(-fromLamp.y * fromLamp.y * 0.02);
        s.albedo *= 1.0 + above * (street * exp(-fromLamp.x * fromLamp.x * 0.05) * vec3(9.0, 5.5, 2.0) - 0.3);
    }
#endif
    vec2 slab = s.world.xz / 2.4;
    float joints = max(1.0 - stripes(slab.x, 0.965), 1.0 - stripes(slab.y, 0.965));
    float nearby = 1.0 - smoothstep(0.1, 0.5, fwidth(slab.x) + fwidth(slab.y));
    s.albedo *= 1.0 - 0.22 * joints + (hash(floor(slab)) - 0.5) * 0.14 * nearby;
}

void grass(inout Surface s) {
    float mown = stripes(dot(s.world.xz, vec2(0.7, 0.7)) / 7.0, 0.5);
    float tufts = layeredNoise(s.world.xz * 0.35, 3);
    s.albedo *= 0.72 + 0.5 * tufts + 0.10 * mown;
}

float chevrons(float spacing, float slant, float speed, float duty) {
    return stripes((uv.y + abs(uv.x) * slant) / spacing - time * speed, duty);
}

// Bands of colour that drift through a tunnel.
vec3 tunnelLight(float along) {
    float wave = 0.5 + 0.5 * sin(along * 0.06 - time * 1.5);
    return mix(vec3(0.03, 0.22, 1.0), _Strip.rgb, wave * wave);
}

vec3 tunnelWall(Surface s) {
    float around = asin(clamp(-s.normal.y, -1.0, 1.0));
    float along = uv.y - around * 5.0;
    float ring = stripes(along / tunnelSpacing, 0.042);
    float fromRing = abs(fract(along / tunnelSpacing + 0.479) - 0.5) * tunnelSpacing;
    float tiles = stripes(uv.y / 1.5, 0.86) * stripes(around * 7.0, 0.86);
    float rails = line(around, 0.42, 0.010) + line(around, 1.15, 0.012);
    return tunnelLight(uv.y) * (ring * 4.5 + tiles * (0.05 + 0.55 * exp(-fromRing * 0.8))) + rails * vec3(1.5, 0.8, 0.2);
}

vec3 tunnelSheen(Surface s) {
    vec3 view = normalize(cameraPosition - s.world);
    float grazing = 1.0 - clamp(dot(s.normal, view), 0.0, 1.0);
    float rings = 0.5 + 0.5 * cos(uv.y * 6.2832 / tunnelSpacing);
    return tunnelLight(uv.y) * (0.03 + 0.30 * rings * rings) * grazing * grazing;
}

// Arrows that run ahead of the rider: bright at their tips, fading behind.
float runningArrows(float spacing) {
    float place = (uv.y + abs(uv.x) * 0.7) / spacing - time * 0.9;
    float along = fract(place);
    // A pixel across an arrow's end may have its middle behind that: it is as faint as the end, not as bright as the tip of the next arrow.
    along -= step(0.725, along);
    float tail = mix(clamp(along / 0.45, 0.0, 1.0), 0.5, smoothstep(0.05, 0.3, fwidth(place)));
    return stripes(place, 0.45) * (0.35 + 0.65 * tail * tail);
}

#if defined(NIGHT) && !defined(MATERIAL_QUALITY_LOW)
#define HEADLAMPS
// The headlamps nearby: where each stands and, in radians, where it looks.
uniform vec4 _Headlamp0;
uniform vec4 _Headlamp1;
uniform vec4 _Headlamp2;
uniform vec4 _Headlamp3;
uniform vec4 _Headlamp4;
uniform vec4 _Headlamp5;
uniform vec4 _Headlamp6;
uniform vec4 _Headlamp7;

const vec3 headlampColour = vec3(1.0, 0.76, 0.44) * 5.2;

// Fades to all sides.
float beam(vec4 lamp, vec3 world) {
    vec3 way = world - lamp.xyz;
    if (dot(way, way) > 700.0) return 0.0;
    vec2 ahead = vec2(sin(lamp.w), cos(lamp.w));
    float along = dot(way.xz, ahead);
    float aside = dot(way.xz, vec2(ahead.y, -ahead.x)) / (1.5 + 0.25 * max(along, 0.0));
    return smoothstep(-0.5, 5.0, along) * exp(-0.17 * max(along, 0.0) - aside * aside) * (1.0 - smoothstep(2.0, 5.0, abs(way.y)));
}

vec3 headlamps(vec3 world) {
    return headlampColour * (beam(_Headlamp0, world) + beam(_Headlamp1, world) + beam(_Headlamp2, world) + beam(_Headlamp3, world)
        + beam(_Headlamp4, world) + beam(_Headlamp5, world) + beam(_Headlamp6, world) + beam(_Headlamp7, world));
}
#endif

void main() {
    Surface s = plainSurface();
#ifndef ONE_STYLE
    int style = int(pattern.x);
#endif
    vec3 lamp = vec3(0.0);
    if (IS_LARGE(ASPHALT) || IS_LARGE(TUNNEL_ROAD)) lamp = asphalt(s);
    if (style == KERB || style == LOOP_KERB) {
        float coloured = stripes(uv.y / (style == KERB ? 4.0 : calmSpacing), 0.5);
        s.albedo = mix(paintWhite * (1.0 - 0.85 * _LampLight), _Kerb.rgb, coloured);
        lamp = _Kerb.rgb * coloured * _LampLight * 0.7;
    }
    if (IS_LARGE(PAVING)) paving(s);
    if (IS_LARGE(GRASS)) grass(s);
    if (IS_LARGE(SAND)) sand(s);
    if (IS_LARGE(SAND_ROAD)) sandRoad(s);
    if (IS_LARGE(STEEL_ROAD)) steelRoad(s);
    if (IS_LARGE(PLANKS)) planks(s);
    if (IS_LARGE(COBBLES)) cobbles(s);
    if (IS_LARGE(GRID)) lamp = grid();
    if (IS_LARGE(HILLSIDE)) hillside(s);
    if (style == LINE) s.albedo = paintWhite * (0.80 + 0.24 * layeredNoise(uv * vec2(0.45, 0.09), 3));
    if (style == CHEQUER) {
        float odd = mod(floor(uv.x / 0.7) + floor(uv.y / 0.7), 2.0);
        s.albedo = mix(vec3(0.03), paintWhite, odd);
    }
    if (style == LOOP) {
        float middle = line(uv.x, 0.0, 2.4);
        s.albedo = mix(s.albedo * (0.62 + 0.14 * stripes(uv.y / calmSpacing, 0.5)), vec3(0.03, 0.04, 0.20), middle);
        lamp = s.albedo * 0.30 + middle * runningArrows(calmSpacing) * _Strip.rgb * 2.6;
    }
    if (style == RAMP) {
        float inside = line(uv.x, 0.0, pattern.y - 0.6);
        lamp = _Stunt.rgb * (runningArrows(11.0) * inside + (1.0 - inside) * 0.8) * (2.4 - 0.7 * _LampLight);
    }
    if (IS_LARGE(TUNNEL_WALL)) lamp = tunnelWall(s);
    if (style == RAIL) s.albedo = mix(s.albedo * (1.0 - 0.7 * _LampLight), _Rail.rgb, stripes(uv.y / calmSpacing, 0.5));

    vec3 colour = illuminate(s) + lamp;
#ifdef HEADLAMPS
    colour += (s.albedo * 0.6 + 0.07) * headlamps(s.world);
#endif
    // Where the sky looks in it is a road like any other, or its colour would change in a line at the portal.
    if (IS_LARGE(TUNNEL_ROAD)) colour += mix(sheen(s), tunnelSheen(s), clamp(1.0 - 2.5 * s.open, 0.0, 1.0));
    if (style == ASPHALT || style == PAVING || style == CHEQUER || style == STEEL_ROAD || style == GRID) colour += sheen(s);
    if (style <= KERB || style == LOOP_KERB || style == LINE || style == TUNNEL_ROAD) {
        float toStrip = max(pattern.y + stripFromEdge - 0.3 - abs(uv.x), 0.0);
        colour += (0.25 + s.albedo) * _Strip.rgb * _StripGlow * exp(-toStrip * 1.5);
    }
    finish(colour);
}
