#include "frame.glsl"

out vec3 ray;

// How far clouds have drifted with the painted sky.
flat out float drift;

void main() {
    vec2 place = vec2((gl_VertexID << 1) & 2, gl_VertexID & 2) * 2.0 - 1.0;
    vec4 far = inverseViewProjection * vec4(place, 1.0, 1.0);
    ray = far.xyz / far.w - cameraPosition;
    drift = 0.2 * sin(time * 0.04);
    gl_Position = vec4(place, 1.0, 1.0);
}
