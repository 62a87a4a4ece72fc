#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D source;
uniform float threshold;

vec3 bright(vec2 place) {
    // A pixel that isn't a number would spread into a black square.
    vec3 colour = clamp(texture(source, place).rgb, 0.0, 60000.0);
    float peak = max(colour.r, max(colour.g, colour.b));
    return colour * max(peak - threshold, 0.0) / (peak + 0.001);
}

void main() {
    vec2 texel = 1.0 / vec2(textureSize(source, 0));
    vec3 sum = bright(uv) * 4.0;
    sum += bright(uv + texel * vec2(-1.5, -1.5)) + bright(uv + texel * vec2(1.5, -1.5));
    sum += bright(uv + texel * vec2(-1.5, 1.5)) + bright(uv + texel * vec2(1.5, 1.5));
    fragment = vec4(sum / 8.0, 1.0);
}
