#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D scene;
uniform vec2 sunOnScreen;
uniform float aspect;

void main() {
    vec4 sky = texture(scene, uv);
    float nearness = max(1.0 - length((uv - sunOnScreen) * vec2(aspect, 1.0)) / 0.55, 0.0);
    fragment = vec4(min(sky.rgb, vec3(4.0)) * sky.a * nearness * nearness, 1.0);
}
