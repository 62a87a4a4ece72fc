#pragma state vertex=particle cull=off shadows=off
#include "particle.glsl"

void main() {
    if (paint.a < 0.5) discard;
    finishCover(paint.rgb * shade, 0.0);
}
