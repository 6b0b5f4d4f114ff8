// A battle in a dream: the map folds itself round its middle and breathes.
uniform float _Angle = 60.0;  // how far it is folded; from 0, the map as it was, to 60
uniform float _BlurAmount = 0.0;
uniform vec4 _ColorTint = vec4(1.0);
uniform float _CurTime = 0.0;
uniform float _NoiseStrength = 0.0;  // how far it breathes,
uniform float _NoiseSpeed = 0.0;     // how often,
uniform float _NoiseSampling = 3.0;  // and in how many rings

const vec2 size = vec2(544.0, 416.0);
const float turn = 6.2831853;

vec4 Paint(vec4 color) {
    vec2 spot = (floor(quad * size / 2.0) * 2.0 + 1.0 - size * vec2(0.5, 0.62)) / size.y;
    float far = length(spot), angle = atan(spot.y, spot.x);
    float folded = abs(mod(angle + _CurTime * turn * 0.1, turn / 6.0) - turn / 12.0);
    float fold = _Angle / 60.0;
    far *= 1.0 + 0.7 * fold;
    far += _NoiseStrength * fold * sin(far * _NoiseSampling * turn - _CurTime * turn * _NoiseSpeed);
    // It slides there in a straight line: halfway between two angles there would be a seam where they start anew.
    folded -= turn * 0.3;
    vec2 way = mix(vec2(cos(angle), sin(angle)), vec2(cos(folded), sin(folded)), fold);
    vec2 from = way * far * vec2(size.y / size.x, 1.0) + vec2(0.5, 0.62);
    vec3 there = vec3(0.0);
    for (int i = 0; i < 5; ++i) {
        vec2 aside = vec2(0.5) + (from - 0.5) * (1.0 - _BlurAmount * float(i) * 0.08);
        there += Picture(1.0 - abs(1.0 - mod(aside, 2.0))).rgb;
    }
    float edge = mix(1.0, 1.0 - smoothstep(0.35, 0.85, length(spot)) * 0.75, fold);
    vec3 dream = pow(there / 5.0, vec3(0.8)) * _ColorTint.rgb * edge * 1.25;
    return vec4(mix(vec3(0.043, 0.047, 0.094), dream, mix(0.2, 1.0, fold)), 1.0);  // out of the wax over the map
}
