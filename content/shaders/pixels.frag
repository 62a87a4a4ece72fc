#include "surface.glsl"

// A board of small lamps that plays a reel: sheets of frames, one below the other. The pattern names the sheet to begin with.
const int grid = 32;
const int frames = 64;
const float framesPerSecond = 12.0;

// 1 goes on to the next sheet after each loop.
uniform float _Advance = 0.0;

void main() {
    int sheets = textureSize(_BaseMap, 0).y / grid;
    int frame = int(time * framesPerSecond + pattern.y);
    int sheet = (int(pattern.x + 0.5) + int(_Advance) * (frame / frames)) % sheets;
    ivec2 cell = clamp(ivec2(mapPoint * float(grid)), 0, grid - 1);
    vec3 lit = texelFetch(_BaseMap, cell + ivec2(frame % frames, sheets - 1 - sheet) * grid, 0).rgb;

    // Lamps too small to be told apart melt into each other.
    vec2 place = uv * float(grid);
    float blur = max(fwidth(place.x), fwidth(place.y));
    float lamp = mix(1.0 - smoothstep(0.36, 0.44 + blur, length(fract(place) - 0.5)), 0.65, smoothstep(0.15, 0.4, blur));
    finish((lit * lampLight(plainSurface()) * 1.5 + vec3(0.006, 0.007, 0.016)) * lamp);
}
