// The air above a fire, which lets what is behind it tremble.
uniform float _Strength = 1.5;

vec4 Paint(vec4 color) {
    float inside = smoothstep(1.0, 0.3, length(quad * 2.0 - 1.0));
    float wave = sin(gl_FragCoord.y * 0.7 - _Time * 9.0) * _Strength;
    return vec4(Behind(gl_FragCoord.xy + vec2(wave * inside, 0)).rgb, 1);
}
