#include "frame.glsl"
#include "place.glsl"

layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec2 vertexUv2;
layout(location = 4) in vec4 vertexColour;

out vec3 worldPosition;
out vec2 uv;
out vec4 paint;

// The size, and either the length of a streak or, below 0, a rotation.
void main() {
    Place place = placed();
    vec3 towards = normalize(cameraPosition - place.position);
    vec3 right = normalize(vec3(viewProjection[0][0], viewProjection[1][0], viewProjection[2][0]));
    vec3 up = cross(right, towards);
    vec2 corner = vertexUv - 0.5;
    if (vertexUv2.y > 0.0) {
        vec3 side = normalize(cross(place.normal, towards) + vec3(0.0, 0.0, 1e-6));
        worldPosition = place.position + side * corner.x * vertexUv2.x + place.normal * ((corner.y - 0.5) * vertexUv2.y + corner.y * vertexUv2.x);
    } else {
        float angle = -vertexUv2.y;
        corner = mat2(cos(angle), sin(angle), -sin(angle), cos(angle)) * corner * vertexUv2.x;
        worldPosition = place.position + right * corner.x + up * corner.y;
    }
    uv = vertexUv;
    paint = vec4(pow(max(vertexColour.rgb, 0.0), vec3(2.2)), vertexColour.a);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
