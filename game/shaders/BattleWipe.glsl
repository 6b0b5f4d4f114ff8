// Dark wax runs down over the map.
uniform float _Min = 0.0;      // how far it has come, from 0 to 1
uniform float _Step = 0.182;   // how late the last drop is
uniform float _Opacity = 1.0;

float Noise(float place) { return fract(sin(place * 91.3458) * 47453.5453); }

vec4 Paint(vec4 color) {
    vec2 pixel = floor(quad * vec2(544.0, 416.0) / 2.0);
    float drop = floor(pixel.x / 9.0), across = mod(pixel.x, 9.0) / 4.0 - 1.0;  // each as wide as 18 pixels
    float late = Noise(drop) * _Step * 2.0 + 0.05 * abs(Noise(drop + 40.0) - 0.5);
    float end = _Min * (1.0 + _Step * 2.0 + 0.08) - late - across * across * 0.024;
    float inside = end - (1.0 - pixel.y / 208.0);
    vec3 ink = vec3(0.043, 0.047, 0.094), rim = vec3(0.58, 0.176, 0.208), shine = vec3(0.87, 0.486, 0.173);
    bool isShine = across > -0.8 && across < -0.2 && inside < 0.032;
    vec3 wax = inside > 0.016 ? ink : isShine ? shine : rim;
    return vec4(wax, inside > 0.0 ? _Opacity : 0.0);
}
