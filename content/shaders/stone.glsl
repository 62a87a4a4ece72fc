// How light the layers of a steep place are; needs noise and coverage.
float strata(float height, float grain) {
    return 0.55 * softNoise(vec2(height * 0.8 + grain * 2.0, 1.0)) + 0.2 * stripes(height / 3.1 + grain, 0.8);
}
