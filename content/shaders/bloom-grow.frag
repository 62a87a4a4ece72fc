#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D source;

void main() {
    vec2 texel = 1.0 / vec2(textureSize(source, 0));
    vec3 sum = texture(source, uv).rgb * 4.0;
    sum += (texture(source, uv + texel * vec2(1, 0)).rgb + texture(source, uv - texel * vec2(1, 0)).rgb) * 2.0;
    sum += (texture(source, uv + texel * vec2(0, 1)).rgb + texture(source, uv - texel * vec2(0, 1)).rgb) * 2.0;
    sum += texture(source, uv + texel).rgb + texture(source, uv - texel).rgb;
    sum += texture(source, uv + texel * vec2(1, -1)).rgb + texture(source, uv + texel * vec2(-1, 1)).rgb;
    fragment = vec4(sum / 16.0, 1.0);
}
