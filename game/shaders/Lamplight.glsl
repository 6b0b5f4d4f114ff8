// Lights all that is behind a picture with its colours: half bright leaves a colour as it was drawn.
vec4 Paint(vec4 color) { return vec4(Behind().rgb * color.rgb * 2.0, 1.0); }
