// Tints all that is behind a picture.
uniform vec4 _Tint = vec4(0.0);     // what is added to red, green and blue, and how gray it gets
uniform float _MasterControl = 1.0;  // how much of that is seen

vec4 Paint(vec4 color) {
    vec3 behind = Behind().rgb;
    vec3 gray = vec3(dot(behind, vec3(0.3, 0.59, 0.11)));
    vec3 tinted = clamp(mix(behind, gray, _Tint.a) + _Tint.rgb, 0.0, 1.0);
    return vec4(mix(behind, tinted, _MasterControl), 1.0);
}
