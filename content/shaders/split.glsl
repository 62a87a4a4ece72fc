// The picture as a lens shows it: towards its edges a cheap one splits colours.
uniform sampler2D scene;

#ifdef COLOUR_SPLIT
uniform float split;
#endif

// Never less than nothing, nor what isn't a number: speed would smear it.
vec3 lightAt(vec2 place) {
#ifdef COLOUR_SPLIT
    vec2 shift = (place - 0.5) * dot(place - 0.5, place - 0.5) * split * 0.06;
    return max(vec3(texture(scene, place - shift).r, texture(scene, place).g, texture(scene, place + shift).b), 0.0);
#else
    return max(texture(scene, place).rgb, 0.0);
#endif
}
