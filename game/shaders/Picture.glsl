// A picture that cutscenes show: tinted by itself, and added to what is behind if need be.
#pragma blend _Blend
uniform int _Blend = 0;
uniform vec4 _Tint = vec4(0.0);  // what is added to red, green and blue, and how gray it gets

vec4 Paint(vec4 color) {
    vec3 gray = vec3(dot(color.rgb, vec3(0.3, 0.59, 0.11)));
    return vec4(clamp(mix(color.rgb, gray, _Tint.a) + _Tint.rgb, 0.0, 1.0), color.a);
}
