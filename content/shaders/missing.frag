out vec4 fragment;

void main() {
    fragment = vec4(3.0, 0.0, 3.0, 0.0);
}
