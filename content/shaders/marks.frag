#pragma state vertex=marks blend=alpha cull=off
#include "particle.glsl"

void main() {
    float inside = 1.0 - smoothstep(0.6, 1.0, abs(uv.y));
    float tread = 0.85 + 0.15 * cos(uv.y * 9.0);
    finishCover(paint.rgb, pow(max(paint.a, 0.0), 0.6) * inside * tread * 0.9);
}
