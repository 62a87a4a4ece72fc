// The same order as in FrameData.
layout(std140) uniform Frame {
    mat4 viewProjection;
    mat4 inverseViewProjection;
    mat4 shadowMatrix;
    vec4 shadowSections[3];
    vec3 cameraPosition;
    float time;
    vec3 sunDirection;
    float unscaledTime;
    vec3 visibleSun;
    float shadowBorder;
    vec3 sunColour;
    float shadowCount;
    vec3 ambientAbove;
    float hazeDensity;
    vec3 ambientSide;
    float hazeFalloff;
    vec3 ambientBelow;
    float hazeDistance;
    vec3 sunGlowColour;
    float brightest;
    vec4 screenSize;
    float filmExposure;
    float filmSaturation;
    float filmVignette;
};
