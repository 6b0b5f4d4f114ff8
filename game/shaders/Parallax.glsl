// What lies far behind a map, coloured where an event asks for it.
uniform int _TintBlend = 0;  // 1: the colour is multiplied into the picture
uniform vec4 _TintColor = vec4(1.0);

vec4 Paint(vec4 color) { return _TintBlend == 1 ? color * _TintColor : color; }
