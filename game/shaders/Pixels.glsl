// Keeps pixel art even at any size: each pixel is as large as the next, with a clean edge.

vec4 Weighted(vec2 pixel, vec2 size) {
    vec4 color = Picture(clamp(pixel, vec2(0.5), size - 0.5) / size);
    return vec4(color.rgb * color.a, color.a);
}

vec4 Paint(vec4 color) {
    vec2 size = vec2(textureSize(_MainTex, 0));
    vec2 pixel = at * size, corner = floor(pixel + 0.5);
    vec2 share = clamp((pixel - corner) / max(fwidth(pixel), 1e-5) + 0.5, 0.0, 1.0);
    vec2 low = corner - 0.5, high = corner + 0.5;
    vec4 below = mix(Weighted(low, size), Weighted(vec2(high.x, low.y), size), share.x);
    vec4 above = mix(Weighted(vec2(low.x, high.y), size), Weighted(high, size), share.x);
    vec4 sum = mix(below, above, share.y);
    return vec4(sum.rgb / max(sum.a, 1e-5), sum.a) * tint;
}
