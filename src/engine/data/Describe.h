#pragma once

// How a class tells the engine its fields. The header says that it does, the source says which:
//
//     class Door : public engine::Component {            // Door.h
//         ENGINE_CLASS(Door, engine::Component)
//     public:
//         std::string leadsTo;
//         bool locked = false;
//     };
//
//     ENGINE_FIELDS(Door, leadsTo, locked)               // Door.cpp, includes engine/data/Fields.h
//
// One description serves authored files, save files, copies and look-ups by name. A field that
// isn't listed is left alone by all of them.
//
// A record can also be written in a form of its own, a text in place of an object. It then has
//     void ReadFrom(const engine::Json& from, engine::References& references);
// which calls ClassInfo().ReadFields(from, this, references) for the usual form.

namespace engine {
class Class;
class Json;
class References;
template <class T>
class ClassOf;
}  // namespace engine

// Describes an engine object, or another type whose base declares GetClass(). `Base` is its nearest
// described base.
#define ENGINE_CLASS(Type, Base)                                           \
public:                                                                    \
    using Self = Type;                                                     \
    using DescribedBase = Base;                                            \
    static const engine::Class& ClassInfo();                               \
    const engine::Class& GetClass() const override { return ClassInfo(); } \
                                                                           \
private:                                                                   \
    template <class>                                                       \
    friend class engine::ClassOf;

// Describes a plain record, with its described base if it has one. Stands in a struct or class;
// what follows is public.
#define ENGINE_RECORD(Type, ...)                   \
public:                                            \
    using Self = Type;                             \
    __VA_OPT__(using DescribedBase = __VA_ARGS__;) \
    static const engine::Class& ClassInfo();
