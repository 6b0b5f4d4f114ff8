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
    int Line() const;                             // where the row that was read begins
    bool IsCutOff() const { return m_isCutOff; }  // the table ends within quotes
    // What stands in the row behind a closing quote, or before one that nothing opened. Empty when
    // all is well.
    std::string_view Misquoted() const { return m_misquoted; }

private:
    char Next() const { return m_at < m_text.size() ? m_text[m_at] : '\0'; }
    void SkipEmptyLines();
    bool SkipLineBreak();
    // Moves on to the next of these characters, or to the end, and gives what it passed.
    std::string_view SkipTo(std::string_view characters);
    // Moves on behind the next double quote and gives what stands before it.
    std::string_view SkipQuoted();
    std::string ReadField();

    std::string_view m_text;
    size_t m_at = 0;
    size_t m_row = 0;  // where it begins
    bool m_isCutOff = false;
    std::string_view m_misquoted;
};

}  // namespace Plotwright
