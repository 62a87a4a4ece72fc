#include "frame.glsl"
#include "sky.glsl"
#include "haze.glsl"

in vec3 worldPosition;
in vec2 uv;
in vec4 paint;
out vec4 fragment;

uniform vec4 _BaseColor = vec4(1.0);
uniform sampler2D _BaseMap;
uniform vec4 _BaseMapPlacement = vec4(1.0, 1.0, 0.0, 0.0);

// How bright it is, and how much of its breadth fades out: 0 leaves the picture as it is.
uniform float _Light = 1.0;
uniform float _Softness = 1.0;

vec4 spot(float fromMiddle) {
    vec4 map = texture(_BaseMap, uv * _BaseMapPlacement.xy + _BaseMapPlacement.zw);
    float edge = _Softness > 0.0 ? smoothstep(1.0, 1.0 - _Softness, fromMiddle) : 1.0;
    return vec4(paint.rgb * _BaseColor.rgb * map.rgb * _Light, paint.a * _BaseColor.a * map.a * edge);
}
