// An old photograph of what is behind it: gray, with some colour added.
uniform vec4 _Tint = vec4(0.1, 0.04, -0.04, 0.9);  // what is added, and how gray it gets

vec4 Paint(vec4 color) {
    vec3 behind = Behind().rgb;
    vec3 gray = vec3(dot(behind, vec3(0.3, 0.59, 0.11)));
    vec2 edge = min(quad, 1.0 - quad);
    if (min(edge.x, edge.y) < 0.04) return vec4(0.98, 0.96, 0.9, 1);
    return vec4(mix(behind, gray, _Tint.a) * 1.3 + _Tint.rgb, 1);
}
