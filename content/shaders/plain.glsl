// At the lowest quality light and haze are found for each corner, not for each pixel.
#define grain() 0.5
#include "sky.glsl"
#include "haze.glsl"
#include "lighting.glsl"

out vec3 cornerLight;

// Its colour, and its thickness a metre.
out vec4 cornerHaze;

void lightCorner(vec3 world, vec3 normal, vec4 paint, float metal, vec4 baked) {
    vec3 sun = sunColour * max(dot(normal, sunDirection), 0.0) * baked.a;
    vec3 ambient = ambientFrom(normal) * max(paint.a, 0.34) + baked.rgb;
    cornerLight = sun * (1.0 - 0.5 * metal) + keepHue(ambient, paint.rgb);

    vec3 path = world - cameraPosition;
    cornerHaze = vec4(hazeColour(normalize(path)), hazeAMetre(path));
}
