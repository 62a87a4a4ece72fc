#include "shadows.glsl"

uniform samplerCube surroundings;

// Smaller forms are painted softly: a larger one is as blurred as a plain one of this level would be, and shows no squares.
vec3 surroundingsAt(vec3 direction, float level) {
    return textureLod(surroundings, direction, max(level - 0.8, 0.0)).rgb;
}

struct Surface {
    vec3 world;
    vec3 normal;
    vec3 albedo;
    float roughness;
    float metal;
    float softness;
    float glow;
    float open;
    vec3 bounced;
    float bakedSun;
};

vec3 ambientFrom(vec3 normal) {
    return mix(ambientSide, normal.y > 0.0 ? ambientAbove : ambientBelow, abs(normal.y));
}

// Blue shade tints neutral and cool things; strong warm colours stay themselves in the shade.
vec3 keepHue(vec3 ambient, vec3 albedo) {
    float most = max(albedo.r, max(albedo.g, albedo.b));
    float least = min(albedo.r, min(albedo.g, albedo.b));
    float saturation = (most - least) / (most + 0.02);
    float light = dot(ambient, vec3(0.30, 0.50, 0.20));
    float warmth = smoothstep(-0.1, 0.3, (albedo.r - albedo.b) / (most + 0.02));
    return mix(ambient, light * vec3(1.12, 1.02, 0.95), 0.65 * saturation * warmth);
}

vec3 illuminate(Surface s) {
    vec3 view = normalize(cameraPosition - s.world);
    float gloss = 1.0 - s.roughness;
    float facing = max(dot(s.normal, sunDirection), 0.0);
    vec3 sun = sunColour * facing;
    if (facing > 0.0) sun *= sunVisibility(s.world, s.normal, s.bakedSun);

    vec3 ambient = ambientFrom(s.normal) * max(s.open, 0.34) + s.bounced;
    vec3 colour = s.albedo * (sun + keepHue(ambient, s.albedo)) * (1.0 - 0.85 * s.metal);

    vec3 halfway = normalize(view + sunDirection);
    float grazing = clamp(1.0 - dot(s.normal, view), 0.0, 1.0);
    vec3 reflectance = mix(vec3(0.04), s.albedo, s.metal);
    float power = exp2(2.0 + 8.0 * gloss);
    float highlight = pow(max(dot(s.normal, halfway), 0.0), power) * (power + 8.0) / 25.0;
    vec3 edge = mix(reflectance, vec3(1.0), pow(clamp(1.0 - dot(view, halfway), 0.0, 1.0), 5.0));
    colour += sun * highlight * edge * gloss;

    vec3 mirrored = surroundingsAt(reflect(-view, s.normal), s.roughness * 6.0);
    return colour + min(mirrored, vec3(2.5)) * mix(reflectance, vec3(1.0), pow(grazing, 5.0)) * gloss * s.open;
}
