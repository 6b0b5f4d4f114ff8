#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Plotwright {

// Reads a table as spreadsheets write it: a row a line, its fields separated by commas. A field in
// double quotes may hold commas, line breaks and doubled double quotes. Empty lines are passed
// over, and so are lines that begin with "#", but not within quotes.
class CsvReader {
public:
    explicit CsvReader(std::string_view text) : m_text(text) {}
    // False at the end of the table.
    bool ReadRow(std::vector<std::string>& fields);

private:
    char Next() const { return m_at < m_text.size() ? m_text[m_at] : '\0'; }
    void SkipEmptyLines();
    bool SkipLineBreak();
    // Moves on to the next of these characters, or to the end, and gives what it passed.
    std::string_view SkipTo(std::string_view characters);
    std::string ReadField();

    std::string_view m_text;
    size_t m_at = 0;
};

}  // namespace Plotwright
