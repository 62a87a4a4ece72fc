#pragma state vertex=stars blend=add cull=off

in vec2 corner;
in vec3 light;
out vec4 fragment;

void main() {
    float core = max(1.0 - length(corner), 0.0);
    fragment = vec4(light * core * core, 0.0);
}
