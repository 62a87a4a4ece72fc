#include "surface.glsl"
#ifndef MATERIAL_QUALITY_LOW
#include "coverage.glsl"
#include "noise.glsl"
#include "stone.glsl"

// The style of cliffs, as in road.frag.
const int HILLSIDE = 17;

uniform vec4 _Rock = vec4(0.6, 0.3, 0.2, 1.0);
uniform vec4 _Grass = vec4(0.3, 0.5, 0.1, 1.0);

// Ledges of stone that jut out over each other, grown over where they lie flat.
void cliff(inout Surface s) {
    float grain = layeredNoise(s.world.xz * 0.3 + s.world.y * 0.11, 3);
    float steep = pattern.y > 0.5 ? 1.0 - smoothstep(0.5, 0.62, s.normal.y + (grain - 0.45) * 0.5) : 1.0;
    float ledge = fract(s.world.y / 1.9 + grain * 1.7);
    float cleft = smoothstep(0.0, 0.12, abs(softNoise(vec2((s.world.x - s.world.z) * 0.45, s.world.y * 0.1)) - 0.5));
    vec3 stone = _Rock.rgb * (0.62 + strata(s.world.y, grain)) * (0.8 + 0.2 * cleft) * (0.72 + 0.28 * smoothstep(0.0, 0.25, ledge));
    s.albedo = mix(_Grass.rgb * (0.7 + 0.6 * grain), stone, steep);
    s.normal = normalize(s.normal + vec3(0.0, (ledge - 0.45) * 0.7 * steep, 0.0));
}
#endif

void main() {
    Surface s = plainSurface();
    vec4 map = baseMap();
    vec3 edge = cut(s.world, map.a);
#ifndef SHADOW_PASS
#ifndef MATERIAL_QUALITY_LOW
    if (int(pattern.x) == HILLSIDE) cliff(s);
#endif
    s.albedo *= map.rgb;
    finish(illuminate(s) + lampLight(s) + edge);
#endif
}
