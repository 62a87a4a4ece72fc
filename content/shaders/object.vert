#include "frame.glsl"
#include "place.glsl"
#ifdef MATERIAL_QUALITY_LOW
#include "plain.glsl"
#endif

layout(location = 2) in vec2 vertexUv;
layout(location = 3) in vec2 vertexUv2;
layout(location = 4) in vec4 vertexColour;
layout(location = 5) in vec4 vertexFinish;
layout(location = 6) in vec4 vertexLight;

uniform vec4 _Finish = vec4(0.7, 0.0, 0.0, 0.0);

#ifdef SKINNED
// Cloth in the wind: a quick shiver and a slow billow, in metres. The second number of the pattern says how loose a place is.
uniform float _Wind_Strength_X = 0.0;
uniform float _Wind_Strength_Y = 0.0;

float billow() {
    float along = vertexPosition.y + vertexPosition.z * 0.6 + abs(vertexPosition.x) * 0.7;
    float shiver = 0.5 + 0.5 * sin(time * 47.0 + along * 61.0 + vertexPosition.x * 23.0);
    float swell = 0.5 + 0.5 * sin(time * 19.0 + along * 24.0 - vertexPosition.x * 11.0);
    return (shiver * _Wind_Strength_X + swell * _Wind_Strength_Y) * 0.13 * vertexUv2.y;
}
#endif

out vec3 worldPosition;
centroid out vec3 worldNormal;
out vec2 uv;
centroid out vec2 mapPoint;
flat out vec2 pattern;
centroid out vec4 paint;
centroid out vec4 surface;
centroid out vec4 bakedLight;

// From the screen's scale to light: the power of 2.2, off by a fiftieth at most, without powers.
vec3 toLight(vec3 colour) {
    vec3 most = min(colour, 1.0);
    return colour * colour * (0.55 + most * (0.86 - 0.41 * most));
}

#ifdef MOVES
// How far the vertex is from its place of rest; the file that includes this one tells.
vec3 moved(Place place);
#endif

void main() {
    Place place = placed();
#ifdef MOVES
    place.position += moved(place);
#endif
    worldPosition = place.position;
#ifdef SKINNED
    worldPosition += place.normal * billow();
#endif
    worldNormal = place.normal;
    uv = vertexUv;
    mapPoint = vertexUv;
    pattern = vertexUv2;
    vec4 colour = vertexColour * BRIGHTEST_COLOUR;
    paint = vec4(toLight(colour.rgb), colour.a);
    // No surface is perfectly smooth, metal and cloth at once: it stands for a mesh without finishes.
    surface = vertexFinish.y + vertexFinish.z + vertexFinish.w > 2.99 ? _Finish : vertexFinish;
    bakedLight = vec4(vertexLight.rgb * vertexLight.rgb, vertexLight.a);
#ifdef MATERIAL_QUALITY_LOW
    lightCorner(worldPosition, worldNormal, paint, surface.y, bakedLight);
#endif
    gl_Position = viewProjection * vec4(worldPosition, 1.0);
}
