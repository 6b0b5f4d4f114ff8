// An enemy that stands: its hue turned, lit up while it is chosen, and tinted by the battle.
uniform float _HueShift = 0.0;   // degrees
uniform float _Highlight = 0.0;  // from 0 to 1
uniform vec4 _Tint = vec4(0.0);  // covers the picture as far as it isn't clear

vec4 Paint(vec4 color) {
    vec3 gray = vec3(0.57735);
    float angle = radians(_HueShift);
    vec3 turned = color.rgb * cos(angle) + cross(gray, color.rgb) * sin(angle) +
                  gray * dot(gray, color.rgb) * (1.0 - cos(angle));
    vec3 lit = turned + (vec3(1.0, 0.94, 0.78) - turned) * _Highlight;
    return vec4(mix(lit, _Tint.rgb, _Tint.a), color.a);
}
