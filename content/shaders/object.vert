#include "frame.glsl"
#include "place.glsl"

layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec2 vertexUv2;
layout(location = 4) in vec4 vertexColour;
layout(location = 5) in vec4 vertexFinish;
layout(location = 6) in vec4 vertexLight;

uniform vec4 _Finish = vec4(0.7, 0.0, 0.0, 0.0);

out vec3 worldPosition;
centroid out vec3 worldNormal;
out vec2 uv;
centroid out vec2 mapPoint;
flat out vec2 pattern;
centroid out vec4 paint;
centroid out vec4 surface;
centroid out vec4 bakedLight;

void main() {
    Place place = placed();
    worldPosition = place.position;
    worldNormal = place.normal;
    uv = vertexUv;
    mapPoint = vertexUv;
    pattern = vertexUv2;
    paint = vec4(pow(max(vertexColour.rgb, 0.0), vec3(2.2)), vertexColour.a);
    // No surface is perfectly smooth, metal and cloth at once: it stands for a mesh without finishes.
    surface = vertexFinish.y + vertexFinish.z + vertexFinish.w > 2.99 ? _Finish : vertexFinish;
    bakedLight = vec4(vertexLight.rgb * vertexLight.rgb, vertexLight.a);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
