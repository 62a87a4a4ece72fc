#pragma state vertex=particle blend=add cull=off
#include "spot.glsl"

void main() {
    vec4 light = spot(length(uv * 2.0 - 1.0));
    float haze = exp(-length(worldPosition - cameraPosition) * 0.002);
    fragment = vec4(min(light.rgb * light.a * haze, vec3(brightest)), 0.0);
}
