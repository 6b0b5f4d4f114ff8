// An enemy that stands: its hue turned, lit up while it is chosen, and tinted by the battle.
uniform float _HueShift = 0.0;   // degrees
uniform float _Highlight = 0.0;  // from 0 to 1
uniform vec4 _Tint = vec4(0.0);  // covers the picture as far as it isn't clear

vec4 Paint(vec4 color) {
    vec3 gray = vec3(0.57735);
    float angle = radians(_HueShift);
    vec3 turned = color.rgb * cos(angle) + cross(gray, color.rgb) * sin(angle) +
                  gray * dot(gray, color.rgb) * (1.0 - cos(angle));
    vec3 tinted = mix(turned, _Tint.rgb, _Tint.a);
    // It lights up and keeps its shape and colour; only a full light covers all of it.
    vec3 lit = min(tinted * (1.0 + 1.4 * _Highlight), 1.0);
    float brightness = max(max(tinted.r, tinted.g), tinted.b);
    float cover = _Highlight * max(0.7 * smoothstep(0.1, 0.7, brightness), pow(_Highlight, 4.0));
    return vec4(mix(lit, vec3(1.0, 0.94, 0.78), cover), color.a);
}
