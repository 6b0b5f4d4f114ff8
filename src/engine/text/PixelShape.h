#pragma once

#include <vector>

namespace engine {

// The shape of a letter in whole pixels. Its place is seen from the letter's origin, which lies on
// the line that the letter stands on.
struct PixelShape {
    int left = 0, bottom = 0;
    int width = 0, height = 0;
    std::vector<char> pixels;  // the lowest row first; 1 where there is ink

    PixelShape() = default;
    PixelShape(int left, int bottom, int width, int height)
        : left(left), bottom(bottom), width(width), height(height), pixels(width * height) {}

    char& At(int x, int y) { return pixels[y * width + x]; }
    bool Has(int x, int y) const {  // false outside
        return x >= 0 && y >= 0 && x < width && y < height && pixels[y * width + x];
    }
};

// Strokes are a pixel wider, unless that would fill the gap to the next one.
PixelShape Bold(const PixelShape& shape);
// The pixels around the shape, without its own.
PixelShape Outline(const PixelShape& shape);
// A hollow one.
PixelShape Box(int left, int bottom, int width, int height);

}  // namespace engine
