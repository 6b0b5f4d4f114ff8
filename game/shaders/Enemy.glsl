// An enemy that stands: its hue turned, lit up while it is chosen, and tinted by the battle.
uniform float _HueShift = 0.0;   // degrees
uniform float _Highlight = 0.0;  // from 0 to 1
uniform vec4 _Tint = vec4(0.0);  // covers what shines in the picture, as far as it isn't clear
uniform float _MostTint = 1.0;  // less for those who fill the screen

vec4 Paint(vec4 color) {
    vec3 gray = vec3(0.57735);
    float angle = radians(_HueShift);
    vec3 turned = color.rgb * cos(angle) + cross(gray, color.rgb) * sin(angle) +
                  gray * dot(gray, color.rgb) * (1.0 - cos(angle));
    // Lines and the shadow on the ground stay dark, whatever lights it up.
    float brightness = max(max(turned.r, turned.g), turned.b);
    float shines = smoothstep(0.12, 0.5, brightness);
    vec3 tinted = mix(turned, _Tint.rgb, _Tint.a * _MostTint * shines);
    vec3 lit = min(tinted * (1.0 + 1.4 * _Highlight), 1.0);
    float cover = _Highlight * max(0.7 * smoothstep(0.1, 0.7, brightness), pow(_Highlight, 4.0));
    return vec4(mix(lit, vec3(1.0, 0.94, 0.78), cover), color.a);
}
