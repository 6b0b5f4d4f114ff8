#include "engine/data/JsonWriter.h"

#include <charconv>
#include <cmath>

namespace engine {
namespace {

template <class T>
void Append(std::string& text, T number) {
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

void JsonWriter::Number(float value) {
    Separate();
    Append(m_text, std::isfinite(value) ? value : 0.0f);
}

void JsonWriter::Number(double value) {
    Separate();
    Append(m_text, std::isfinite(value) ? value : 0.0);
}

void JsonWriter::Quote(std::string_view text) {
    static constexpr char hex[] = "0123456789abcdef";
    m_text += '"';
    size_t written = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        char c = text[i];
        if (static_cast<unsigned char>(c) >= 0x20 && c != '"' && c != '\\') continue;
        m_text.append(text, written, i - written);
        written = i + 1;
        m_text += '\\';
        switch (c) {
            case '"':
            case '\\':
                m_text += c;
                break;
            case '\n':
                m_text += 'n';
                break;
            case '\t':
                m_text += 't';
                break;
            case '\r':
                m_text += 'r';
                break;
            default:
                (m_text += "u00") += {hex[c >> 4], hex[c & 15]};
                break;
        }
    }
    m_text.append(text, written);
    m_text += '"';
}

}  // namespace engine
