#pragma state vertex=screen
in vec2 uv;
out vec4 fragment;

uniform sampler2DMS scene;
uniform int samples;

// Bright samples weigh less, so that edges against lamps and sun stay smooth.
void main() {
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec4 sum = vec4(0.0);
    float sky = 0.0;
    for (int i = 0; i < samples; i++) {
        vec4 colour = texelFetch(scene, pixel, i);
        float weight = 1.0 / (1.0 + max(colour.r, max(colour.g, colour.b)));
        if (!(weight > 0.0)) continue;
        sum += vec4(colour.rgb * weight, weight);
        sky += colour.a;
    }
    fragment = vec4(sum.rgb / max(sum.a, 0.0001), sky / float(samples));
}
