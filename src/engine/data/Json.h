#pragma once

#include <charconv>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class JsonDocument;

// A value in a parsed text. It knows its place there, so that a mistake can be named with file and
// line. A view: it lives as long as its document.
class Json {
public:
    enum class Kind : uint8_t { Nothing, Null, False, True, Number, Text, List, Object };
    class Iterator;

    Json() = default;

    Kind kind() const;
    explicit operator bool() const { return kind() != Kind::Nothing; }  // false: no such value
    bool operator==(const Json& other) const {                          // the very same value
        return m_document == other.m_document && m_index == other.m_index;
    }
    bool IsObject() const { return kind() == Kind::Object; }
    bool IsList() const { return kind() == Kind::List; }
    bool IsText() const { return kind() == Kind::Text; }
    bool IsNull() const { return kind() == Kind::Null; }

    // The content of a text, or a number's digits.
    std::string_view Text() const;
    // Gives false when this isn't a number, or not one that T can hold.
    template <class T>
    bool ReadNumber(T& number) const;

    // The values of a list, or of an object, in order. An object's values have a name.
    Iterator begin() const;
    Iterator end() const;
    size_t Count() const;
    Json operator[](std::string_view member) const;
    std::string_view key() const { return Name().Text(); }
    Json Name() const { return m_isNamed ? Json(m_document, m_index - 1) : Json(); }

    // "game/scenes/Boot.json:12"
    std::string Place() const;
    // Logs "<place>: <message>" as an error.
    void Report(std::string_view message) const;
    // Reports what was expected here and what stands here instead.
    void ReportExpected(std::string_view expected) const;

private:
    friend class JsonDocument;
    Json(const JsonDocument* document, uint32_t index, bool isNamed = false)
        : m_document(document), m_index(index), m_isNamed(isNamed) {}

    const JsonDocument* m_document = nullptr;
    uint32_t m_index = 0;
    bool m_isNamed = false;  // the name stands before it
};

// A whole parsed text: JSON in which comments and trailing commas are allowed.
class JsonDocument {
public:
    // `name` is the file's, for messages. A text that can't be read gives an empty root() and an
    // error() with the place.
    JsonDocument(std::string text, std::string name);
    // Reads a content file and logs what is wrong with it.
    static std::unique_ptr<JsonDocument> FromFile(const std::string& path, std::string name);

    JsonDocument(const JsonDocument&) = delete;
    JsonDocument& operator=(const JsonDocument&) = delete;

    Json root() const { return m_nodes.empty() ? Json() : Json(this, 0); }
    const std::string& error() const { return m_error; }
    bool HasMistakes() const { return m_hasMistakes; }  // something in it was reported
    const std::string& name() const { return m_name; }

private:
    friend class Json;
    friend class Json::Iterator;
    struct Node {
        const char* at;   // its characters, or its opening bracket
        uint32_t length;  // of the characters; of a list or object: how many nodes it spans
        Json::Kind kind;
    };
    struct Builder;

    std::string PlaceOf(const char* at) const;
    static std::string_view TextOf(const Node& node) { return {node.at, node.length}; }

    std::string m_text, m_name, m_error;
    mutable bool m_hasMistakes = false;
    std::vector<uint32_t> m_lineStarts;
    std::vector<Node> m_nodes;  // in reading order; an object's names stand before their values
};

class Json::Iterator {
public:
    Json operator*() const;
    Iterator& operator++();
    bool operator==(const Iterator& o) const { return m_index == o.m_index; }

private:
    friend class Json;
    Iterator(const JsonDocument* document, uint32_t index, bool named)
        : m_document(document), m_index(index), m_named(named) {}
    uint32_t ValueIndex() const { return m_index + (m_named ? 1 : 0); }

    const JsonDocument* m_document;
    uint32_t m_index;
    bool m_named;
};

inline Json::Kind Json::kind() const {
    return m_document ? m_document->m_nodes[m_index].kind : Kind::Nothing;
}

inline std::string_view Json::Text() const {
    Kind kind = this->kind();
    return kind == Kind::Text || kind == Kind::Number
               ? JsonDocument::TextOf(m_document->m_nodes[m_index])
               : std::string_view();
}

template <class T>
bool Json::ReadNumber(T& number) const {
    if (kind() != Kind::Number) return false;
    std::string_view digits = Text();
    T read{};
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), read);
    if (error != std::errc() || end != digits.data() + digits.size()) return false;
    number = read;
    return true;
}

inline Json Json::Iterator::operator*() const { return {m_document, ValueIndex(), m_named}; }

inline Json::Iterator& Json::Iterator::operator++() {
    const JsonDocument::Node& node = m_document->m_nodes[ValueIndex()];
    bool spans = node.kind == Kind::List || node.kind == Kind::Object;
    m_index = ValueIndex() + (spans ? node.length : 1);
    return *this;
}

}  // namespace engine
