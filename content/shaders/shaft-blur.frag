#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2D source;
uniform vec2 sunOnScreen;
uniform float reach;
uniform float flare;
uniform float aspect;

const int taps = 12;

// A soft disc with a brighter rim, so far along the line from the sun through the picture's middle, which is at 1.
float ghost(float along, float radius) {
    float away = length((uv - mix(sunOnScreen, vec2(0.5), along)) * vec2(aspect, 1.0)) / radius;
    return (0.6 + 0.4 * away * away) * (1.0 - smoothstep(0.75, 1.0, away));
}

// As much of it shows as of the sun itself.
vec3 lensFlare() {
    vec2 fromSun = abs(uv - sunOnScreen) * vec2(aspect, 1.0);
    vec3 ghosts = vec3(1.0, 0.55, 0.2) * ghost(0.45, 0.03) + vec3(0.3, 0.8, 0.5) * ghost(0.8, 0.05) * 0.6
        + vec3(1.0, 0.35, 0.5) * ghost(1.45, 0.035) + vec3(0.3, 0.45, 1.0) * ghost(1.9, 0.1) * 0.5;
    vec3 streak = vec3(9.0, 5.5, 2.8) * exp(-fromSun.y * 90.0 - fromSun.x * 5.0);
    return (ghosts + streak) * smoothstep(1.5, 3.5, texture(source, sunOnScreen).r) * 0.11 * flare;
}

void main() {
    vec2 stride = (sunOnScreen - uv) * reach / float(taps);
    vec3 sum = vec3(0.0);
    for (int i = 0; i < taps; i++) sum += texture(source, uv + stride * float(i)).rgb;
    fragment = vec4(sum / float(taps) + (flare > 0.0 ? lensFlare() : vec3(0.0)), 1.0);
}
