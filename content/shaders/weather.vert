#include "frame.glsl"

// Each speck has four corners at one place within a cube of size 1, which repeats all around the camera.
layout(location = 0) in vec3 vertexPosition;
layout(location = 2) in vec2 vertexUv;

// Metres a second, and how far a speck reels.
uniform vec4 _Fall = vec4(0.0, -1.0, 0.0, 0.0);
// The camera's speed, and the radius of a speck.
uniform vec4 _Rush = vec4(0.0, 0.0, 0.0, 0.03);

const vec3 room = vec3(40.0, 18.0, 40.0);
const float exposure = 0.012;

out vec2 corner;
out float strength;

void main() {
    vec3 reel = sin(time * vec3(1.3, 0.9, 1.7) + vertexPosition.yzx * 90.0) * _Fall.w;
    vec3 offset = (fract(vertexPosition + (_Fall.xyz * time + reel - cameraPosition) / room) - 0.5) * room;
    vec3 view = normalize(offset);
    vec3 streak = (_Fall.xyz * 2.0 - _Rush.xyz) * exposure + vec3(0.0, 0.001, 0.0);
    vec3 across = normalize(cross(streak, view));
    vec3 place = offset + (across * vertexUv.x + cross(view, across) * vertexUv.y) * _Rush.w + streak * vertexUv.y;
    corner = vertexUv;
    strength = smoothstep(2.0, 5.0, length(offset)) * (1.0 - smoothstep(0.7, 1.0, length(offset / room) * 2.0));
    gl_Position = viewProjection * vec4(cameraPosition + place, 1.0);
}
