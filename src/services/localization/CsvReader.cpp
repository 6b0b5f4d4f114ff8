/*
 * Splits CSV text into rows of unquoted fields in one forward pass. ReadRow drives the rest: it
 * passes over empty and comment lines, then takes fields as long as a comma follows. The methods
 * share the position m_at, and each leaves it on the first character that isn't consumed yet.
 */
#include "services/localization/CsvReader.h"

#include <algorithm>

namespace Plotwright {

bool CsvReader::ReadRow(std::vector<std::string>& fields) {
    fields.clear();
    SkipEmptyLines();
    if (m_at >= m_text.size()) return false;
    m_row = m_at;
    m_misquoted = {};
    fields.push_back(ReadField());
    while (Next() == ',') {
        ++m_at;
        fields.push_back(ReadField());
    }
    SkipLineBreak();
    return true;
}

int CsvReader::Line() const {
    return 1 + static_cast<int>(std::ranges::count(m_text.substr(0, m_row), '\n'));
}

void CsvReader::SkipEmptyLines() {
    do
        if (Next() == '#') SkipTo("\r\n");
    while (SkipLineBreak());
}

bool CsvReader::SkipLineBreak() {
    size_t begin = m_at;
    if (Next() == '\r') ++m_at;
    if (Next() == '\n') ++m_at;
    return m_at > begin;
}

std::string_view CsvReader::SkipTo(std::string_view characters) {
    size_t begin = m_at;
    // find_first_of gives npos when nothing is found, which min turns into the end of the text.
    m_at = std::min(m_text.find_first_of(characters, begin), m_text.size());
    return m_text.substr(begin, m_at - begin);
}

std::string_view CsvReader::SkipQuoted() {
    std::string_view passed = SkipTo("\"");
    m_isCutOff = m_at == m_text.size();
    if (!m_isCutOff) ++m_at;
    return passed;
}

// For "a""b" the first SkipQuoted gives a, and the loop adds a quote and b, which makes a"b.
std::string CsvReader::ReadField() {
    std::string field;
    const bool isQuoted = Next() == '"';
    if (isQuoted) {
        ++m_at;
        field = SkipQuoted();
        // Two in a row are one that belongs to the text.
        while (Next() == '"') {
            ++m_at;
            (field += '"') += SkipQuoted();
        }
    }
    // What stands behind the closing quote belongs to the field too.
    const std::string_view rest = SkipTo(",\r\n");
    const bool isWrong = isQuoted ? !rest.empty() : rest.find('"') != rest.npos;
    // Only the first mistake in a row is kept.
    if (isWrong && m_misquoted.empty()) m_misquoted = rest;
    return field += rest;
}

}  // namespace Plotwright
