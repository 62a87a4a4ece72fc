#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

// The next larger form of the surroundings, and the size of a pixel of the one that is painted, on a side from -1 to 1.
uniform samplerCube source;
uniform float pixel;

uniform vec3 faceRight;
uniform vec3 faceUp;
uniform vec3 faceForward;

// Each pixel mingles with its neighbours, or rough surfaces would mirror squares.
void main() {
    vec4 sum = vec4(0.0);
    for (int x = -1; x <= 1; x++)
        for (int y = -1; y <= 1; y++) {
            vec2 place = uv * 2.0 - 1.0 + vec2(x, y) * pixel;
            sum += textureLod(source, faceForward + faceRight * place.x + faceUp * place.y, 0.0) * float((2 - abs(x)) * (2 - abs(y)));
        }
    fragment = sum / 16.0;
}
