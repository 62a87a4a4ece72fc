#pragma state vertex=weather blend=alpha cull=off

in vec2 corner;
in float strength;
out vec4 fragment;

uniform vec4 _Speck = vec4(1.0);

void main() {
    fragment = vec4(_Speck.rgb * 2.0, _Speck.a * strength * (1.0 - smoothstep(0.4, 1.0, length(corner))));
}
