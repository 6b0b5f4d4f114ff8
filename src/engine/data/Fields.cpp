/*
 * Reads, writes and copies field values that are known only by an untyped pointer. Value casts
 * that pointer once and leaves its subclasses the typed work, while NumbersType presents a small
 * struct such as a vector as a class with one field per number. The TypeOf specializations give
 * out one shared description per type, and EnumType and ListType, declared in the header, get
 * their bodies here. Lists pass each element on to its own type, so nested values work by
 * recursion. Input that doesn't fit is reported on the Json value it came from.
 */
#include "engine/data/Fields.h"

#include <cstring>

#include "engine/math/Color.h"
#include "engine/math/Rect.h"

namespace engine {
namespace {

// A value that is copied by assignment and has one way to be written.
template <class T>
class Value : public Type {
    // The pointers must really point to a T, since nothing at run time checks the casts here and
    // below.
    void Assign(void* to, const void* from) const final {
        *static_cast<T*>(to) = *static_cast<const T*>(from);
    }
    void Write(JsonWriter& out, const void* value) const final {
        WriteValue(out, *static_cast<const T*>(value));
    }
    void Read(const Json& from, void* value, References&) const final {
        ReadValue(from, *static_cast<T*>(value));
    }
    virtual void WriteValue(JsonWriter& out, const T& value) const = 0;
    virtual void ReadValue(const Json& from, T& value) const = 0;
};

class BoolType final : public Value<bool> {
    void WriteValue(JsonWriter& out, const bool& value) const override { out.Bool(value); }
    // Only the two literals count, not 0, 1 or "true". With anything else the value keeps what it
    // had, such as the field's default.
    void ReadValue(const Json& from, bool& value) const override {
        if (from.kind() == Json::Kind::True)
            value = true;
        else if (from.kind() == Json::Kind::False)
            value = false;
        else
            from.ReportExpected("true or false");
    }
};

template <class T>
class NumberType final : public Value<T> {
    void WriteValue(JsonWriter& out, const T& value) const override {
        if constexpr (std::is_integral_v<T>)
            out.Integer(value);
        else
            out.Number(value);
    }
    void ReadValue(const Json& from, T& value) const override {
        if (!from.ReadNumber(value))
            from.ReportExpected(std::is_integral_v<T> ? "a whole number" : "a number");
    }
};

class TextType final : public Value<std::string> {
    void WriteValue(JsonWriter& out, const std::string& value) const override { out.Text(value); }
    void ReadValue(const Json& from, std::string& value) const override {
        if (from.IsText())
            value = from.Text();
        else
            from.ReportExpected("a text");
    }
};

// A few numbers with a name each, such as a vector.
class NumbersType : public Class {
public:
    // The description keeps the address of `number`, so it has to be one that lasts, as those from
    // TypeOf do. There is no base and no maker, hence the two nulls.
    NumbersType(std::string_view name, std::initializer_list<std::string_view> names,
                const Type& number = TypeOf<float>())
        : Class(name, nullptr, nullptr, FieldsOf(names, number)) {}

private:
    // Static because it runs before the base class is constructed. The struct must hold its
    // numbers in the order of the names and without gaps: for a Rect, "width" is the third name
    // and gets offset 2 * 4 = 8.
    static std::vector<Field> FieldsOf(std::initializer_list<std::string_view> names,
                                       const Type& number) {
        // Lets one offset formula serve structs of int, such as Vector2Int, as well as those of
        // float.
        static_assert(sizeof(int) == sizeof(float));
        std::vector<Field> fields;
        for (std::string_view name : names)
            fields.push_back({name, &number, fields.size() * sizeof(float)});
        return fields;
    }
};

// Also takes a colour as people write it: "#ffcc00", with two more digits for alpha.
class ColorType final : public NumbersType {
public:
    ColorType() : NumbersType("Color", {"r", "g", "b", "a"}) {}
    void Read(const Json& from, void* color, References& references) const override {
        if (!from.IsText()) return NumbersType::Read(from, color, references);
        std::string_view text = from.Text();
        uint32_t digits = 0;
        auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), digits, 16);
        // from_chars stops at the first character that is no hex digit, so "#ffcc0g" parses in
        // part; reaching the end of the text rules that out. The length check below turns away
        // short forms such as "#fff".
        bool isWhole = error == std::errc() && end == text.data() + text.size();
        if (!text.starts_with('#') || !isWhole || (text.size() != 7 && text.size() != 9))
            return from.ReportExpected("a colour such as \"#ffcc00\"");
        // Without alpha the colour is opaque: "#ffcc00" becomes 0xffcc00ff, whose bytes give r =
        // 1, g = 204 / 255 = 0.8, b = 0 and a = 1.
        if (text.size() == 7) digits = digits << 8 | 0xff;
        auto part = [digits](int shift) {
            return static_cast<float>(digits >> shift & 0xff) / 255;
        };
        *static_cast<Color*>(color) = {part(24), part(16), part(8), part(0)};
    }
};

}  // namespace

// Made at the first call and not at start-up, so descriptions in other sources can ask for it
// while their own statics are being set up, in whatever order that happens.
template <class T>
static const Type& Only() {
    static const T type;
    return type;
}

template <>
const Type& TypeOf<bool>() {
    return Only<BoolType>();
}
template <>
const Type& TypeOf<int>() {
    return Only<NumberType<int>>();
}
template <>
const Type& TypeOf<int64_t>() {
    return Only<NumberType<int64_t>>();
}
template <>
const Type& TypeOf<float>() {
    return Only<NumberType<float>>();
}
template <>
const Type& TypeOf<double>() {
    return Only<NumberType<double>>();
}
template <>
const Type& TypeOf<std::string>() {
    return Only<TextType>();
}
template <>
const Type& TypeOf<Color>() {
    return Only<ColorType>();
}
template <>
const Type& TypeOf<Vector2>() {
    static const NumbersType type("Vector2", {"x", "y"});
    return type;
}
template <>
const Type& TypeOf<Vector2Int>() {
    // With the type of int its parts are read as whole numbers, where the other structs here take
    // fractions.
    static const NumbersType type("Vector2Int", {"x", "y"}, TypeOf<int>());
    return type;
}
template <>
const Type& TypeOf<Vector3>() {
    static const NumbersType type("Vector3", {"x", "y", "z"});
    return type;
}
template <>
const Type& TypeOf<Rect>() {
    static const NumbersType type("Rect", {"x", "y", "width", "height"});
    return type;
}
template <>
const Type& TypeOf<Border>() {
    static const NumbersType type("Border", {"left", "bottom", "right", "top"});
    return type;
}

// The value is of some enumeration unknown here, so its bytes are copied instead of reading it
// through an int pointer. TypeMaker makes sure that the sizes match.
void EnumType::Write(JsonWriter& out, const void* value) const {
    int number;
    std::memcpy(&number, value, sizeof number);
    out.Integer(number);
}

static std::optional<int> ReadEnumValue(std::span<const EnumValue> values, const Json& from) {
    // A number is taken as it is, without checking that a value has it; this is how save files and
    // combined flags come back.
    if (int number; from.ReadNumber(number)) return number;
    for (const EnumValue& each : values)
        if (from.IsText() && each.name == from.Text()) return each.value;
    std::string names;
    for (const EnumValue& each : values)
        names += (names.empty() ? "" : ", ") + std::string(each.name);
    from.ReportExpected("one of " + names);
    return {};
}

void EnumType::Read(const Json& from, void* value, References&) const {
    // Begins at 0 for the flags to be added: names with the values 1 and 4 give 5, and an empty
    // list gives 0. An unknown flag is reported and adds nothing.
    std::optional<int> number = 0;
    if (from.IsList())  // a set of flags
        for (Json flag : from) *number |= ReadEnumValue(m_values, flag).value_or(0);
    else
        number = ReadEnumValue(m_values, from);
    // Empty after an unknown single name; the value then stays as it was.
    if (number) std::memcpy(value, &*number, sizeof *number);
}

void EnumType::Assign(void* to, const void* from) const { std::memcpy(to, from, sizeof(int)); }

void ListType::Write(JsonWriter& out, const void* list) const {
    out.BeginList();
    // At takes a pointer that isn't const, as reading needs it too; nothing is changed through it
    // here.
    for (size_t i = 0, size = Size(list); i < size; ++i)
        Element().Write(out, At(const_cast<void*>(list), i));
    out.EndList();
}

void ListType::Read(const Json& from, void* list, References& references) const {
    if (!from.IsList()) return from.ReportExpected("a list");
    Resize(list, 0);  // no element keeps what an earlier one had
    Resize(list, from.Count());
    size_t i = 0;
    for (Json element : from) {
        // Happens with lists of fixed size: four values for an array of three fill it, and the
        // fourth is reported and ends the reading. With fewer values, the remaining elements keep
        // what they had.
        if (i == Size(list)) return element.Report("more values than there is room for");
        Element().Read(element, At(list, i++), references);
    }
}

// The two must be different lists, or emptying the one would empty the other before it is copied.
// Elements are assigned through their type, so what that type doesn't describe is not copied.
void ListType::Assign(void* to, const void* from) const {
    Resize(to, 0);
    Resize(to, Size(from));
    for (size_t i = 0, size = Size(from); i < size; ++i)
        Element().Assign(At(to, i), At(const_cast<void*>(from), i));
}

void ListType::VisitReferences(void* list, const ReferenceVisitor& visit) const {
    for (size_t i = 0, size = Size(list); i < size; ++i)
        Element().VisitReferences(At(list, i), visit);
}

}  // namespace engine
