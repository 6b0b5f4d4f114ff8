/*
 * Lets Fontconfig choose a font file and turns FreeType's outlines into pixels that are either set
 * or not. Open finds the file, sets the pixel size and then reads the heights, which need both the
 * face and that size. Draw loads a character into the face's single glyph slot, where ToPixels
 * moves the outline onto the pixel grid and renders it. The outline is changed in place, so each
 * drawing loads it afresh.
 */
#include "engine/text/FontFile.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>

#include <cmath>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_TRUETYPE_TABLES_H

namespace engine {
namespace {

struct FoundFont {
    std::string path;
    int index = 0;  // in the file
    bool isOfFamily = false;
};

std::string Text(const FcChar8* text) { return reinterpret_cast<const char*>(text); }

struct Fontconfig {
    Fontconfig() { FcInit(); }
    ~Fontconfig() { FcFini(); }
};

// The font nearest to what is asked for.
FoundFont FindFont(const std::string& family) {
    static Fontconfig fontconfig;
    FcPattern* wanted = FcPatternCreate();
    FcPatternAddString(wanted, FC_FAMILY, reinterpret_cast<const FcChar8*>(family.c_str()));
    // Both substitutions must come before the match: they apply the configuration's rules and fill
    // in what the pattern leaves open.
    FcConfigSubstitute(nullptr, wanted, FcMatchPattern);
    FcDefaultSubstitute(wanted);
    FcResult result;
    FcPattern* match = FcFontMatch(nullptr, wanted, &result);
    FoundFont found;
    FcChar8* text;
    if (match && FcPatternGetString(match, FC_FILE, 0, &text) == FcResultMatch) {
        // Copied, since the string belongs to `match`, which is destroyed below.
        found.path = Text(text);
        FcPatternGetInteger(match, FC_INDEX, 0, &found.index);
        // The match is only the nearest font, so its names must be compared with the wanted one. A
        // font may have several family names, and one equal to it is enough.
        for (int i = 0; FcPatternGetString(match, FC_FAMILY, i, &text) == FcResultMatch; ++i)
            found.isOfFamily |= Text(text) == family;
    }
    if (match) FcPatternDestroy(match);
    FcPatternDestroy(wanted);
    return found;
}

// Where a row of pixels begins on the grid, and how many they are, when their squares reach from
// `begin` to `end`. In some fonts the squares overlap a little, and whole letters stand half a
// pixel beside the grid; those go right and up.
struct Span {
    int first, count;
    double shift;  // moves the outline onto the grid
};

// What the squares overlap is shared between both ends: -0.1 to 5.1 gives 5 pixels from 0 on,
// without a shift. From 0.5 to 5.5 the ideal start is 0.5, which becomes 1 with a shift of 0.5.
// Adding 0.75 rounds up from a quarter of a pixel on.
Span ToGrid(double begin, double end) {
    int count = static_cast<int>(std::lround(end - begin));
    double ideal = (begin + end - count) / 2;
    int first = static_cast<int>(std::floor(ideal + 0.75));
    return {first, count, first - ideal};
}

// A pixel has ink if its centre has.
PixelShape ToPixels(FT_Outline& outline, FT_Library library) {
    FT_BBox box;
    FT_Outline_Get_CBox(&outline, &box);
    Span x = ToGrid(box.xMin / 64.0, box.xMax / 64.0);
    Span y = ToGrid(box.yMin / 64.0, box.yMax / 64.0);
    // A space has no outline; its shape stays empty, and its glyph still has an advance.
    if (x.count <= 0 || y.count <= 0) return {};
    // Besides the shift onto the grid, this brings the lower left pixel to 0, 0, where the bitmap
    // begins. Outlines count in 64ths of a pixel.
    FT_Outline_Translate(&outline, std::lround((x.shift - x.first) * 64),
                         std::lround((y.shift - y.first) * 64));
    // Dropout control would add pixels where strokes are thin, although no centre lies in them.
    outline.flags |= FT_OUTLINE_IGNORE_DROPOUTS;

    FT_Bitmap bitmap{};
    bitmap.width = x.count, bitmap.rows = y.count;
    // Rounded up to whole bytes: 9 columns take 2.
    bitmap.pitch = (x.count + 7) / 8;  // above 0: the highest row first
    bitmap.pixel_mode = FT_PIXEL_MODE_MONO;
    std::vector<unsigned char> bits(static_cast<size_t>(bitmap.pitch) * y.count);
    bitmap.buffer = bits.data();
    FT_Outline_Get_Bitmap(library, &outline, &bitmap);

    PixelShape shape(x.first, y.first, x.count, y.count);
    // The shape has its lowest row first, so the rows are turned over. The leftmost pixel of a
    // byte is its highest bit: column 10 is bit 5 of byte 1.
    for (int row = 0; row < y.count; ++row)
        for (int column = 0; column < x.count; ++column)
            shape.At(column, y.count - 1 - row) =
                bits[row * bitmap.pitch + column / 8] >> (7 - column % 8) & 1;
    return shape;
}

}  // namespace

std::unique_ptr<FontFile> FontFile::Open(const std::string& family, int pixelSize,
                                         std::string& problem) {
    FoundFont found = FindFont(family);
    if (!found.isOfFamily && !family.empty())
        problem = "there is no font \"" + family + "\" on this machine" +
                  (found.path.empty() ? "" : "; " + found.path + " stands in for it");
    std::unique_ptr<FontFile> file(new FontFile);
    // FreeType returns 0 for success, so the chain stops at the first failure, and the destructor
    // releases what was opened before it.
    if (FT_Init_FreeType(&file->m_library) ||
        FT_New_Face(file->m_library, found.path.c_str(), found.index, &file->m_face) ||
        FT_Set_Pixel_Sizes(file->m_face, 0, pixelSize)) {
        // Keeps the message that the family is missing, which tells more.
        if (problem.empty()) problem = found.path + " can't be read";
        return nullptr;
    }
    file->m_pixelSize = pixelSize;
    file->ReadHeights();
    return file;
}

FontFile::~FontFile() {
    if (m_library) FT_Done_FreeType(m_library);  // with its face
}

void FontFile::ReadHeights() {
    // Fonts without an OS/2 table fall back to the face's own heights. Both are in font units:
    // with 1000 to the em and 16 pixels, an ascender of 880 is 14.08, so 14. Descenders are
    // negative below the base line, hence the changed sign.
    auto* table = static_cast<TT_OS2*>(FT_Get_Sfnt_Table(m_face, FT_SFNT_OS2));
    int ascender = table ? table->sTypoAscender : m_face->ascender;
    int descender = table ? table->sTypoDescender : m_face->descender;
    float pixel = static_cast<float>(m_pixelSize) / m_face->units_per_EM;
    m_ascent = static_cast<int>(std::lround(ascender * pixel));
    m_descent = static_cast<int>(std::lround(-descender * pixel));
}

bool FontFile::Has(char32_t character) const { return FT_Get_Char_Index(m_face, character); }

Glyph FontFile::Draw(char32_t character) const {
    // Hinting would bend the outline away from the design's grid, and an embedded bitmap would
    // leave no outline to render.
    if (FT_Load_Char(m_face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {0, {}};
    long advance = std::lround(m_face->glyph->linearHoriAdvance / 65536.0);
    return {static_cast<int>(advance), ToPixels(m_face->glyph->outline, m_library)};
}

}  // namespace engine
