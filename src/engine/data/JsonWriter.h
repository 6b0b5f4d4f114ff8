#pragma once

#include <string>
#include <string_view>

namespace engine {

// Writes compact JSON: no blanks, no line breaks, numbers in their shortest exact form.
class JsonWriter {
public:
    void BeginObject() { Open('{'); }
    void EndObject() { Close('}'); }
    void BeginList() { Open('['); }
    void EndList() { Close(']'); }
    void Name(std::string_view name);

    // Broken UTF-8, which would make the whole text unreadable, is written as U+FFFD.
    void Text(std::string_view text);
    void Bool(bool value);
    void Null();
    void Integer(long long value);
    // What isn't a number, or is infinite, would make the text unreadable: it is written as 0.
    void Number(float value);
    void Number(double value);

    std::string TakeText() { return std::move(m_text); }

private:
    void Open(char bracket);
    void Close(char bracket);
    void Separate();
    void Quote(std::string_view text);
    void AppendSpecial(char32_t character);

    std::string m_text;
    bool m_first = true;  // nothing stands before the next value that a comma must follow
};

}  // namespace engine
