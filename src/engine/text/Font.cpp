/*
 * Looks up the glyphs of one font and keeps each result, also that a character is lacking. Find
 * asks Has, Has asks File, and the first call of File opens the font file and reads the set in
 * `without`, so nothing is opened until a letter or a height is wanted. Without a file, no
 * character is found and the heights come from the design size alone.
 */
#include "engine/text/Font.h"

#include <unicode/uset.h>

#include "engine/data/Fields.h"
#include "engine/data/Text.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/PerGame.h"
#include "engine/text/FontFile.h"

namespace engine {

ENGINE_FIELDS(Font, family, designSize, without, fallbacks)

Font::Font() : m_missing{8, Box(1, 0, 6, 10)} {}
Font::~Font() { uset_close(m_without); }

const Font& Font::Default() {
    static PerGame<Ref<Font>> font;
    if (!*font) *font = Load<Font>("fonts/Default.json");
    // A Font with its default fields has an empty family, which any font of the machine satisfies.
    if (!*font) *font = new Font;
    return **font;
}

const FontFile* Font::File() const {
    // A failure is remembered too, so a font that can't be opened is searched for and reported
    // once, not for each letter.
    if (m_opened) return m_file.get();
    m_opened = true;
    std::string problem;
    m_file = FontFile::Open(family, designSize, problem);
    if (!problem.empty()) LogError(Address() + ": " + problem);
    if (!without.empty()) ReadWithout();
    return m_file.get();
}

void Font::ReadWithout() const {
    std::u16string pattern = ToUnits(without);
    UErrorCode error = U_ZERO_ERROR;
    m_without = uset_openPattern(pattern.data(), static_cast<int32_t>(pattern.size()), &error);
    if (U_FAILURE(error)) LogError(Address() + ": \"" + without + "\" is no set of characters");
}

const Glyph* Font::Find(char32_t character) const {
    auto [known, isNew] = m_glyphs.try_emplace(character);
    std::unique_ptr<Glyph>& glyph = known->second;  // stays while others are found
    if (isNew) {
        char32_t drawn = character == lowEllipsis ? U'\u2026' : character;
        if (Has(drawn)) glyph = std::make_unique<Glyph>(m_file->Draw(drawn));
        // The low ellipsis has an entry of its own in m_glyphs, so moving it down leaves the plain
        // one at its height.
        if (character == lowEllipsis && glyph) glyph->shape.bottom = 0;
        // Fonts for Japanese let it stand on its cedilla, as high as a capital.
        if (const Glyph* plain = character == U'ç' && glyph ? Find(U'c') : nullptr)
            glyph->shape.bottom = plain->shape.bottom + plain->shape.height - glyph->shape.height;
    }
    return glyph.get();
}

bool Font::Has(char32_t character) const {
    if (!File() || !m_file->Has(character)) return false;
    return !m_without || !uset_contains(m_without, static_cast<UChar32>(character));
}

// Without a file the design size is split 7 to 1: 16 gives 14 above the base line and 2 below.
int Font::Ascent() const { return File() ? m_file->Ascent() : designSize * 7 / 8; }
int Font::Descent() const { return File() ? m_file->Descent() : designSize / 8; }

int Font::CapitalHeight() const {
    const Glyph* capital = Find(U'H');
    return capital ? capital->shape.height : Ascent();
}

}  // namespace engine
