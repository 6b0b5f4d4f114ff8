/*
 * Draws laid-out letters as textured quads. The text's placement becomes a room, an origin with
 * two steps, through which corners reach the painter. The lines are gone through once for the
 * outlines and once for the letters themselves, and what is drawn is a glyph's picture or a
 * sprite.
 */
#include "engine/text/DrawText.h"

#include "engine/picture/Painter.h"
#include "engine/picture/Sprite.h"

namespace engine {
namespace {

// Turns places in the text's room into the painter's.
struct Room {
    // The corner and the points one step right and above go through the placement; the differences
    // keep its turning and scaling without its offset.
    Room(const Placement& place, Vector2 corner)
        : origin(place.ToOuter(Vector3(corner))),
          right(Vector2(place.ToOuter(Vector3(corner + Vector2{1, 0}))) - origin),
          up(Vector2(place.ToOuter(Vector3(corner + Vector2{0, 1}))) - origin) {}

    Vector2 ToPainter(Vector2 place) const { return origin + right * place.x + up * place.y; }

    Vector2 origin, right, up;
};

Color ColorOf(const Letter& letter, const TextColors& colors) {
    Color color = colors.text;
    // A letter's own colour replaces the text's but fades with it: alpha 0.5 in a text of 0.5
    // gives 0.25.
    if (letter.color) color = letter.color->WithAlpha(letter.color->a * color.a);
    return color * colors.face;
}

void DrawPicture(Painter& painter, const Room& room, const Texture& texture, const Rect& part,
                 const Rect& area, Color color) {
    const std::array<Vector2, 4> places{
        room.ToPainter({area.x, area.y}), room.ToPainter({area.Right(), area.y}),
        room.ToPainter({area.Right(), area.Top()}), room.ToPainter({area.x, area.Top()})};
    painter.Draw(texture, Quad(places, part, color));
}

void DrawGlyph(Painter& painter, const Room& room, const Letter& letter, bool isOutline,
               Color color) {
    if (letter.glyph->shape.width == 0) return;
    const Glyph::Picture& picture = letter.glyph->GetPicture(letter.isBold, isOutline);
    Vector2 corner = Vector2{float(picture.left), float(picture.bottom)} * letter.Scale();
    Vector2 size = picture.texture->Size() * letter.Scale();
    corner += letter.position;
    DrawPicture(painter, room, *picture.texture, {0, 0, 1, 1}, {corner.x, corner.y, size.x, size.y},
                color);
}

void DrawSprite(Painter& painter, const Room& room, const Letter& letter, Color color) {
    // A sprite that isn't tinted keeps its own colours and takes over the fading alone.
    if (!letter.isTinted) color = Color::White().WithAlpha(color.a);
    DrawPicture(painter, room, *letter.sprite->texture, letter.sprite->TexturePart(), letter.Ink(),
                color);
}

void DrawLine(Painter& painter, Room room, std::span<const Letter> letters,
              const TextColors& colors, bool isOutline) {
    if (letters.empty()) return;
    // Letters that begin between two pixels would be blurred.
    Vector2 begin = room.ToPainter(letters.front().position);
    // The room is a copy, so the shift moves this whole line alike and leaves the other lines
    // where they are.
    room.origin += painter.NearestPixel(begin) - begin;
    for (const Letter& letter : letters) {
        if (letter.isHidden) continue;
        Color color = ColorOf(letter, colors);
        if (letter.sprite && !isOutline) DrawSprite(painter, room, letter, color);
        // The letter's colour lends just its alpha, so that an outline fades with its letter.
        if (isOutline) color = colors.outline.WithAlpha(colors.outline.a * color.a);
        if (letter.glyph) DrawGlyph(painter, room, letter, isOutline, color);
    }
}

}  // namespace

void DrawText(Painter& painter, const TextLayout& layout, const Placement& place, Vector2 corner,
              const TextColors& colors) {
    Room room(place, corner);
    std::span<const Letter> letters = layout.Letters();
    // The outlines of the whole text come first, so that none of them covers a neighbouring
    // letter.
    for (bool isOutline : {true, false}) {
        if (isOutline && colors.outline.a == 0) continue;
        for (const TextLine& line : layout.Lines())
            DrawLine(painter, room, letters.subspan(line.begin, line.end - line.begin), colors,
                     isOutline);
    }
}

}  // namespace engine
