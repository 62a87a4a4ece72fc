#pragma state blend=add cull=off
#include "surface.glsl"

// What glow.frag shows as a plain disc: a glare with a streak, seen from the front.
void main() {
    vec2 place = uv * 2.0 - 1.0;
    vec3 toCamera = cameraPosition - worldPosition;
    float disc = max(1.0 - length(place * vec2(1.6, 1.0)), 0.0);
    float streak = max(1.0 - abs(place.y) * 9.0, 0.0) * (1.0 - abs(place.x));
    float strength = (disc * disc * disc + streak * streak * 0.6) * smoothstep(0.0, 0.7, dot(normalize(worldNormal), normalize(toCamera)));
    fragment = vec4(min(lampLight(plainSurface()) * strength * exp(-length(toCamera) * 0.004), vec3(brightest)), 0.0);
}
