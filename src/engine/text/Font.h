#pragma once

#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/kernel/Asset.h"
#include "engine/text/Glyph.h"

struct USet;  // ICU's set of characters

namespace engine {

class FontFile;

// A pixel font. Each letter is drawn once, at the size it was designed for, and stretched from
// there: at whole multiples of that size its pixels stay square.
class Font : public Asset {
    ENGINE_CLASS(Font, Asset)

public:
    Font();
    ~Font() override;

    // For whoever names no font: fonts/Default.json, or any font of the machine.
    static const Font& Default();

    std::string family;   // its name among the machine's fonts; empty: any
    int designSize = 16;  // in pixels
    // Characters that it leaves to the fallbacks although it has them: "[[:Greek:][:Cyrillic:]]" or
    // "[!?]", a set as ICU writes it.
    std::string without;
    // Have what this font lacks, the first before the others. The order may change in the game.
    std::vector<Ref<Font>> fallbacks;

    // The character's glyph; null if this font itself lacks it.
    const Glyph* Find(char32_t character) const;
    // Finds "…" with its dots at the foot of the line. Fonts for Japanese raise them, which no
    // other reader expects.
    static constexpr char32_t lowEllipsis = 0x110000;
    // A hollow box, for characters that no font has.
    const Glyph& Missing() const { return m_missing; }

    // How far letters reach above and below the line they stand on, and how high capitals are, in
    // pixels of the design.
    int Ascent() const;
    int Descent() const;
    int CapitalHeight() const;

private:
    const FontFile* File() const;
    void ReadWithout() const;
    bool Has(char32_t character) const;

    mutable bool m_opened = false;
    mutable std::unique_ptr<FontFile> m_file;
    mutable USet* m_without = nullptr;
    mutable std::unordered_map<char32_t, std::unique_ptr<Glyph>>
        m_glyphs;  // null for what it lacks
    Glyph m_missing;
};

}  // namespace engine
