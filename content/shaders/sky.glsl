// Of a sky that is painted as roots.
const float BRIGHTEST_SKY = 4.0;

// Light at the horizon, from away from the sun to towards it.
uniform sampler2D horizon;

float towardsSun(vec3 direction) {
    return clamp(dot(normalize(direction.xz + 1e-4), normalize(visibleSun.xz)) * 0.5 + 0.5, 0.0, 1.0);
}

vec3 horizonColour(vec3 direction) {
    return textureLod(horizon, vec2(towardsSun(direction) * (63.0 / 64.0) + 0.5 / 64.0, 0.5), 0.0).rgb;
}

vec3 sunGlow(vec3 direction) {
    float nearness = max(dot(direction, visibleSun), 0.0);
    float two = nearness * nearness;
    float four = two * two;
    float eight = four * four;
    float sixteen = eight * eight;
    float many = sixteen * sixteen;
    return sunGlowColour * (0.30 * eight * four * two + 1.1 * many * many * many * sixteen * eight);
}
