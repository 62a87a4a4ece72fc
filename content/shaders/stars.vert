#include "frame.glsl"
#include "place.glsl"

// The three corners of a star lie at one place; their coordinates open them to a triangle around it, beyond all else.
layout(location = 2) in vec2 vertexUv;
layout(location = 4) in vec4 vertexColour;

const float BRIGHTEST_STAR = 2.5;

out vec2 corner;
out vec3 light;

void main() {
    vec3 direction = normalize(placed().position);
    vec4 colour = vertexColour * BRIGHTEST_COLOUR;
    float intensity = colour.a * BRIGHTEST_STAR;
    float twinkle = 0.8 + 0.2 * sin(time * (2.0 + 3.0 * fract(direction.x * 91.0)) + direction.z * 700.0);
    corner = (vertexUv - vec2(0.5, 0.2887)) / 0.2887;
    light = pow(colour.rgb, vec3(2.2)) * intensity * twinkle * 4.5 * smoothstep(0.02, 0.16, direction.y);

    vec3 across = normalize(cross(direction, vec3(0.001, 1.0, 0.0)));
    direction += (across * corner.x + cross(across, direction) * corner.y) * (0.0036 + 0.003 * intensity);
    vec4 far = viewProjection * vec4(direction, 0.0);
    gl_Position = vec4(far.xy, far.w * 0.999999, far.w);
}
