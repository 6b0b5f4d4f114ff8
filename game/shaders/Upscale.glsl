// The game's picture on a screen of any size. Its pixels stay sharp and even: where two of them share one of the
// screen's, they mix by what each covers.
#pragma blend replace

vec4 Paint(vec4 color) {
    vec2 size = vec2(textureSize(_MainTex, 0)), pixel = at * size, border = floor(pixel + 0.5);
    // A trace sharper than that, so that pixels which fill whole ones of the screen's don't mix at all.
    vec2 covered = max(fwidth(pixel), 1e-5) * 0.98;
    return Picture((border + clamp((pixel - border) / covered, -0.5, 0.5)) / size);
}
