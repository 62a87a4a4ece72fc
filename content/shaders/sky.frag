#pragma state vertex=sky
#include "frame.glsl"
#include "sky.glsl"
#include "noise.glsl"

in vec3 ray;
flat in float drift;
out vec4 fragment;

uniform samplerCube sky;

// The sky's foot stays, where the haze must match it.
vec3 drifted(vec3 direction) {
    return direction + vec3(direction.z, 0.0, -direction.x) * (drift * smoothstep(0.0, 0.14, direction.y));
}

vec3 painted(vec3 direction) {
    vec3 light = textureLod(sky, drifted(direction), 0.0).rgb;
#ifdef FINISHED_COLOURS
    light *= light * BRIGHTEST_SKY;
#endif
    return light;
}

void main() {
    vec3 direction = normalize(ray);
    // The angle to the disc's middle, as long as it is small. SeaView.cs has the same sun.
    float offset = sqrt(max(2.0 - 2.0 * dot(direction, visibleSun), 0.0));
    float disc = 1.0 - smoothstep(0.0455, 0.0475, offset);
#ifdef MOON
    vec3 light = vec3(1.7, 1.8, 2.3) * (1.0 - 0.55 * smoothstep(0.45, 0.62, layeredNoise(direction.xy * 45.0, 3)));
#else
    vec3 light = mix(vec3(9.0, 6.2, 2.6), vec3(6.0, 2.6, 0.7), smoothstep(0.0, 0.05, offset));
#endif
    fragment = vec4(min(painted(direction) + sunGlow(direction) + disc * light, vec3(brightest)), 1.0);
}
