float hazeAMetre(vec3 path) {
    float climb = path.y * hazeFalloff;
    float thinning = abs(climb) > 0.001 ? (1.0 - exp(-climb)) / climb : 1.0;
    return hazeDensity * exp(-max(cameraPosition.y, 0.0) * hazeFalloff) * thinning;
}

vec3 hazeColour(vec3 direction) {
    return horizonColour(direction) + 0.6 * sunGlow(direction);
}

vec3 withHaze(vec3 colour, vec3 world) {
    vec3 path = world - cameraPosition;
    float distance = length(path);
    float thickness = hazeAMetre(path) * max(distance - hazeDistance, 0.0);
    if (thickness <= 0.0)
        return colour;
    return mix(colour, hazeColour(path / distance), 1.0 - exp(-thickness));
}
