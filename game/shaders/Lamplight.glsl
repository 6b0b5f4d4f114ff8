// Lights all that is behind a picture with its colours: half bright leaves a colour as it was drawn. Where a lamp is
// near, some of its own colour hangs in the air, or it would turn grass only greener.
vec4 Paint(vec4 color) {
    vec3 light = color.rgb - max(color.rgb - 0.6, 0.0) * 0.4;  // two lamps side by side don't burn the ground
    vec3 glow = max(light - 0.46, 0.0);
    return vec4(Behind().rgb * light * 2.0 + glow * glow * 0.9, 1.0);
}
