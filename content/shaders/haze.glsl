vec3 withHaze(vec3 colour, vec3 world) {
    vec3 path = world - cameraPosition;
    float distance = length(path);
    float climb = path.y * hazeFalloff;
    float thinning = abs(climb) > 0.001 ? (1.0 - exp(-climb)) / climb : 1.0;
    float thickness = hazeDensity * max(distance - hazeDistance, 0.0) * exp(-max(cameraPosition.y, 0.0) * hazeFalloff) * thinning;
    if (thickness <= 0.0)
        return colour;
    vec3 direction = path / distance;
    return mix(colour, horizonColour(direction) + 0.6 * sunGlow(direction), 1.0 - exp(-thickness));
}
