#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D source;
uniform vec2 sunOnScreen;
uniform float reach;

const int taps = 12;

void main() {
    vec2 stride = (sunOnScreen - uv) * reach / float(taps);
    vec3 sum = vec3(0.0);
    for (int i = 0; i < taps; i++) sum += texture(source, uv + stride * float(i)).rgb;
    fragment = vec4(sum / float(taps), 1.0);
}
