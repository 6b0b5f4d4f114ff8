// Fog of one colour, as thick as that is opaque.
uniform vec4 _Color = vec4(1.0);

vec4 Paint(vec4 color) { return color * _Color; }
