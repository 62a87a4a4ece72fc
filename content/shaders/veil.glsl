// What the air does to particles, trails and marks, found for each corner: many pixels lie over each other in them.
#include "sky.glsl"
#include "haze.glsl"

// The haze before it, and how much of it that is.
out vec4 veil;
out float lightLeft;

void findVeil(vec3 place) {
    vec3 path = place - cameraPosition;
    float distance = length(path);
    veil = vec4(hazeColour(path / distance), 1.0 - exp(-hazeAMetre(path) * max(distance - hazeDistance, 0.0)));
    lightLeft = exp(-distance * 0.002);
}
