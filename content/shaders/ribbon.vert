#include "frame.glsl"
#include "place.glsl"

layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec2 vertexUv2;
layout(location = 4) in vec4 vertexColour;

out vec3 worldPosition;
out vec2 uv;
out vec4 paint;

// The ribbon turns its flat side to the camera.
void main() {
    Place place = placed();
    vec3 side = cross(place.normal, cameraPosition - place.position);
    worldPosition = place.position + side * inversesqrt(max(dot(side, side), 1e-12)) * vertexUv2.x;
    uv = vertexUv;
    paint = vec4(pow(max(vertexColour.rgb, 0.0), vec3(2.2)), vertexColour.a);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
