// Light on what is finished otherwise, such as a picture over the map: it gets brighter where it has the light's colour.
vec4 Paint(vec4 color) { return vec4(Behind().rgb * color.rgb * 2.0, color.a); }
