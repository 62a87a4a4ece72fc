#pragma state cull=off paints=numbers
// One colour without any light: it tells whose pixel this is.
uniform vec4 _IDColor = vec4(0.0, 0.0, 0.0, 1.0);

out vec4 fragment;

void main() {
    fragment = _IDColor;
}
