// The place of a battle comes out of the dark in the light of a candle, over the map as it was. Its own lights never
// stand quite still.
uniform sampler2D _Map;
uniform float _Angle = 360.0;       // how far it is open, from 0 to 360
uniform float _BlurAmount = 0.0;    // of the map, in shares of its height
uniform float _IsMap = 0.0;         // 1: there is no picture of the place, and the map stands in for it
uniform vec4 _ColorTint = vec4(1.0);
uniform float _CurTime = 0.0;
uniform float _NoiseStrength = 0.0;  // how much its lights flicker,
uniform float _NoiseSpeed = 0.0;     // how often in a second,
uniform float _NoiseSampling = 12.0; // and how large a piece of it does at once, in pixels

const vec2 size = vec2(544.0, 416.0);
const vec3 ink = vec3(0.043, 0.047, 0.094);
const float seen = 0.2;  // of the map, through the wax that has run down over it

float Noise(vec2 spot) { return fract(sin(dot(spot, vec2(12.9898, 78.233))) * 43758.5453); }

vec3 Map(float blur) {
    vec3 sum = vec3(0.0);
    for (int i = 0; i < 9; ++i) {
        vec2 step = vec2(float(i % 3) - 1.0, float(i / 3) - 1.0) * blur;
        sum += texture(_Map, clamp(quad + step * vec2(size.y / size.x, 1.0), 0.002, 0.998)).rgb;
    }
    return sum / 9.0;
}

vec4 Paint(vec4 color) {
    vec2 pixel = floor(quad * size), far = (pixel - vec2(236.0, 202.0)) / vec2(440.0, 300.0);
    if (_IsMap > 0.0) color.rgb = Map(0.004) * (1.15 - 0.9 * smoothstep(0.1, 0.85, length(far)));
    float isFlame = step(0.72, color.r) * smoothstep(0.12, 0.4, color.r - color.b);
    float flicker = Noise(floor(pixel / _NoiseSampling) + floor(_CurTime * _NoiseSpeed) * 7.0);
    color.rgb *= _ColorTint.rgb * (1.0 - _NoiseStrength * isFlame * flicker);

    // Rings of light, the outermost ones darker and broken up.
    float dots = Noise(floor(pixel / 2.0)) * 0.05;
    float light = _Angle / 360.0 * 1.35 - length(far) + dots;
    if (light > 0.24 || _Angle >= 360.0) return color;
    if (light > 0.12) return vec4(color.rgb * 0.62, 1.0);
    if (light > 0.0) return vec4(color.rgb * 0.34 + vec3(0.02, 0.02, 0.05), 1.0);
    return vec4(mix(ink, Map(_BlurAmount * 0.1), seen), 1.0);
}
