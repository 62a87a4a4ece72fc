// Skid marks: each instance lies on the ground between two ends, each with its place, its strength and the way to its edge.
#include "frame.glsl"

layout(location = 0) in vec3 vertexPosition;

uniform samplerBuffer objects;
uniform int firstObject;

#include "veil.glsl"

out vec3 worldPosition;
out vec2 uv;
out vec4 paint;
out vec3 shade;
out vec3 sunLight;
out vec3 sunSide;
out float age;
out float seed;

void main() {
    int piece = firstObject + gl_InstanceID * 5;
    int end = piece + (vertexPosition.x > 0.0 ? 2 : 0);
    vec4 place = texelFetch(objects, end);
    vec4 colour = texelFetch(objects, piece + 4);
    worldPosition = place.xyz + texelFetch(objects, end + 1).xyz * vertexPosition.y;
    uv = vec2(0.0, vertexPosition.y);
    paint = vec4(pow(max(colour.rgb, 0.0), vec3(2.2)), colour.a * place.w);
    shade = sunLight = sunSide = vec3(0.0);
    age = seed = 0.0;
    findVeil(place.xyz);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
