// Parts that a material leaves out: holes of its texture, and a change of one thing into another that rises from the ground.
#ifdef _ALPHATEST_ON
uniform float _AlphaClipThreshold = 0.5;
#endif

#ifdef _USE_DISSOLVE
uniform int _Invert = 0;
uniform vec4 _WorldOrigin = vec4(0.0);
uniform float _Dissolve = 0.0;
uniform vec4 _Size = vec4(1.0);
uniform float _TransitionWidth = 0.1;
uniform float _Scale = 1.0;
uniform float _EdgeWidth = 0.03;
uniform vec4 _EdgeColor = vec4(1.0);
uniform sampler2D _DissolveMap;
uniform int _UseRamp = 0;
uniform sampler2D _ColorRamp;
uniform float _RampIntensity = 1.0;

// How far the place lies from the front, as a share of the thing's height on screen. The old thing stands above it, the new one below.
float beyondFront(vec3 world) {
    vec4 here = viewProjection * vec4(world, 1.0);
    vec4 ground = viewProjection * vec4(_WorldOrigin.xyz, 1.0);
    vec2 place = (here.xy / here.w - ground.xy / ground.w) * 0.5 / max(_Size.xy, vec2(0.001));
    float ragged = (texture(_DissolveMap, place * _Scale).r - 0.5) * _TransitionWidth;
    float front = mix(-_TransitionWidth, 1.0 + _TransitionWidth, 1.0 - _Dissolve);
    float above = place.y + ragged - front;
    return _Invert == 0 ? above : -above;
}
#endif

// Leaves out what is cut away and gives the light of a glowing edge.
vec3 cut(vec3 world, float opacity) {
#ifdef _ALPHATEST_ON
    if (opacity < _AlphaClipThreshold) discard;
#endif
#if defined(_USE_DISSOLVE) && !defined(SHADOW_PASS)
    float inside = beyondFront(world);
    if (inside < 0.0) discard;
    float edge = 1.0 - clamp(inside / max(_EdgeWidth, 0.0001), 0.0, 1.0);
    vec3 colour = _UseRamp == 1 ? texture(_ColorRamp, vec2(edge, 0.5)).rgb * _RampIntensity : _EdgeColor.rgb;
    return colour * edge * edge * 3.0;
#else
    return vec3(0.0);
#endif
}
