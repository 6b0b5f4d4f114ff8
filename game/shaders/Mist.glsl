// Mist that drifts over the ground and never looks the same: its picture's alpha, twice, going two ways.
uniform float _Thickness = 0.4;   // of the densest spots, from 0 to 1
uniform float _Cover = 0.5;       // how much of the ground it hides, from 0 to 1
uniform float _Speed = 0.4;       // cells a second

float Layer(vec2 pixel, vec2 drift) { return Picture((pixel + floor(drift * _Time * _Speed * 32.0)) / 256.0).a; }

vec4 Paint(vec4 color) {
    vec2 pixel = floor(world * 32.0);
    float both = Layer(pixel, vec2(1.0, 0.1)) + Layer(pixel + 77.0, vec2(-0.6, 0.2));
    float much = clamp((both - 1.4 + _Cover * 0.8) * 2.5, 0.0, 1.0);
    // In a few steps, as all that is drawn here, with a pattern between them.
    float grain = mod(pixel.x + pixel.y, 2.0) * 0.5 + mod(pixel.x, 2.0) * 0.25;
    return vec4(color.rgb, _Thickness * floor(much * 5.0 + grain) / 5.0);
}
