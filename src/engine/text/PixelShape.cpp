/*
 * Derives shapes from a letter's pixels and leaves the given shape as it is. Where a result grows
 * to the left or downwards, its left and bottom move along, so it still fits the same origin.
 */
#include "engine/text/PixelShape.h"

namespace engine {

PixelShape Bold(const PixelShape& shape) {
    PixelShape bold(shape.left, shape.bottom, shape.width + 1, shape.height);
    // A row of 1 0 1 becomes 1 0 1 1: the gap stays open, and only the last stroke grows.
    for (int y = 0; y < bold.height; ++y)
        for (int x = 0; x < bold.width; ++x)
            bold.At(x, y) = shape.Has(x, y) || (shape.Has(x - 1, y) && !shape.Has(x + 1, y));
    return bold;
}

PixelShape Outline(const PixelShape& shape) {
    PixelShape outline(shape.left - 1, shape.bottom - 1, shape.width + 2, shape.height + 2);
    // Diagonal neighbours count too, so corners are closed.
    auto touches = [&](int x, int y) {
        for (int nextY = y - 1; nextY <= y + 1; ++nextY)
            for (int nextX = x - 1; nextX <= x + 1; ++nextX)
                if (shape.Has(nextX, nextY)) return true;
        return false;
    };
    for (int y = 0; y < outline.height; ++y)
        for (int x = 0; x < outline.width; ++x)
            outline.At(x, y) = !shape.Has(x - 1, y - 1) && touches(x - 1, y - 1);
    return outline;
}

PixelShape Box(int left, int bottom, int width, int height) {
    PixelShape box(left, bottom, width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            box.At(x, y) = x == 0 || y == 0 || x == width - 1 || y == height - 1;
    return box;
}

}  // namespace engine
