// An enemy that goes out: it crumbles from the top, and what is about to go glows.
uniform float _FadeOpacity = 1.0;  // from 1, whole, to 0
uniform vec4 _Tint = vec4(0.0);

float Noise(vec2 spot) { return fract(sin(dot(spot, vec2(12.9898, 78.233))) * 43758.5453); }

vec4 Paint(vec4 color) {
    // One grain for each four of the picture's pixels.
    vec2 pixels = 1.0 / max(fwidth(quad) * 2.0, vec2(0.0001));
    float grain = Noise(floor(quad * pixels / 2.0));
    float left = _FadeOpacity * 1.6 - (quad.y * 0.6 + grain * 0.4 + 0.3) * 0.8;
    vec3 glow = mix(vec3(0.95, 0.67, 0.26), vec3(0.78, 0.27, 0.24), clamp(left * 6.0, 0.0, 1.0));
    vec3 burning = left < 0.16 ? glow : mix(color.rgb, _Tint.rgb, _Tint.a);
    return vec4(burning, left < 0.0 ? 0.0 : color.a);
}
