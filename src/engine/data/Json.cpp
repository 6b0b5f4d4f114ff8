/*
 * Parses JSON inside its own text buffer into one flat row of nodes, and lets Json values walk
 * that row. The parser calls Builder, which appends a node for each value and name; a list or
 * object also stores how many nodes it spans, so an iterator can step over it without looking
 * inside. Nodes point into m_text and Json values hold an index into m_nodes, so both depend on
 * the document staying alive. A failed parse clears the nodes and leaves only the error.
 */
#include "engine/data/Json.h"

#define RAPIDJSON_HAS_STDSTRING 1
#ifndef __SANITIZE_ADDRESS__  // it reads whole aligned blocks, also past a text's last byte
#define RAPIDJSON_SSE2
#endif
#include <rapidjson/error/en.h>
#include <rapidjson/reader.h>

#include <algorithm>
#include <cctype>
#include <cstring>

#include "engine/data/Files.h"
#include "engine/kernel/Log.h"

namespace engine {

// Takes the parser's notices and lays the nodes out one behind the other.
struct JsonDocument::Builder {
    // The 512th open bracket is still accepted; the next makes Open return false, which ends the
    // parse with an error.
    static constexpr size_t deepest = 512;  // the parser recurses, and a damaged file may nest

    std::vector<Node>& nodes;
    // The very stream that the parser advances. Brackets, null and the booleans arrive without a
    // position, so theirs is counted back from here.
    const rapidjson::InsituStringStream& stream;
    // Indices of the lists and objects not yet closed, innermost last. Pointers would break when
    // `nodes` grows.
    std::vector<uint32_t> open;

    bool Add(Json::Kind kind, const char* at, size_t length) {
        nodes.push_back({at, static_cast<uint32_t>(length), kind});
        return true;
    }
    bool Open(Json::Kind kind) {
        open.push_back(static_cast<uint32_t>(nodes.size()));
        return Add(kind, stream.src_ - 1, 1) && open.size() <= deepest;
    }
    // The span includes the node itself. {"a":[1,2]} gives object 0, name 1, list 2 and numbers 3
    // and 4: the list closes with 5 - 2 = 3, the object with 5 - 0 = 5. Until then the length is a
    // placeholder of 1.
    bool Close() {
        nodes[open.back()].length = static_cast<uint32_t>(nodes.size()) - open.back();
        open.pop_back();
        return true;
    }

    bool Null() { return Add(Json::Kind::Null, stream.src_ - 4, 4); }
    bool Bool(bool b) {
        return b ? Add(Json::Kind::True, stream.src_ - 4, 4)
                 : Add(Json::Kind::False, stream.src_ - 5, 5);
    }
    bool RawNumber(const char* digits, size_t length, bool) {
        return Add(Json::Kind::Number, digits, length);
    }
    bool String(const char* text, size_t length, bool) {
        return Add(Json::Kind::Text, text, length);
    }
    // A name becomes a text node right before its value, which is where Json::Name() looks for it.
    bool Key(const char* text, size_t length, bool) { return String(text, length, false); }
    bool StartObject() { return Open(Json::Kind::Object); }
    bool EndObject(size_t) { return Close(); }
    bool StartArray() { return Open(Json::Kind::List); }
    bool EndArray(size_t) { return Close(); }
    // Numbers come as their digits.
    bool Int(int) { return false; }
    bool Uint(unsigned) { return false; }
    bool Int64(int64_t) { return false; }
    bool Uint64(uint64_t) { return false; }
    bool Double(double) { return false; }
};

JsonDocument::JsonDocument(std::string text, std::string name)
    : m_text(std::move(text)), m_name(std::move(name)) {
    const char* begin = m_text.data();
    // Must happen before parsing, which turns an escaped \n into a real line break within m_text
    // and would add false lines.
    m_lineStarts.push_back(0);
    for (const char* at = begin;
         (at = static_cast<const char*>(std::memchr(at, '\n', begin + m_text.size() - at)));)
        m_lineStarts.push_back(static_cast<uint32_t>(++at - begin));

    // Numbers stay digits so that ReadNumber can convert them straight to the caller's type; a
    // large 64-bit integer needn't pass through a double.
    constexpr unsigned flags = rapidjson::kParseInsituFlag | rapidjson::kParseCommentsFlag |
                               rapidjson::kParseTrailingCommasFlag |
                               rapidjson::kParseNumbersAsStringsFlag |
                               rapidjson::kParseValidateEncodingFlag;
    // Only a guess to save regrowth; the row may become longer.
    m_nodes.reserve(m_text.size() / 12);
    rapidjson::InsituStringStream stream(m_text.data());
    Builder builder{m_nodes, stream, {}};
    rapidjson::Reader reader;
    if (rapidjson::ParseResult result = reader.Parse<flags>(stream, builder); !result) {
        m_nodes.clear();
        const char* at = begin + result.Offset();
        // The parser notices a missing comma only at what comes next, maybe some lines further
        // down.
        if (result.Code() == rapidjson::kParseErrorObjectMissCommaOrCurlyBracket ||
            result.Code() == rapidjson::kParseErrorArrayMissCommaOrSquareBracket)
            while (at > begin && std::isspace(static_cast<unsigned char>(at[-1]))) --at;
        // The parser takes the end of a line within a text for a wrong escape.
        const bool isOpenText = result.Code() == rapidjson::kParseErrorStringEscapeInvalid &&
                                (*at == '\n' || *at == '\r');
        m_error = PlaceOf(at) + ": " +
                  (isOpenText ? "a quote is missing: a text ends in the line where it begins"
                              : GetParseError_En(result.Code()));
    }
}

std::unique_ptr<JsonDocument> JsonDocument::FromFile(const std::string& path, std::string name) {
    std::string text;
    bool isRead = ReadFile(path, text);
    auto document = std::make_unique<JsonDocument>(std::move(text), std::move(name));
    // An unreadable file is logged as such, without the parse error that its missing text causes.
    // The caller gets a document either way.
    if (!isRead)
        LogError(document->name() + ": the file can't be read");
    else if (!document->error().empty())
        LogError(document->error());
    return document;
}

std::string JsonDocument::PlaceOf(const char* at) const {
    auto offset = static_cast<uint32_t>(at - m_text.data());
    auto line = std::upper_bound(m_lineStarts.begin(), m_lineStarts.end(), offset);
    return m_name + ":" + std::to_string(line - m_lineStarts.begin());
}

// In an object the iterator rests on a name and reads the value behind it. For anything but a list
// or object, begin and end are equal, so a loop does nothing.
Json::Iterator Json::begin() const {
    bool spans = IsList() || IsObject();
    return {m_document, spans ? m_index + 1 : m_index, IsObject()};
}

Json::Iterator Json::end() const {
    bool spans = IsList() || IsObject();
    return {m_document, spans ? m_index + m_document->m_nodes[m_index].length : m_index,
            IsObject()};
}

// Walks the direct values only: [1,[2,3]] counts 2.
size_t Json::Count() const {
    size_t count = 0;
    for (Iterator i = begin(), last = end(); !(i == last); ++i) ++count;
    return count;
}

// Searches from the front, so the first of several equal names wins. Class::ReadFields relies on
// this to notice repeats.
Json Json::operator[](std::string_view member) const {
    if (IsObject())
        for (Json value : *this)
            if (value.key() == member) return value;
    return {};
}

std::string Json::Place() const {
    return m_document ? m_document->PlaceOf(m_document->m_nodes[m_index].at) : "nowhere";
}

void Json::Report(std::string_view message) const {
    if (m_document) m_document->m_hasMistakes = true;
    LogError(Place() + ": " + std::string(message));
}

void Json::ReportExpected(std::string_view expected) const {
    std::string found;
    switch (kind()) {
        case Kind::Nothing:
            found = "nothing";
            break;
        case Kind::Null:
            found = "null";
            break;
        case Kind::False:
            found = "false";
            break;
        case Kind::True:
            found = "true";
            break;
        case Kind::Number:
            found = Text();
            break;
        case Kind::Text:
            found = "\"" + std::string(Text().substr(0, 60)) + "\"";
            break;
        case Kind::List:
            found = "a list";
            break;
        case Kind::Object:
            found = "an object";
            break;
    }
    // Gives messages such as: expected an object for "size", found 12.
    std::string where = m_isNamed ? " for \"" + std::string(key()) + "\"" : "";
    Report("expected " + std::string(expected) + where + ", found " + found);
}

}  // namespace engine
