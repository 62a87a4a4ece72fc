#pragma state blend=add cull=off
#include "surface.glsl"

// What glow.frag shows as plain discs: on the road two fans of light, and at the lamp a glare with a streak, seen from the front.
void main() {
    vec2 place = uv * 2.0 - 1.0;
    vec3 toCamera = cameraPosition - worldPosition;
    float strength;
    if (pattern.y > 0.5) {
        float disc = max(1.0 - length(place * vec2(1.6, 1.0)), 0.0);
        float streak = max(1.0 - abs(place.y) * 9.0, 0.0) * (1.0 - abs(place.x));
        strength = (disc * disc * disc + streak * streak * 0.6) * smoothstep(0.0, 0.7, dot(normalize(worldNormal), normalize(toCamera)));
    } else {
        float aside = abs(place.x) / mix(0.3, 1.0, uv.y);
        float fans = (1.0 - smoothstep(0.15, 1.0, aside)) * (0.75 + 0.25 * smoothstep(0.0, 0.35, aside));
        strength = fans * smoothstep(0.0, 0.3, uv.y) * pow(max(1.0 - uv.y, 0.0), 1.5);
    }
    fragment = vec4(min(lampLight(plainSurface()) * strength * exp(-length(toCamera) * 0.004), vec3(brightest)), 0.0);
}
