#pragma once

#include <memory>
#include <string>

#include "engine/text/Glyph.h"

struct FT_FaceRec_;
struct FT_LibraryRec_;

namespace engine {

// A font file of this machine, whose letters are drawn as whole pixels.
class FontFile {
public:
    // Finds the font by its family's name. When it isn't there, `problem` says so, and the file is
    // another family's or null.
    static std::unique_ptr<FontFile> Open(const std::string& family, int pixelSize,
                                          std::string& problem);
    ~FontFile();

    bool Has(char32_t character) const;
    Glyph Draw(char32_t character) const;

    int Ascent() const { return m_ascent; }  // in pixels, like all here
    int Descent() const { return m_descent; }

private:
    FontFile() = default;
    void ReadHeights();

    FT_LibraryRec_* m_library = nullptr;
    FT_FaceRec_* m_face = nullptr;
    int m_pixelSize = 0, m_ascent = 0, m_descent = 0;
};

}  // namespace engine
