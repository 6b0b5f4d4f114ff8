// Turns the colours around the circle by _Hue degrees, and can be added to what is behind.
#pragma blend _Blend
uniform int _Blend = 0;
uniform float _Hue = 0.0;
uniform vec4 _Tint = vec4(1.0);

vec4 Paint(vec4 color) {
    // Around the axis on which all grays lie.
    vec3 axis = vec3(0.57735);
    float angle = radians(_Hue);
    vec3 turned = color.rgb * cos(angle) + cross(axis, color.rgb) * sin(angle) +
                  axis * dot(axis, color.rgb) * (1.0 - cos(angle));
    return vec4(clamp(turned, 0.0, 1.0), color.a) * _Tint;
}
