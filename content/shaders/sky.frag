#pragma state vertex=screen
#include "frame.glsl"
#include "sky.glsl"
#include "noise.glsl"

in vec2 uv;
out vec4 fragment;

uniform samplerCube sky;

// Clouds drift with the painted sky; its foot stays, where the haze must match it.
vec3 drifted(vec3 direction) {
    float angle = 0.2 * sin(time * 0.04) * smoothstep(0.0, 0.14, direction.y);
    return direction + vec3(direction.z, 0.0, -direction.x) * angle;
}

void main() {
    vec4 far = inverseViewProjection * vec4(uv * 2.0 - 1.0, 1.0, 1.0);
    vec3 direction = normalize(far.xyz / far.w - cameraPosition);
    float offset = acos(min(dot(direction, visibleSun), 1.0));
    float disc = 1.0 - smoothstep(0.0455, 0.0475, offset);
    vec3 sun = mix(vec3(9.0, 6.2, 2.6), vec3(6.0, 2.6, 0.7), smoothstep(0.0, 0.05, offset));
    // Light that is more blue than red comes from the moon.
    if (sunColour.b > sunColour.r)
        sun = vec3(1.7, 1.8, 2.3) * (1.0 - 0.55 * smoothstep(0.45, 0.62, layeredNoise(direction.xy * 45.0, 3)));
    fragment = vec4(min(textureLod(sky, drifted(direction), 0.0).rgb + sunGlow(direction) + disc * sun, vec3(brightest)), 1.0);
}
