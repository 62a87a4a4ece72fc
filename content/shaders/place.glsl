// Where a vertex lies in the world. Still things have the three rows of their matrix in the buffer; bent ones an origin and, for
// each bone, a rotation and a shift with a scale.
layout(location = 0) in vec3 vertexPosition;
layout(location = 1) in vec4 vertexNormal;

// What a full byte of a vertex's colour stands for.
const float BRIGHTEST_COLOUR = 1.0625;

uniform samplerBuffer objects;
uniform int firstObject;

struct Place {
    vec3 position;
    vec3 normal;
};

#ifdef SKINNED

layout(location = 7) in uvec4 vertexBones;
layout(location = 8) in vec4 vertexWeights;

void addBone(uint bone, float weight, vec4 pivot, inout vec4 turn, inout vec4 shift, inout float scale) {
    int record = firstObject + 1 + int(bone) * 2;
    vec4 r = texelFetch(objects, record);
    vec4 s = texelFetch(objects, record + 1);
    float side = dot(r, pivot) < 0.0 ? -weight : weight;
    turn += r * side;
    shift += 0.5 * side * vec4(s.xyz * r.w + cross(s.xyz, r.xyz), -dot(s.xyz, r.xyz));
    scale += s.w * weight;
}

#ifdef ONE_BONE
const vec4 used = vec4(1.0, 0.0, 0.0, 0.0);
#elif defined(TWO_BONES)
const vec4 used = vec4(1.0, 1.0, 0.0, 0.0);
#else
const vec4 used = vec4(1.0);
#endif

Place placed() {
    vec4 weights = vertexWeights * used;
    weights /= weights.x + weights.y + weights.z + weights.w;
    vec4 pivot = texelFetch(objects, firstObject + 1 + int(vertexBones.x) * 2);
    vec4 turn = vec4(0.0);
    vec4 shift = vec4(0.0);
    float scale = 0.0;
    addBone(vertexBones.x, weights.x, pivot, turn, shift, scale);
    addBone(vertexBones.y, weights.y, pivot, turn, shift, scale);
    addBone(vertexBones.z, weights.z, pivot, turn, shift, scale);
    addBone(vertexBones.w, weights.w, pivot, turn, shift, scale);
    float size = length(turn);
    turn /= size;
    shift /= size;

    vec3 p = vertexPosition * scale;
    vec3 n = vertexNormal.xyz;
    vec3 moved = p + 2.0 * cross(turn.xyz, cross(turn.xyz, p) + turn.w * p);
    moved += 2.0 * (turn.w * shift.xyz - shift.w * turn.xyz + cross(turn.xyz, shift.xyz));
    vec3 turned = n + 2.0 * cross(turn.xyz, cross(turn.xyz, n) + turn.w * n);
    return Place(texelFetch(objects, firstObject).xyz + moved, turned);
}

#else

Place placed() {
    int record = firstObject + gl_InstanceID * 3;
    vec4 x = texelFetch(objects, record);
    vec4 y = texelFetch(objects, record + 1);
    vec4 z = texelFetch(objects, record + 2);
    vec4 p = vec4(vertexPosition, 1.0);
    vec3 n = vertexNormal.xyz;
    // Uneven scales bend normals the other way, mirrored ones turn them inside out.
    vec3 yz = cross(y.xyz, z.xyz);
    vec3 normal = vec3(dot(yz, n), dot(cross(z.xyz, x.xyz), n), dot(cross(x.xyz, y.xyz), n)) * sign(dot(x.xyz, yz));
    return Place(vec3(dot(x, p), dot(y, p), dot(z, p)), normal * inversesqrt(max(dot(normal, normal), 1e-20)));
}

#endif
