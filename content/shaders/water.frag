#pragma state shadows=off
#include "surface.glsl"
#include "noise.glsl"

uniform vec4 _Deep = vec4(0.008, 0.110, 0.230, 1.0);
uniform vec4 _Shallow = vec4(0.030, 0.440, 0.500, 1.0);
uniform float _Mirror = 0.55;

// Drifting noise, stretched along the crests. It fades out before its waves get smaller than pixels.
vec3 waves(vec2 place, float wavelength, float bearing, float steepness, float pixel) {
    vec2 heading = vec2(sin(bearing), cos(bearing));
    vec2 crest = vec2(heading.y, -heading.x);
    vec2 p = vec2(dot(place, heading) + time * sqrt(wavelength) * 0.7, dot(place, crest) * 0.30) / wavelength * 2.0;
    const float e = 0.20;
    float here = softNoise(p);
    float rise = (softNoise(p + vec2(e, 0.0)) - softNoise(p - vec2(e, 0.0))) / (2.0 * e);
    float lean = (softNoise(p + vec2(0.0, e)) - softNoise(p - vec2(0.0, e))) / (2.0 * e) * 0.30;
    return vec3(here - 0.5, heading * rise + crest * lean) * steepness * (1.0 - smoothstep(0.15, 0.45, pixel / wavelength));
}

void main() {
    vec3 path = cameraPosition - worldPosition;
    float distance = length(path);
    vec3 view = path / distance;
    float pixel = length(fwidth(worldPosition.xz)) * 0.7;

#ifdef MATERIAL_QUALITY_LOW
    float swell = (softNoise(worldPosition.xz * vec2(0.09, 0.25) + time * 0.3) - 0.5) * (1.0 - smoothstep(1.0, 5.0, pixel));
    vec3 water = mix(_Deep.rgb, _Shallow.rgb, clamp(0.32 + swell * 0.4 + uv.x * 0.8, 0.0, 1.0));
    water = mix(water, vec3(1.5), smoothstep(1.02, 1.05, uv.x + swell * 0.03)) * min(dot(ambientAbove, vec3(0.6)), 1.25);
    float grazing = pow(clamp(1.0 - view.y + swell * 0.12, 0.0, 1.0), 4.0);
    finish(mix(water, cornerHaze.rgb * vec3(0.50, 0.62, 0.8), min(grazing, _Mirror)));
    return;
#endif
    vec3 sea = waves(worldPosition.xz, 17.0, 0.55, 0.060, pixel)
             + waves(worldPosition.xz + 31.0, 8.0, 0.20, 0.070, pixel)
             + waves(worldPosition.xz + 57.0, 3.7, 0.85, 0.080, pixel)
             + waves(worldPosition.xz + 83.0, 1.7, 0.45, 0.070, pixel);
    vec3 normal = normalize(vec3(-sea.y, 1.0, -sea.z));

    float fresnel = 0.02 + 0.98 * pow(clamp(1.0 - dot(normal, view), 0.0, 1.0), 4.0);
    vec3 ray = reflect(-view, normal);
    ray.y = abs(ray.y) + 0.02;
    vec3 mirrored = surroundingsAt(normalize(ray), 3.0) * vec3(0.70, 0.82, 1.0);

    // The first coordinate grows from 0 in open water to 1 at a beach.
    float shore = clamp(uv.x, 0.0, 1.2);
    vec3 body = mix(_Deep.rgb, _Shallow.rgb, clamp(0.32 + sea.x * 4.5 + shore * 0.8, 0.0, 1.0));
    float surf = smoothstep(0.55, 0.9, sin(shore * 60.0 - time * 1.3 + sea.x * 30.0)) * smoothstep(0.80, 1.0, shore);
    body = mix(body, vec3(1.5), max(surf * 0.7, smoothstep(1.02, 1.05, shore + sea.x * 0.3)));
    body *= min(dot(ambientAbove, vec3(0.6)), 1.25);
    vec3 colour = mix(body, mirrored, min(fresnel, _Mirror));

    float glitter = pow(max(dot(normalize(ray), visibleSun), 0.0), 420.0) * 10.0;
    float sunPath = pow(max(dot(normalize(-view.xz + sea.yz * 3.0), normalize(visibleSun.xz)), 0.0), 150.0);
    float sparkle = smoothstep(0.018, 0.050, waves(worldPosition.xz + 7.0, 1.2, 0.5, 0.12, pixel).x) * 3.0;
    finish(colour + sunGlowColour * sunColour * (glitter + sunPath * (0.30 + sparkle)));
}
