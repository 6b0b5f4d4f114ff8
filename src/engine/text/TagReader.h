#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Letter.h"

namespace engine {

// Reads a text into letters and takes its tags out:
//     <color=#f80> <color=#ff8800> <color=#ff880080> </color>   may stay open
//     <size=24> </size>
//     <b> </b>
//     <sprite name="A"> <sprite name="A" tint=1>   tinted, it takes the text's colour
//     <sprite name="A" color=#f80>                 or one of its own
// What is no such tag stays in the text as written. Behind <color=#00000000> nothing is drawn, but
// all is laid out as if it were: a text can appear letter by letter without moving.
class TagReader {
public:
    void Read(std::string_view text, float size, std::vector<Letter>& letters);

    // How many bytes the tag has that the text begins with; 0 when it begins with none.
    static size_t TagLength(std::string_view text);

private:
    bool ReadTag(std::string_view tag, std::vector<Letter>& letters);
    bool OpenColor(std::string_view digits);
    bool OpenSize(std::string_view number);
    bool AddSprite(std::string_view tag, std::vector<Letter>& letters);
    Letter& Add(char32_t character, std::vector<Letter>& letters);

    // The tags that are open.
    std::vector<Color> m_colors;
    std::vector<float> m_sizes;  // the first one is the text's own
    int m_bold = 0;
    bool m_isHidden = false;
};

// The text for a label that shall show it as written, such as what a player typed.
std::string WithoutTags(std::string_view text);

}  // namespace engine
