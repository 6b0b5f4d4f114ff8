/*
 * Describes classes by their fields at run time, and uses that to write, read, copy and search
 * objects known only by address. Class walks its fields and hands each one's address to the
 * field's own Type, which may be another Class, so nested records are handled by recursion.
 * References end in ReferenceType, which loads assets itself and passes other targets to the
 * References that the caller brought. Register must have run for a class before Find can give it.
 */
#include "engine/data/Type.h"

#include <algorithm>
#include <ranges>
#include <unordered_map>

#include "engine/data/Json.h"
#include "engine/data/JsonWriter.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Log.h"

namespace engine {
namespace {

std::vector<const Class*>& Registry() {
    // Made at the first call, so classes can register before main in whatever order.
    static std::vector<const Class*> classes;
    return classes;
}

// With their namespace and without; none where two classes have the same name without it.
auto& ClassesByName() {
    // The keys are views, so the characters of a class's name must outlive this table.
    static std::unordered_map<std::string_view, const Class*> classes;
    return classes;
}

void ReportAmbiguous(std::string_view name) {
    std::string which;
    // The table keeps no candidates for a shared name, so they are gathered from the registry.
    for (const Class* each : Registry())
        if (each->ShortName() == name)
            which += (which.empty() ? "" : " or ") + std::string(each->name);
    LogError("More than one class is called " + std::string(name) + ": write " + which);
}

}  // namespace

Class::Class(std::string_view name, const Class* base, Object* (*create)(), std::vector<Field> own)
    : name(name), base(base), create(create) {
    // From here on a field goes by its name in files. The base's fields, copied next, had this
    // done already, so the base must be constructed first.
    for (Field& field : own) field.name = field.type->NameInFiles(field.name);
    if (base) fields = base->fields;
    fields.insert(fields.end(), own.begin(), own.end());
}

void Class::Register(const Class& type) {
    Registry().push_back(&type);
    ClassesByName()[type.name] = &type;
    auto [known, isNew] = ClassesByName().emplace(type.ShortName(), &type);
    // A class without a namespace finds its own entry here, which is no clash. Once emptied, an
    // entry stays so when a third class comes with the same short name.
    if (!isNew && known->second != &type) known->second = nullptr;
}

const std::vector<const Class*>& Class::All() { return Registry(); }

// None means unknown or ambiguous; only the second is logged here.
const Class* Class::Find(std::string_view name) {
    auto found = ClassesByName().find(name);
    if (found == ClassesByName().end()) return nullptr;
    if (!found->second) ReportAmbiguous(name);
    return found->second;
}

bool Class::IsA(const Class& other) const {
    const Class* each = this;
    while (each && each != &other) each = each->base;
    return each;
}

const Field* Class::FindField(std::string_view fieldName) const {
    // Searched from the back, so a class's own field hides one of the same name in its base. An
    // exact match anywhere goes before one that lacks the "m_".
    auto ownFirst = std::views::reverse(fields);
    auto found = std::ranges::find(ownFirst, fieldName, &Field::name);
    if (found == ownFirst.end())  // people leave out the "m_" of a private field
        found = std::ranges::find_if(ownFirst, [&](const Field& field) {
            return field.name.starts_with("m_") && field.name.substr(2) == fieldName;
        });
    return found == ownFirst.end() ? nullptr : &*found;
}

void Class::Write(JsonWriter& out, const void* record) const {
    out.BeginObject();
    for (const Field& field : fields) {
        out.Name(field.name);
        field.type->Write(out, field.In(record));
    }
    out.EndObject();
}

void Class::ReadFields(const Json& from, void* record, References& references) const {
    if (from.IsList()) {
        size_t next = 0;
        for (Json value : from) {
            // Surplus values are reported once, at the first of them. If there are too few, the
            // remaining fields keep their values.
            if (next == fields.size()) return value.Report("more values than fields");
            fields[next].type->Read(value, fields[next].In(record), references);
            ++next;
        }
        return;
    }
    if (!from.IsObject()) return from.ReportExpected("an object");
    size_t next = 0;  // the fields mostly come in their order
    for (Json value : from) {
        const Field* field = next < fields.size() && fields[next].name == value.key()
                                 ? &fields[next]
                                 : FindField(value.key());
        if (!field && value.key() == "class") continue;  // it said what to make
        if (!field) {
            references.OnUnknownField(value, *this);
            continue;
        }
        // A field before `next` may have been read already. In {"x":1,"y":2,"x":3} the last x lies
        // before `next`, 2, and from["x"] finds the first one, so 3 is reported and 1 stays. In
        // {"y":2,"x":1} x also lies before it, but is its own first match and is read.
        bool cameBefore = field < fields.data() + next;
        if (cameBefore && from[value.key()] != value) {
            value.Report("\"" + std::string(value.key()) + "\" is given twice");
            continue;
        }
        next = static_cast<size_t>(field - fields.data()) + 1;
        field->type->Read(value, field->In(record), references);
    }
}

// Copies described fields only; whatever else the target holds stays as it was.
void Class::Assign(void* to, const void* from) const {
    for (const Field& field : fields) field.type->Assign(field.In(to), field.In(from));
}

void Class::VisitReferences(void* record, const ReferenceVisitor& visit) const {
    // Types without references inherit a visit that does nothing, while nested records pass it on.
    for (const Field& field : fields) field.type->VisitReferences(field.In(record), visit);
}

void ReferenceType::Write(JsonWriter& out, const void* reference) const {
    auto* asset = dynamic_cast<const Asset*>(Get(reference));
    if (asset && !asset->Address().empty())
        out.Text(asset->Address());
    else
        out.Null();  // nothing else can be found again from a text
}

void ReferenceType::Read(const Json& from, void* reference, References& references) const {
    const Class* assetClass = AssetClass();
    // Without an asset class the target is something that only the caller's References can find.
    if (!assetClass) return references.Bind(from, *this, reference);
    if (from.IsNull()) {
        Set(reference, nullptr);
    } else if (from.IsObject() || from.IsList()) {
        Set(reference, Asset::ReadInPlace(*assetClass, from, references));
    } else if (!from.IsText()) {
        from.ReportExpected("the address of a " + std::string(TargetName()));
    } else {
        Object* asset = Asset::Load(*assetClass, from.Text());
        if (!asset)
            from.Report("there is no " + std::string(TargetName()) + " \"" +
                        std::string(from.Text()) + "\"");
        Set(reference, asset ? asset : StandIn());
    }
}

// This default can only clear a reference. Readers whose texts name objects must override it.
void References::Bind(const Json& from, const ReferenceType& type, void* reference) {
    if (from.IsNull())
        type.Set(reference, nullptr);
    else
        from.Report("a " + std::string(type.TargetName()) + " can't be named here");
}

void References::OnUnknownField(const Json& value, const Class& owner) {
    value.Report(std::string(owner.ShortName()) + " has no field \"" + std::string(value.key()) +
                 "\"");
}

}  // namespace engine
