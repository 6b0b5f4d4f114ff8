#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/data/TypeName.h"

namespace engine {

class Json;
class JsonWriter;
class Object;
class ReferenceType;
class References;

// What can be done with a value by whoever doesn't know its type: write it, read it, copy it and
// look for references in it. There is one Type for each type that a described field has.
class Type {
public:
    virtual ~Type() = default;

    virtual void Write(JsonWriter& out, const void* value) const = 0;
    // What the text doesn't name keeps its value. A mistake is reported with its place and passed
    // over.
    virtual void Read(const Json& from, void* value, References& references) const = 0;
    virtual void Assign(void* to, const void* from) const = 0;

    using ReferenceVisitor = std::function<void(const ReferenceType&, void* reference)>;
    virtual void VisitReferences(void*, const ReferenceVisitor&) const {}

    // What files call a field of this type whose name in the code is this one.
    virtual std::string_view NameInFiles(std::string_view field) const { return field; }
};

// A described field of a class or record.
struct Field {
    std::string_view name;
    const Type* type;
    size_t offset;

    void* In(void* owner) const { return static_cast<char*>(owner) + offset; }
    const void* In(const void* owner) const { return static_cast<const char*>(owner) + offset; }
};

// Which of the steps that run over and over the components of a class have.
struct StepSet {
    bool fixed = false, frame = false, late = false;
};

// A type with described fields: a plain record, or the class of an engine object.
class Class : public Type {
public:
    std::string_view name;      // with its namespace
    const Class* base;          // the nearest described one, or none
    std::vector<Field> fields;  // in declaration order, the base's first
    Object* (*create)();        // none for records and abstract classes
    StepSet steps;

    std::string_view ShortName() const { return engine::ShortName(name); }
    bool IsA(const Class& other) const;
    const Field* FindField(std::string_view fieldName) const;

    void Write(JsonWriter& out, const void* record) const override;
    void Read(const Json& from, void* record, References& references) const override {
        ReadFields(from, record, references);
    }
    // Takes an object of named fields, or a list of the fields' values in order.
    void ReadFields(const Json& from, void* record, References& references) const;
    void Assign(void* to, const void* from) const override;
    void VisitReferences(void* record, const ReferenceVisitor& visit) const override;

    // The class that a text names; none if there is no such class. The name may lack its namespace,
    // unless two classes share it: that is reported.
    static const Class* Find(std::string_view name);
    // Every class that objects can be made of, and their abstract bases.
    static const std::vector<const Class*>& All();

protected:
    Class(std::string_view name, const Class* base, Object* (*create)(), std::vector<Field> own);
    static void Register(const Class& type);
};

// A reference to an engine object, whatever the object's class.
class ReferenceType : public Type {
public:
    virtual Object* Get(const void* reference) const = 0;
    // Gives false, and changes nothing, when the object isn't of the reference's class.
    virtual bool Set(void* reference, Object* object) const = 0;
    virtual std::string_view TargetName() const = 0;
    // Set for references to assets, which a text names by address.
    virtual const Class* AssetClass() const = 0;
    // What shows or plays in place of an asset that is missing; mostly none.
    virtual Object* StandIn() const = 0;

    void Write(JsonWriter& out, const void* reference) const override;
    void Read(const Json& from, void* reference, References& references) const override;
    void VisitReferences(void* reference, const ReferenceVisitor& visit) const override {
        visit(*this, reference);
    }
};

// Finds what the references in a text mean. Whoever reads a text with references brings one.
class References {
public:
    virtual ~References() = default;
    // Points the reference at the scene object or component that the text names, now or once
    // everything has been read.
    virtual void Bind(const Json& from, const ReferenceType& type, void* reference);
    // The text has a value for a field that the class lacks: a mistake, unless another version of
    // the game wrote it.
    virtual void OnUnknownField(const Json& value, const Class& owner);
};

}  // namespace engine
