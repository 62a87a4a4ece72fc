// Turns what a surface has painted into the colours of the screen, in place of a pass over the whole picture.
#include "frame.glsl"

// The film response of film.glsl, already rooted for the screen: off by a 300th at most, and without a single power.
vec3 onScreen(vec3 light) {
    vec2 fromMiddle = (gl_FragCoord.xy * screenSize.zw - 0.5) * vec2(1.1, 0.9);
    vec3 root = sqrt(max(light, 0.0) * (filmExposure * (1.0 - filmVignette * dot(fromMiddle, fromMiddle))));
    vec3 colour = root * (0.5111 + 1.4055 * root) / (1.0 + root * (1.4514 * root - 0.1655));
    float grey = dot(colour, vec3(0.2126, 0.7152, 0.0722));
    vec3 tint = mix(vec3(0.972, 1.0, 1.036), vec3(1.013, 1.0, 0.977), clamp(grey * 1.85 - 0.46, 0.0, 1.0));
    return mix(vec3(grey), colour, filmSaturation) * tint;
}

void main() {
    paintLight();
#ifdef ADDS_LIGHT
    // Blending adds only as much as there is room for.
    fragment.rgb = 1.0 - exp2(-2.5 * fragment.rgb);
#else
    fragment.rgb = onScreen(fragment.rgb);
#endif
}
