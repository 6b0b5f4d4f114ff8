// Lets a sprite or a map be lit: by the light that is everywhere and by the point light.
vec4 Paint(vec4 color) { return vec4(color.rgb * Light(), color.a); }
