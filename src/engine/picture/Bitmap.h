#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/math/Color.h"

namespace engine {

// A picture in memory: a byte each of red, green, blue and alpha to a pixel, the lowest row first.
struct Bitmap {
    Bitmap() = default;
    Bitmap(int width, int height)
        : width(width), height(height), bytes(static_cast<size_t>(width) * height * 4) {}

    int width = 0, height = 0;
    std::vector<uint8_t> bytes;

    uint8_t* At(int x, int y) { return &bytes[(static_cast<size_t>(y) * width + x) * 4]; }
    const uint8_t* At(int x, int y) const { return const_cast<Bitmap*>(this)->At(x, y); }
    Color ColorAt(int x, int y) const;
    void SetColor(int x, int y, Color color);
};

// PNG files. When they return false, `problem` says why.
bool ReadPng(const std::string& path, Bitmap& picture, std::string& problem);
bool ReadPngSize(const std::string& path, int& width, int& height, std::string& problem);
bool WritePng(const std::string& path, const Bitmap& picture, std::string& problem);

}  // namespace engine
