// A square for each particle: it faces the camera, is drawn out along the particle's way, or tumbles like paper.
#include "frame.glsl"

// Before all textures, as in every vertex shader: a software driver compiles those that follow anew when another texture had this place.
uniform samplerBuffer objects;
uniform int firstObject;

#define grain() 0.5
#include "lighting.glsl"
#include "veil.glsl"

layout(location = 0) in vec3 vertexPosition;

uniform float _Tumble = 0.0;
// How far in front of its place, in sizes, a particle is when it meets the ground: it fades into it without an edge.
uniform float _Lift = 0.0;

out vec3 worldPosition;
out vec2 uv;
out vec4 paint;
out vec3 shade;
out vec3 sunLight;
out vec3 sunSide;
out float age;
out float seed;

// Nothing bursts across the lens: the larger a particle is, the further away it begins to fade.
const float NEAREST = 0.4;

void main() {
    int record = firstObject + gl_InstanceID * 4;
    vec4 place = texelFetch(objects, record);
    vec4 way = texelFetch(objects, record + 1);
    vec4 colour = texelFetch(objects, record + 2);
    vec4 rest = texelFetch(objects, record + 3);
    age = rest.x;
    seed = rest.y;
    uv = vertexPosition.xy;

    vec3 back = normalize(cameraPosition - place.xyz + vec3(1e-5));
    vec3 right = normalize(cross(vec3(0.0, 1.0, 0.0), back) + vec3(1e-6, 0.0, 0.0));
    vec3 up = cross(back, right);
    vec2 turn = vec2(cos(way.w), sin(way.w));
    vec2 corner = uv * place.w * 0.5;
    if (dot(way.xyz, way.xyz) > 0.0) {
        vec3 across = cross(back, way.xyz);
        right = way.xyz / max(place.w, 1e-4) + normalize(way.xyz);
        up = normalize(across + vec3(1e-6));
    } else if (_Tumble > 0.0) {
        vec3 axis = normalize(vec3(sin(seed * 40.0), cos(seed * 23.0), sin(seed * 67.0)) + vec3(1e-4));
        right = normalize(cross(axis, vec3(0.3, 0.9, 0.2)));
        vec3 side = cross(axis, right);
        up = axis;
        right = right * turn.x + side * turn.y;
    } else {
        vec3 turned = right * turn.x + up * turn.y;
        up = up * turn.x - right * turn.y;
        right = turned;
    }
    worldPosition = place.xyz + right * corner.x + up * corner.y;

    vec3 normal = cross(up, right);
    sunSide = vec3(dot(sunDirection, normalize(right)), dot(sunDirection, up), dot(sunDirection, back));
    sunLight = sunColour * sunVisibility(place.xyz, sunDirection, 1.0);
    shade = _Tumble > 0.0 ? ambientFrom(normal) + sunLight * abs(dot(normalize(normal), sunDirection)) : ambientFrom(vec3(0.0, 0.5, 0.0));
    float distance = length(cameraPosition - place.xyz);
    float nearest = max(NEAREST, place.w * 0.5);
    paint = vec4(pow(max(colour.rgb, 0.0), vec3(2.2)), colour.a * smoothstep(nearest, nearest * 4.0, distance));

    // What nobody would see takes no pixel.
    if (paint.a < 0.002) {
        gl_Position = vec4(0.0, 0.0, 2.0, 1.0);
        return;
    }
    findVeil(place.xyz);
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
    vec4 lifted = viewProjection * vec4(worldPosition + back * min(place.w * _Lift, distance * 0.5), 1.0);
    gl_Position.z = lifted.z / lifted.w * gl_Position.w;
}
