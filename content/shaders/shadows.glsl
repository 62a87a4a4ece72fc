#include "grain.glsl"

uniform sampler2DArrayShadow shadows;

// Four reads that together weigh the texels around the place as a soft cone would.
float shadowMapAt(int map, vec3 place) {
    vec2 size = vec2(textureSize(shadows, 0).xy);
    vec2 texel = (place.xy * 0.5 + 0.5) * size + 0.5;
    vec2 corner = floor(texel);
    vec2 part = texel - corner;
    vec4 weights = vec4(3.0 - 2.0 * part, 1.0 + 2.0 * part);
    vec4 reads = (vec4((2.0 - part) / weights.xy - 1.5, part / weights.zw + 0.5) + corner.xyxy) / size.xyxy;
    // Depths beyond the map's end are not cut off by themselves.
    float depth = min(place.z * 0.5 + 0.5, 1.0);
    vec4 lit = vec4(texture(shadows, vec4(reads.xy, map, depth)), texture(shadows, vec4(reads.zy, map, depth)),
        texture(shadows, vec4(reads.xw, map, depth)), texture(shadows, vec4(reads.zw, map, depth)));
    return dot(lit, weights.xzxz * weights.yyww) / 16.0;
}

// From the finest map that holds the place. Its last metres mingle with the next one's, and in the end fade into baked light.
float sunVisibility(vec3 world, vec3 normal, float baked) {
#ifdef MATERIAL_QUALITY_LOW
    return baked;
#else
    vec3 place = (shadowMatrix * vec4(world, 1.0)).xyz;
    float edge = max(abs(place.x), abs(place.y));
    if (edge >= 0.98 || shadowCount < 1.0) return baked;
    int map = 0;
    vec4 section = shadowSections[0];
    for (int i = 1; i < 3; i++) {
        vec2 finer = abs(place.xy * shadowSections[i].x + shadowSections[i].yz);
        if (max(finer.x, finer.y) < 0.98 - 0.1 * grain()) {
            map = i;
            section = shadowSections[i];
        }
    }
    // Moved a little towards the light, so that surfaces don't shade themselves.
    place += mat3(shadowMatrix) * (normal * 1.5 + sunDirection) * section.w;
    float lit = shadowMapAt(map, vec3(place.xy * section.x + section.yz, place.z));
    return mix(lit, baked, smoothstep(0.98 - shadowBorder, 0.98, edge));
#endif
}
