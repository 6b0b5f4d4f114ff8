/*
 * Builds JSON text by appending to m_text, with a single flag, m_first, deciding where commas go.
 * Each value or name first calls Separate, which puts a comma unless a bracket or colon has just
 * been written. The caller must balance Begin and End and give a Name before each value of an
 * object, since nothing here checks it.
 */
#include "engine/data/JsonWriter.h"

#include <charconv>
#include <cmath>

#include "engine/data/Text.h"

namespace engine {
namespace {

template <class T>
void Append(std::string& text, T number) {
    // Room enough for the longest results: 20 characters for a long long, 24 for a double.
    char digits[40];
    text.append(digits, std::to_chars(digits, digits + sizeof digits, number).ptr);
}

}  // namespace

void JsonWriter::Open(char bracket) {
    Separate();
    m_text += bracket;
    m_first = true;
}

void JsonWriter::Close(char bracket) {
    m_text += bracket;
    // What follows a closed list or object needs a comma, even if that one was empty.
    m_first = false;
}

void JsonWriter::Separate() {
    if (!m_first) m_text += ',';
    m_first = false;
}

void JsonWriter::Name(std::string_view name) {
    Separate();
    Quote(name);
    m_text += ':';
    // The value belongs right behind the colon, without a comma.
    m_first = true;
}

void JsonWriter::Text(std::string_view text) {
    Separate();
    Quote(text);
}

void JsonWriter::Bool(bool value) {
    Separate();
    m_text += value ? "true" : "false";
}

void JsonWriter::Null() {
    Separate();
    m_text += "null";
}

void JsonWriter::Integer(long long value) {
    Separate();
    Append(m_text, value);
}

// Kept apart from double so that 0.1f is written as 0.1, not 0.10000000149011612.
void JsonWriter::Number(float value) {
    Separate();
    Append(m_text, std::isfinite(value) ? value : 0.0f);
}

void JsonWriter::Number(double value) {
    Separate();
    Append(m_text, std::isfinite(value) ? value : 0.0);
}

void JsonWriter::Quote(std::string_view text) {
    m_text += '"';
    size_t written = 0;
    for (size_t i = 0; i < text.size();) {
        auto c = static_cast<unsigned char>(text[i]);
        if (c >= 0x20 && c < 0x80 && c != '"' && c != '\\') {
            ++i;
            continue;
        }
        // Plain characters are copied in runs. The run must be added before ReadCharacter moves
        // `i` past the special one.
        m_text.append(text, written, i - written);
        AppendSpecial(ReadCharacter(text, i));
        written = i;
    }
    m_text.append(text, written);
    m_text += '"';
}

void JsonWriter::AppendSpecial(char32_t character) {
    static constexpr char hex[] = "0123456789abcdef";
    switch (character) {
        case '"':
            m_text += "\\\"";
            break;
        case '\\':
            m_text += "\\\\";
            break;
        case '\n':
            m_text += "\\n";
            break;
        case '\t':
            m_text += "\\t";
            break;
        case '\r':
            m_text += "\\r";
            break;
        default:
            if (character < 0x20)
                (m_text += "\\u00") += {hex[character >> 4], hex[character & 15]};
            else
                AppendCharacter(m_text, character);
    }
}

}  // namespace engine
