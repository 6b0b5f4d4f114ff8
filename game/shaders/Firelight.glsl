// What a fire adds to a picture that is finished otherwise: it lights all that is behind, and its own smoke.
vec4 Paint(vec4 color) {
    vec3 fire = Light() - _Ambient.rgb;
    return vec4(Behind().rgb * (1.0 + fire * 0.7) + fire * (0.05 + color.a * 0.06), 1.0);
}
