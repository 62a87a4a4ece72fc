// A trail: each instance joins two points of the way, turned towards the camera.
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
    int point = gl_InstanceID + (vertexPosition.x > 0.0 ? 2 : 1);
    vec4 place = texelFetch(objects, firstObject + point * 2);
    vec4 colour = texelFetch(objects, firstObject + point * 2 + 1);
    vec3 before = texelFetch(objects, firstObject + point * 2 - 2).xyz;
    vec3 after = texelFetch(objects, firstObject + point * 2 + 2).xyz;
    vec3 across = cross(after - before, cameraPosition - place.xyz);
    worldPosition = place.xyz + across * inversesqrt(max(dot(across, across), 1e-12)) * place.w * vertexPosition.y;
    uv = vec2(0.0, vertexPosition.y);
    paint = vec4(pow(max(colour.rgb, 0.0), vec3(2.2)), colour.a);
    shade = sunLight = sunSide = vec3(0.0);
    age = seed = 0.0;
    findVeil(place.xyz);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
