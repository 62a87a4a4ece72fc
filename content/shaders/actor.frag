#include "surface.glsl"

// Riders, vehicles and what stands out from the city: light from the camera keeps backs readable against the sun, and a bright
// edge sets them off.
uniform float _Fill = 1.0;
uniform float _Rim = 1.0;

// Light along the edges of somebody whom nothing can harm.
uniform vec3 _Aura = vec3(0.0);

// Laid over the paint by its own alpha: the number on a rider's back.
uniform sampler2D _PrintMap;
uniform float _PrintStrength = 0.0;

#ifdef MATERIAL_QUALITY_LOW
// Much the same with neither textures nor powers, which take longest without a graphics card.
#define horizonLight(direction) ambientSide

vec3 occluded(float open, vec3 albedo) {
    vec3 root = mix(vec3(open), vec3(1.0), 0.1 + 0.8 * albedo);
    return open * root * root;
}
#else
#define horizonLight(direction) horizonColour(direction)

vec3 occluded(float open, vec3 albedo) {
    return pow(vec3(open), 2.8 - 1.6 * albedo);
}
#endif

float fifth(float x) {
    return x * x * x * x * x;
}

// The sky as polished things want it: a bright band of cloud above a dark skyline is what shows their shape.
vec3 mirrored(vec3 direction, float roughness) {
    float blur = 0.03 + roughness * 0.8;
    float height = direction.y;
#ifdef MATERIAL_QUALITY_LOW
    vec3 above = min(mix(ambientSide, ambientAbove, clamp(height + 0.2, 0.0, 1.0)) * 1.2, vec3(3.0));
#else
    vec3 above = min(surroundingsAt(vec3(direction.x, max(height, 0.0) + blur * 0.2, direction.z), 1.0 + roughness * 5.0), vec3(3.0));
#endif
    float clouds = smoothstep(0.28 - blur * 0.5, 0.42, height) * (1.0 - smoothstep(0.62, 0.80 + blur * 0.5, height));
    above += vec3(1.5, 1.35, 1.25) * clouds * (1.0 - roughness * 0.6);
    vec3 below = mix(vec3(0.05, 0.05, 0.09), horizonLight(direction) * 0.30, 0.5 + 0.5 * height);
    float skyline = (1.0 - smoothstep(0.10, 0.16 + blur * 0.4, abs(height - 0.02))) * (1.0 - roughness) * 0.65;
    return mix(below, above * (1.0 - skyline), smoothstep(-blur, blur, height));
}

float sunGlint(vec3 normal, vec3 halfway, float facing, float roughness) {
    float a = roughness * roughness;
    float a2 = a * a;
    float d = max(dot(normal, halfway), 0.0);
    float spread = d * d * (a2 - 1.0) + 1.0;
    return a2 / (spread * spread * 4.0 * max(facing + 0.15, 0.15));
}

void main() {
    Surface s = plainSurface();
    vec4 map = baseMap();
    // Read before any pixel is left out, or its neighbours wouldn't know how far the texture is away.
    vec4 ink = vec4(0.0);
    if (_PrintStrength > 0.0) ink = texture(_PrintMap, uv);
    vec3 cutEdge = cut(s.world, map.a);
#ifndef SHADOW_PASS
    s.albedo *= map.rgb;
    s.albedo = mix(s.albedo, ink.rgb, ink.a * _PrintStrength);
    vec3 view = normalize(cameraPosition - s.world);
    float roughness = max(s.roughness, 0.05);
    float facing = clamp(dot(s.normal, view), 0.0, 1.0);
    float lambert = dot(s.normal, sunDirection);
    float shadow = sunVisibility(s.world, s.normal, 1.0);
    vec3 occlusion = occluded(clamp(s.open * 1.10, 0.02, 1.0), min(s.albedo, 1.0));

    float wrap = 0.35 * s.softness;
    float direct = clamp((lambert + wrap) / (1.0 + wrap), 0.0, 1.0) * mix(shadow, 1.0, s.softness * 0.08);
    vec3 warmEdge = mix(vec3(1.0), vec3(1.20, 0.86, 0.72), s.softness * (1.0 - smoothstep(0.0, 0.5, direct)));
    vec3 glowThrough = s.albedo * sunColour * s.softness * 0.10 * clamp(0.4 - lambert, 0.0, 1.0);

    vec3 ambient = ambientFrom(s.normal) * 0.95;
    ambient += horizonLight(s.normal) * 0.22 * (1.0 - s.normal.y * s.normal.y);
    // The weaker the sun, the more of its work is left to the camera's light.
    float night = 1.0 - smoothstep(0.5, 1.6, dot(sunColour, vec3(0.3, 0.5, 0.2)));
    ambient += (vec3(0.62, 0.52, 0.47) + vec3(1.2, 1.25, 1.45) * night) * facing * _Fill;
    vec3 diffuse = s.albedo * (sunColour * direct * warmEdge * mix(0.5, 1.0, s.open) + ambient * occlusion) + glowThrough * s.open;
    diffuse *= mix(1.0, smoothstep(-0.45, 0.75, facing), 0.45 * (1.0 - s.metal));

    vec3 reflectance = mix(vec3(0.05), s.albedo, s.metal);
    vec3 fresnel = reflectance + (max(vec3(1.0 - roughness), reflectance) - reflectance) * fifth(1.0 - facing);
    float mirrorOpen = clamp((facing + s.open) * (facing + s.open) - 1.0 + s.open, 0.0, 1.0);
    vec3 shine = mirrored(reflect(-view, s.normal), roughness) * fresnel * mirrorOpen * (1.0 - s.softness * 0.8);
    vec3 halfway = normalize(sunDirection + view);
    shine += sunColour * reflectance * sunGlint(s.normal, halfway, facing, roughness) * clamp(lambert * 4.0, 0.0, 1.0) * shadow * (1.0 - s.softness * 0.5);

    float edge = smoothstep(0.22, 0.95, 1.0 - facing);
    float against = clamp(0.35 - 0.85 * dot(view, sunDirection), 0.12, 1.1);
    float sunSide = smoothstep(-0.25, 0.40, lambert) * mix(0.30, 1.0, shadow);
    vec3 rim = edge * s.open * (ambientAbove * smoothstep(-0.4, 0.8, s.normal.y) * 0.35 + sunColour * sunSide * against * 1.35)
        * (s.albedo * 0.75 + 0.22) * _Rim;

    vec3 light = diffuse * (1.0 - s.metal * 0.85) + shine + rim;
    // In full sun the film would bleach bright clothes: ease them off as a whole, so that they keep their colour and folds.
    light *= 0.9 / (1.0 + 0.15 * max(light.r, max(light.g, light.b)));
    finish(mix(light, s.albedo * 6.0, s.glow) + _EmissionColor.rgb + cutEdge + _Aura * (0.12 + edge * edge));
#endif
}
