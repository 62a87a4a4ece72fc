uniform sampler2DArrayShadow shadows;

// Nine soft reads around the place, moved a little towards the light so that surfaces don't shade themselves.
float shadowMapAt(int map, vec3 world, vec3 normal) {
    float texelMetres = shadowTexels[map];
    vec3 lookup = (shadowMatrices[map] * vec4(world + (normal * 1.5 + sunDirection) * texelMetres, 1.0)).xyz * 0.5 + 0.5;
    // Depths beyond the map's end are not cut off by themselves.
    lookup.z = min(lookup.z, 1.0);
    float texel = 1.3 / float(textureSize(shadows, 0).x);
    float lit = 0.0;
    for (int y = -1; y <= 1; y++)
        for (int x = -1; x <= 1; x++)
            lit += texture(shadows, vec4(lookup.xy + vec2(x, y) * texel, map, lookup.z)) * float((2 - abs(x)) * (2 - abs(y)));
    return lit / 16.0;
}

float distanceFromMiddle(int map, vec3 world) {
    vec2 place = abs((shadowMatrices[map] * vec4(world, 1.0)).xy);
    return max(place.x, place.y);
}

// The finest map that holds the place; its last metres fade into the next one, and in the end into baked light.
float sunVisibility(vec3 world, vec3 normal, float baked) {
#ifndef MATERIAL_QUALITY_LOW
    int count = int(shadowCount);
    for (int map = 0; map < count; map++) {
        float edge = distanceFromMiddle(map, world);
        if (edge >= 0.98) continue;
        float lit = shadowMapAt(map, world, normal);
        bool isLast = map == count - 1;
        float fade = smoothstep(isLast ? 0.98 - shadowBorder : 0.88, 0.98, edge);
        if (fade <= 0.0) return lit;
        return mix(lit, isLast ? baked : shadowMapAt(map + 1, world, normal), fade);
    }
#endif
    return baked;
}
