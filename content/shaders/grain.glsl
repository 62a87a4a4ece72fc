// From 0 to 1, and spread evenly over any few pixels that lie together. What isn't computed for pixels defines its own.
#ifndef grain
float grain() {
    return fract(52.9829189 * fract(dot(gl_FragCoord.xy, vec2(0.06711056, 0.00583715))));
}
#endif
