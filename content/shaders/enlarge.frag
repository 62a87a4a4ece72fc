#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D scene;
uniform float opacity;

// The picture's own opacity says where the sky is open.
void main() {
    vec4 colour = texture(scene, uv);
#ifdef OPACITY
    // At smooth edges the samples beside the thing are black, which is no part of its colour.
    fragment = vec4(colour.rgb / max(1.0 - colour.a, 0.25), 1.0 - colour.a);
#else
    fragment = vec4(colour.rgb, opacity);
#endif
}
