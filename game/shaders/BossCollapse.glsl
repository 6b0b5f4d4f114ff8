// A boss that goes out: it turns white, cracks into bands and sinks into the ground.
uniform float _Fade = 0.5;         // from 0.5 to 1
uniform float _FadeOpacity = 0.5;  // from 0.5 to 0
uniform float _Position = 0.0;     // how much of it is below the ground, from 0 to -1
uniform vec4 _Tint = vec4(0.0);

float Noise(float line) { return fract(sin(line * 78.233) * 43758.5453); }

vec4 Paint(vec4 color) {
    // How far the texture goes on while the picture goes from one side to the other.
    vec2 size = vec2(dFdx(at.x) / dFdx(quad.x), dFdy(at.y) / dFdy(quad.y));
    float band = Noise(floor((quad.y - _Position) * 24.0));
    vec2 from = quad + vec2((band - 0.5) * 0.3 * -_Position, -_Position);
    vec4 there = Picture(at + (from - quad) * size) * tint;
    bool isOutside = from.x < 0.0 || from.x > 1.0 || from.y > 1.0;
    vec3 white = mix(there.rgb, vec3(0.98, 0.93, 0.80), (_Fade - 0.5) * 1.6);
    return vec4(white, isOutside ? 0.0 : there.a * min(_FadeOpacity * 4.0, 1.0));
}
