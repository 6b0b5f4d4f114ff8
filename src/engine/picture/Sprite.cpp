/*
 * Finds which rectangle of a texture a sprite shows, and turns places within the sprite into
 * places in the texture. ReadFile takes pivot, scale and border from the texture's settings, then
 * narrows the part down if the address carries a number.
 */
#include "engine/picture/Sprite.h"

#include <charconv>

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"

namespace engine {

ENGINE_FIELDS(Sprite, texture, part, pivot, pixelsPerUnit, border)

Sprite::Sprite(Texture* whole) : texture(whole), part{0, 0, whole->Size().x, whole->Size().y} {}

// Shares of the whole texture, not of the page it may lie on.
Rect Sprite::TexturePart() const {
    if (!texture) return {};
    Vector2 size = texture->Size();
    return {part.x / size.x, part.y / size.y, part.width / size.x, part.height / size.y};
}

// Places at 1 count as outside, since they would read the neighbouring part's first pixel.
float Sprite::AlphaAt(Vector2 place) const {
    if (!texture || place.x < 0 || place.y < 0 || place.x >= 1 || place.y >= 1) return 0;
    Vector2 pixel = part.Position() + place * part.Size();
    return texture->AlphaAt(int(pixel.x), int(pixel.y));
}

void Sprite::ReadFile(const std::string&) {
    auto [file, number] = SplitAddress(Address());
    texture = Load<Texture>(file);
    pivot = texture->pivot;
    pixelsPerUnit = texture->pixelsPerUnit;
    border = texture->border;
    part = {0, 0, texture->Size().x, texture->Size().y};
    if (number.empty()) return;

    int index = -1;
    // Text that is no number leaves -1, which the check below refuses.
    std::from_chars(number.data(), number.data() + number.size(), index);
    const int count = texture->columns * texture->rows;
    if (index < 0 || index >= count) {
        LogError(Address() + ": " +
                 (count == 1 ? "the picture isn't cut into parts"
                             : "the picture's parts go from 0 to " + std::to_string(count - 1)));
        return DestroyAtOnce(this);  // the whole sheet in its place would be squeezed
    }
    part.width /= float(texture->columns);
    part.height /= float(texture->rows);
    part.x = part.width * float(index % texture->columns);
    // Numbers count from the top but pixels from the bottom: in 4 columns and 2 rows of 32 pixels,
    // number 5 lies at (32, 0).
    part.y = part.height * float(texture->rows - 1 - index / texture->columns);
}

}  // namespace engine
