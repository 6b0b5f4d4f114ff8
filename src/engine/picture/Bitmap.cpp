/*
 * Reads and writes PNG files through libpng's simplified interface, and converts single pixels
 * between bytes and Color. Both readers go through Png::Open, which checks the size claimed in the
 * header before any memory is taken for the pixels. ReadPng and WritePng both use a negative row
 * length, so a picture keeps its way up when it is written and read again.
 */
#include "engine/picture/Bitmap.h"

#include <png.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

namespace engine {
namespace {

// A damaged file may claim any size, but no picture is packed more tightly than this.
constexpr int largestSide = 8192;
// That is 8256 pixels to a byte: a file of 100 bytes may claim 900 x 900 pixels, but not 1000 x
// 1000.
constexpr uint64_t mostPixelsPerByte = 8 * 1032;

// libpng's description of a picture, freed at the end.
struct Png : png_image {
    // libpng wants the version set and the rest zero before its first call.
    Png() : png_image{} { version = PNG_IMAGE_VERSION; }
    ~Png() { png_image_free(this); }

    bool Open(const std::string& path, std::string& problem) {
        if (png_image_begin_read_from_file(this, path.c_str())) {
            std::error_code error;
            // On failure file_size gives the largest number, which makes the product meaningless;
            // so `error` is asked before the product is used.
            const uint64_t mostPixels = std::filesystem::file_size(path, error) * mostPixelsPerByte;
            if (std::max(width, height) > largestSide)
                problem = "the picture is too large";
            else if (error || uint64_t(width) * height > mostPixels)
                problem = "the file is too short for its picture";
            else
                return true;
        } else {
            problem = message;
        }
        return false;
    }
};

}  // namespace

Color Bitmap::ColorAt(int x, int y) const {
    const uint8_t* pixel = At(x, y);
    return Color{float(pixel[0]), float(pixel[1]), float(pixel[2]), float(pixel[3])} * (1 / 255.0f);
}

void Bitmap::SetColor(int x, int y, Color color) {
    // Clamped first, since a value outside 0 to 255 would wrap around in a byte. It rounds to the
    // nearest: 0.5 gives 127.5, then 128.
    auto byte = [](float part) { return uint8_t(std::lround(std::clamp(part, 0.0f, 1.0f) * 255)); };
    uint8_t* pixel = At(x, y);
    pixel[0] = byte(color.r), pixel[1] = byte(color.g);
    pixel[2] = byte(color.b), pixel[3] = byte(color.a);
}

bool ReadPngSize(const std::string& path, int& width, int& height, std::string& problem) {
    Png png;
    if (!png.Open(path, problem)) return false;
    width = int(png.width);
    height = int(png.height);
    return true;
}

bool ReadPng(const std::string& path, Bitmap& picture, std::string& problem) {
    Png png;
    if (!png.Open(path, problem)) return false;
    png.format = PNG_FORMAT_RGBA;
    // Read into a bitmap of its own, so that the caller's stays as it was on failure.
    Bitmap read(int(png.width), int(png.height));
    // A negative row length gives the lowest row first.
    if (!png_image_finish_read(&png, nullptr, read.bytes.data(), -read.width * 4, nullptr)) {
        problem = png.message;
        return false;
    }
    picture = std::move(read);
    return true;
}

bool WritePng(const std::string& path, const Bitmap& picture, std::string& problem) {
    Png png;
    png.width = png_uint_32(picture.width);
    png.height = png_uint_32(picture.height);
    png.format = PNG_FORMAT_RGBA;
    if (png_image_write_to_file(&png, path.c_str(), 0, picture.bytes.data(), -picture.width * 4,
                                nullptr))
        return true;
    problem = png.message;
    return false;
}

}  // namespace engine
