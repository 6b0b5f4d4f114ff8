// Drifts by, slowly.
vec4 Paint(vec4 color) { return Picture(at + vec2(_Time * 0.002, 0)); }
