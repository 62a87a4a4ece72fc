#include "frame.glsl"
#include "sky.glsl"
#include "haze.glsl"
#include "lighting.glsl"
#include "cutting.glsl"

in vec3 worldPosition;
centroid in vec3 worldNormal;
in vec2 uv;
centroid in vec2 mapPoint;
flat in vec2 pattern;
centroid in vec4 paint;
centroid in vec4 surface;
centroid in vec4 bakedLight;

out vec4 fragment;

uniform vec4 _BaseColor = vec4(1.0);
uniform sampler2D _BaseMap;
uniform vec4 _BaseMapPlacement = vec4(1.0, 1.0, 0.0, 0.0);
uniform vec4 _EmissionColor = vec4(0.0);

#ifdef MATERIAL_QUALITY_LOW
#define upTo(most, value) (value)
#else
// On slivers a driver may find values that no corner has: far ships had lone white dots.
#define upTo(most, value) clamp(value, 0.0, most)
#endif

Surface plainSurface() {
    vec4 colour = upTo(1.2, paint);
    vec4 made = upTo(1.0, surface);
    vec4 light = upTo(1.0, bakedLight);
    return Surface(worldPosition, normalize(worldNormal), colour.rgb * _BaseColor.rgb, made.x, made.y, made.z, made.w, colour.a, light.rgb, light.a);
}

#ifdef MATERIAL_QUALITY_LOW
in vec3 cornerLight;
in vec4 cornerHaze;

#define illuminate(s) ((s).albedo * cornerLight)

vec3 hazed(vec3 colour) {
    float thickness = cornerHaze.a * max(1.1 / gl_FragCoord.w - hazeDistance, 0.0);
    return mix(cornerHaze.rgb, colour, 1.0 / (1.0 + thickness + 0.7 * thickness * thickness));
}
#else
vec3 hazed(vec3 colour) {
    return withHaze(colour, worldPosition);
}
#endif

// Read at a point inside the triangle, or edges would show what lies beside its part of the picture; but scaled by the pixel's middle,
// whose steps from pixel to pixel are even.
vec4 baseMap() {
#ifdef NO_BASE_MAP
    return vec4(1.0);
#endif
    vec2 place = mapPoint * _BaseMapPlacement.xy + _BaseMapPlacement.zw;
#ifdef MATERIAL_QUALITY_LOW
    return texture(_BaseMap, place);
#endif
    return textureGrad(_BaseMap, place, dFdx(uv) * _BaseMapPlacement.xy, dFdy(uv) * _BaseMapPlacement.xy);
}

// Lamps: glow 1 is the brightest.
vec3 lampLight(Surface s) {
    return s.albedo * (s.glow * s.glow * 12.0) + _EmissionColor.rgb;
}

// Opacity 0 tells the effects that the sky is hidden here.
void finish(vec3 colour) {
    fragment = vec4(min(hazed(colour), vec3(brightest)), 0.0);
}

void finishSeeThrough(vec3 colour, float opacity) {
    fragment = vec4(min(hazed(colour), vec3(brightest)), opacity);
}
