#pragma state vertex=screen
#include "frame.glsl"
#include "sky.glsl"
#include "film.glsl"
#include "noise.glsl"

in vec2 uv;
out vec4 fragment;

uniform vec3 faceRight;
uniform vec3 faceUp;
uniform vec3 faceForward;

// As the screen shall show them.
uniform vec3 middleAway;
uniform vec3 middleSunward;
uniform vec3 zenith;
uniform vec3 cloudShadeAway;
uniform vec3 cloudShadeSunward;
uniform vec3 cloudLitAway;
uniform vec3 cloudLitSunward;
uniform float clouds;
uniform float veils;
uniform float overcast;
uniform float aurora;
uniform float rainbow;

// Few bits are enough for the root of light.
uniform bool keepsRoots;

vec3 skyGradient(vec3 direction) {
    float height = max(direction.y, 0.0);
    vec3 middle = lightFor(mix(middleAway, middleSunward, pow(towardsSun(direction), 7.0)));
    vec3 colour = mix(horizonColour(direction), middle, smoothstep(0.0, 0.30, height));
    return mix(colour, lightFor(zenith), smoothstep(0.14, 0.75, height));
}

float wisps(vec2 place) {
    vec2 warp = vec2(layeredNoise(place * 0.9, 3), layeredNoise(place * 0.9 + 31.0, 3));
    return layeredNoise(place + warp * 1.4, 6);
}

vec3 cloudLight(float sunward, float lit) {
    vec3 shade = lightFor(mix(cloudShadeAway, cloudShadeSunward, sunward * sunward));
    vec3 light = lightFor(mix(cloudLitAway, cloudLitSunward, pow(sunward, 4.0)));
    return mix(shade, light, lit);
}

vec3 withWisps(vec3 sky, vec3 direction) {
    vec2 place = direction.xz / (direction.y + 0.12) * vec2(0.55, 0.95);
    float cover = wisps(place);
    float lit = clamp((cover - wisps(place + normalize(visibleSun.xz) * 0.16)) * 5.0 + 0.55, 0.0, 1.0);
    float density = smoothstep(0.52, 0.78, cover + overcast * 0.3) * smoothstep(0.10, 0.30, direction.y + overcast * 0.09);
    return mix(sky, cloudLight(towardsSun(direction), lit), density * 0.75 * clouds * veils);
}

const float cellsAround = 13.0;

// Cartoon heaps: balls melted together on a cylinder around the city, fluffed by noise, cut flat below.
vec3 withHeaps(vec3 sky, vec3 direction, float row, float base, float size) {
    float bearing = atan(direction.x, direction.z) - atan(visibleSun.x, visibleSun.z);
    float width = 6.2831853 / cellsAround;
    vec2 place = vec2(bearing, asin(min(direction.y, 1.0)));
    place += (vec2(layeredNoise(place * 22.0, 4), layeredNoise(place * 22.0 + 50.0, 4)) - 0.47) * size * 0.85;

    float melt = size * 0.16;
    float body = -1.0;
    float floorLine = 0.0;
    vec2 normal = vec2(0.0);
    float home = floor(place.x / width);
    for (int side = -1; side <= 1; side++) {
        float cell = home + float(side);
        vec2 id = vec2(mod(cell, cellsAround), row);
        if (hash(id) < 0.25) continue;
        float scale = size * mix(0.6, 1.25, hash(id + 3.0));
        vec2 centre = vec2((cell + 0.5 + (hash(id + 5.0) - 0.5) * 0.7) * width, base + (hash(id + 7.0) - 0.5) * 0.05);
        for (int i = 0; i < 16; i++) {
            float chance = hash(id + float(i) * 1.7 + 11.0);
            int tier = i < 8 ? 0 : i < 13 ? 1 : 2;
            float along = (tier == 0 ? float(i) / 3.5 - 1.0 : tier == 1 ? float(i - 8) / 2.0 - 1.0 : float(i - 13) - 1.0) + (chance - 0.5) * 0.3;
            float middle = 1.0 - along * along * 0.7;
            vec2 ball = centre + scale * vec2(along * (2.1 - 0.7 * float(tier)), float(tier) * 0.46 * middle + (chance - 0.4) * 0.25);
            float radius = scale * mix(0.42, 0.66, chance) * mix(0.65, 1.0, middle);
            vec2 offset = (place - ball) / radius;
            float inside = radius * (1.0 - length(offset));
            float share = clamp(0.5 + 0.5 * (inside - body) / melt, 0.0, 1.0);
            body = mix(body, inside, share) + melt * share * (1.0 - share);
            normal = mix(normal, offset, share);
            if (share > 0.5) floorLine = (place.y - centre.y) / scale;
        }
    }
    float density = smoothstep(0.0, size * 0.10, body) * smoothstep(-0.20, 0.05, floorLine);

    vec2 towards = normalize(vec2(-sin(bearing), 0.55));
    float sunward = towardsSun(direction);
    float lit = clamp(0.40 + 0.55 * dot(normal, towards) + 0.20 * floorLine, 0.0, 1.0);
    float rim = 1.0 - smoothstep(0.0, size * 0.45, body);
    lit = mix(lit, 0.25 + 0.75 * rim, 0.55 * pow(sunward, 12.0));
    return mix(sky, cloudLight(sunward, lit), density * mix(0.94, 0.75, pow(sunward, 12.0)) * clouds);
}

// Two folded curtains, green at their hems and violet above.
vec3 auroraAt(vec3 direction) {
    vec2 around = normalize(direction.xz + 1e-4);
    vec3 light = vec3(0.0);
    for (int i = 0; i < 2; i++) {
        float above = direction.y - (0.02 + 0.17 * float(i) + 0.3 * layeredNoise(around * 1.7 + 9.0 * float(i) + 4.0, 3));
        float rays = 0.45 + layeredNoise(around * 22.0 + float(i), 3);
        float curtain = smoothstep(-0.012, 0.012, above) * exp(-max(above, 0.0) * 13.0 / rays) * rays;
        light += mix(vec3(0.05, 0.85, 0.42), vec3(0.55, 0.12, 0.95), smoothstep(0.02, 0.17, above)) * curtain;
    }
    return light * aurora;
}

// It stands opposite the sun.
vec3 rainbowAt(vec3 direction) {
    vec3 centre = normalize(vec3(-visibleSun.x, -0.22 * length(visibleSun.xz), -visibleSun.z));
    float band = (acos(clamp(dot(direction, centre), -1.0, 1.0)) - 0.62) / 0.05;
    vec3 hues = clamp(1.0 - abs(band - vec3(0.55, 0.0, -0.55)) * 1.7, 0.0, 1.0);
    return (hues * vec3(2.2, 1.3, 1.0) - 0.2 * max(1.0 - abs(band), 0.0)) * rainbow * smoothstep(0.0, 0.1, direction.y);
}

void main() {
    vec3 direction = normalize(faceForward + faceRight * (uv.x * 2.0 - 1.0) + faceUp * (uv.y * 2.0 - 1.0));
    vec3 colour = skyGradient(direction) + auroraAt(direction);
    if (direction.y > 0.0 && clouds > 0.0) {
        colour = withWisps(colour, direction);
        colour = withHeaps(colour, direction, 1.0, 0.40, 0.075);
        colour = mix(colour, horizonColour(direction), 0.10);
        colour = withHeaps(colour, direction, 2.0, 0.20, 0.060);
        colour = mix(colour, horizonColour(direction), 0.35 * (1.0 - smoothstep(0.0, 0.35, direction.y)));
    }
    colour += rainbowAt(direction);
    fragment = vec4(keepsRoots ? sqrt(max(colour, 0.0) / BRIGHTEST_SKY) : colour, 1.0);
}
