/*
 * Turns C++ members into descriptions that work at run time on untyped pointers. ENGINE_FIELDS
 * records each field's name, type and offset in a ClassOf, which adds what it can tell about the
 * class at compile time: its base, how to make one and which steps it has. TypeOf picks the
 * description of a field's type, and containers ask it again for what they hold, so a
 * std::vector<std::optional<int>> is resolved layer by layer. The descriptions hold no field
 * values, only how to treat them, and live in function statics, so their addresses can be kept.
 */
#pragma once

// For sources that describe classes and records (see engine/data/Describe.h).

#include <array>
#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "engine/data/Enum.h"
#include "engine/data/ForEach.h"
#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/data/Type.h"
#include "engine/kernel/Object.h"

// Lists the fields of a class or record in the order in which they are written.
#define ENGINE_FIELDS(Owner, ...)                                                              \
    const engine::Class& Owner::ClassInfo() {                                                  \
        static const engine::ClassOf<Self> info({ENGINE_FOR_EACH(ENGINE_FIELD, __VA_ARGS__)}); \
        return info;                                                                           \
    }                                                                                          \
    ENGINE_REGISTER(Owner, __COUNTER__)
// For a bool named locked this gives {"locked", &engine::TypeOf<bool>(), offsetof(Self, locked)}.
// It is expanded within ClassInfo, a member, and so reaches private fields too.
#define ENGINE_FIELD(name) {#name, &engine::TypeOf<decltype(Self::name)>(), offsetof(Self, name)},
// The extra step lets __COUNTER__ turn into its number before ## joins it to the name; joined
// directly, each variable would be called describedClass__COUNTER__, and two in one source would
// clash.
#define ENGINE_REGISTER(Owner, number) ENGINE_REGISTER_AS(Owner, number)
// Asks for the description while statics are set up, so that a class is registered even if no code
// has mentioned it yet.
#define ENGINE_REGISTER_AS(Owner, number) \
    [[maybe_unused]] static const engine::Class& describedClass##number = Owner::ClassInfo();

namespace engine {

class Asset;
class Component;

// Inherited functions count too: a class without a description of its own passes as described,
// under that of its base.
template <class T>
concept Described = requires {
    T::ClassInfo();
};

template <class T>
class ClassOf final : public Class {
public:
    // Only classes derived from Object are registered; plain records are reached through the
    // fields that hold them. `steps` is set before registering, so the class is complete by then.
    ClassOf(std::vector<Field> own) : Class(TypeName<T>(), Base(), Maker(), std::move(own)) {
        if constexpr (std::derived_from<T, Component>) steps = Steps();
        if constexpr (std::derived_from<T, Object>) Register(*this);
    }
    // A ReadFrom has to go on to ReadFields and not back to this function, which would call it
    // again without end.
    void Read(const Json& from, void* record, References& references) const override {
        if constexpr (requires(T & it) { it.ReadFrom(from, references); })
            static_cast<T*>(record)->ReadFrom(from, references);
        else
            ReadFields(from, record, references);
    }

private:
    // Asking the base for its ClassInfo builds that description first, whichever source is set up
    // earlier. A missing or void DescribedBase ends the chain.
    static const Class* Base() {
        if constexpr (requires { typename T::DescribedBase; })
            if constexpr (!std::is_void_v<typename T::DescribedBase>)
                return &T::DescribedBase::ClassInfo();
        return nullptr;
    }
    // The address of a step that no class overrides is that of a Component's step.
    static StepSet Steps() {
        using Missing = void (Component::*)();
        // If a class between Component and T declares FrameStep, the type of &T::FrameStep names
        // that class instead of Component, so inherited steps count as well.
        return {!std::is_same_v<decltype(&T::FixedStep), Missing>,
                !std::is_same_v<decltype(&T::FrameStep), Missing>,
                !std::is_same_v<decltype(&T::LateStep), Missing>};
    }
    // Null for abstract classes and for those whose constructor needs arguments, which therefore
    // can't be made through their description. The caller gets a plain new object to take charge
    // of.
    static Object* (*Maker())() {
        if constexpr (std::derived_from<T, Object> && std::is_default_constructible_v<T>)
            return []() -> Object* { return new T; };
        return nullptr;
    }
};

// --- The types that a field may have.

template <class T>
struct TypeMaker;

// The first match counts: a ClassInfo, then a static FieldType, then a TypeMaker. TypeMaker has no
// general definition, so a field of an unsupported type fails to compile.
template <class T>
const Type& TypeOf() {
    if constexpr (Described<T>)
        return T::ClassInfo();
    else if constexpr (requires { T::FieldType(); })
        return T::FieldType();
    else
        return TypeMaker<T>::Make();
}

// Plain values, vectors, colours and the like: Fields.cpp.
// clang-format off
template <> const Type& TypeOf<bool>();
// These have to be declared before anything uses them, or the general template above would be
// chosen.
template <> const Type& TypeOf<int>();
template <> const Type& TypeOf<int64_t>();
template <> const Type& TypeOf<float>();
template <> const Type& TypeOf<double>();
template <> const Type& TypeOf<std::string>();
// Writing `struct` here also declares the name, so this header needs no include for the math
// types.
template <> const Type& TypeOf<struct Vector2>();
template <> const Type& TypeOf<struct Vector2Int>();
template <> const Type& TypeOf<struct Vector3>();
template <> const Type& TypeOf<struct Rect>();
template <> const Type& TypeOf<struct Border>();
template <> const Type& TypeOf<struct Color>();
template <> const Type& TypeOf<struct Curve>();
// clang-format on

// An enumeration with names: authored files write the name, save files the number.
class EnumType final : public Type {
public:
    // Only refers to the values, which must outlive this; the static arrays of ENUM_NAMES do.
    explicit EnumType(std::span<const EnumValue> values) : m_values(values) {}
    void Write(JsonWriter& out, const void* value) const override;
    void Read(const Json& from, void* value, References& references) const override;
    void Assign(void* to, const void* from) const override;

private:
    std::span<const EnumValue> m_values;
};

template <NamedEnum E>
struct TypeMaker<E> {
    // EnumType copies exactly the bytes of an int; with a smaller enumeration it would write over
    // the neighbouring fields.
    static_assert(sizeof(E) == sizeof(int));
    static const Type& Make() {
        static const EnumType type(EnumValues(E()));
        return type;
    }
};

// A list of values, whatever holds them.
class ListType : public Type {
public:
    void Write(JsonWriter& out, const void* list) const override;
    void Read(const Json& from, void* list, References& references) const override;
    void Assign(void* to, const void* from) const override;
    void VisitReferences(void* list, const ReferenceVisitor& visit) const override;

    virtual const Type& Element() const = 0;
    virtual size_t Size(const void* list) const = 0;
    virtual void Resize(void* list, size_t size) const = 0;  // one of fixed size keeps it
    // The pointer holds until the next Resize, which may move the elements.
    virtual void* At(void* list, size_t index) const = 0;
};

template <class List>
class ListTypeOf final : public ListType {
    using Value = typename List::value_type;
    const Type& Element() const override { return TypeOf<Value>(); }
    size_t Size(const void* list) const override { return static_cast<const List*>(list)->size(); }
    void Resize(void* list, size_t size) const override {
        // A std::array has no resize, so the call does nothing and Size stays the same;
        // ListType::Read relies on that to notice surplus values.
        if constexpr (requires(List & l) { l.resize(size); })
            static_cast<List*>(list)->resize(size);
    }
    void* At(void* list, size_t index) const override {
        return &(*static_cast<List*>(list))[index];
    }
};

template <class T>
struct TypeMaker<std::vector<T>> {
    // A std::vector<bool> packs its values into bits, so At would have no address to return.
    static_assert(!std::is_same_v<T, bool>, "use std::vector<char> or std::array");
    static const Type& Make() {
        static const ListTypeOf<std::vector<T>> type;
        return type;
    }
};

template <class T, size_t size>
struct TypeMaker<std::array<T, size>> {
    static const Type& Make() {
        static const ListTypeOf<std::array<T, size>> type;
        return type;
    }
};

// A value that may be absent, such as a slot of a list where nothing stands. Files write null.
template <class T>
class OptionalTypeOf final : public Type {
    using Value = std::optional<T>;
    void Write(JsonWriter& out, const void* value) const override {
        const Value& own = *static_cast<const Value*>(value);
        own ? TypeOf<T>().Write(out, &*own) : out.Null();
    }
    void Read(const Json& from, void* value, References& references) const override {
        Value& own = *static_cast<Value*>(value);
        if (from.IsNull()) return own.reset();
        // What is already there is read over and not made anew; only an empty one gets a fresh
        // value first.
        if (!own) own.emplace();
        TypeOf<T>().Read(from, &*own, references);
    }
    void Assign(void* to, const void* from) const override {
        Value& own = *static_cast<Value*>(to);
        const Value& other = *static_cast<const Value*>(from);
        if (!other) return own.reset();
        if (!own) own.emplace();
        // Goes through the type's own Assign, as in ListType, and not through the assignment of
        // std::optional, so only described fields are copied.
        TypeOf<T>().Assign(&*own, &*other);
    }
    void VisitReferences(void* value, const ReferenceVisitor& visit) const override {
        // The condition asks whether the optional holds a value; an empty one has no references to
        // visit.
        if (Value& own = *static_cast<Value*>(value)) TypeOf<T>().VisitReferences(&*own, visit);
    }
};

template <class T>
struct TypeMaker<std::optional<T>> {
    static const Type& Make() {
        static const OptionalTypeOf<T> type;
        return type;
    }
};

// A Ref: authored files name a scene object by path, an asset by address. A class of assets may
// have a static StandIn(), which takes the place of one that is missing.
template <class T>
class ReferenceTypeOf final : public ReferenceType {
    // A dynamic_cast, as T may be an interface that doesn't itself derive from Object. An empty
    // reference gives null.
    Object* Get(const void* reference) const override {
        return dynamic_cast<Object*>(static_cast<const Ref<T>*>(reference)->Get());
    }
    bool Set(void* reference, Object* object) const override {
        T* target = dynamic_cast<T*>(object);
        // An object of the wrong class is refused and the reference stays as it was, while null is
        // accepted and clears it.
        if (object && !target) return false;
        *static_cast<Ref<T>*>(reference) = target;
        return true;
    }
    std::string_view TargetName() const override { return ShortName(TypeName<T>()); }
    const Class* AssetClass() const override {
        if constexpr (std::derived_from<T, Asset>) return &T::ClassInfo();
        return nullptr;
    }
    Object* StandIn() const override {
        if constexpr (requires { T::StandIn(); }) return T::StandIn();
        return nullptr;
    }
    // Copies what is referred to and not the object itself, so both references then mean the same
    // one.
    void Assign(void* to, const void* from) const override {
        *static_cast<Ref<T>*>(to) = *static_cast<const Ref<T>*>(from);
    }
};

template <class T>
struct TypeMaker<Ref<T>> {
    static const Type& Make() {
        static const ReferenceTypeOf<T> type;
        return type;
    }
};

}  // namespace engine
