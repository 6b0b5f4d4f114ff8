/*
 * Builds scene objects from parsed JSON, one object per step. The objects still to be read lie on
 * a stack; "children" puts more on top, which gives depth-first order. An object is made, or taken
 * from what a template brought, and then its members are written over it. References given as text
 * are only noted on the way, since their targets may come later, and are pointed when the stack is
 * empty.
 */
#include "engine/kernel/SceneReader.h"

#include <algorithm>
#include <cctype>

#include "engine/data/Fields.h"
#include "engine/kernel/Template.h"

namespace engine {
namespace {

// For plain values that refer to no object: the References handed on is a separate one, so nothing
// gets to the reader's Bind.
template <class T>
void ReadValue(const Json& from, T& value) {
    References none;
    TypeOf<T>().Read(from, &value, none);
}

}  // namespace

// ReadNext has to be called until it gives false, even for an empty list, because that last call
// points the references.
void SceneReader::Read(const Json& objects, Scene& scene) {
    SceneReader reader(objects, scene);
    while (reader.ReadNext()) continue;
}

SceneReader::SceneReader(const Json& objects, Scene& scene) : m_scene(scene) {
    if (objects.IsObject())
        m_waiting.push_back({objects, nullptr, nullptr});
    else if (objects)
        Add(objects, nullptr, {});
}

// Each object takes what the template brought of its name; the next one of that name means another.
void SceneReader::Add(const Json& objects, SceneObject* parent, std::vector<SceneObject*> brought) {
    if (!objects.IsList()) return objects.ReportExpected("a list of objects");
    // Only the part added here is turned round. A, B, C become C, B, A, so that A, at the back, is
    // read first.
    const auto first = static_cast<ptrdiff_t>(m_waiting.size());
    for (Json object : objects) {
        if (!object.IsObject()) {
            object.ReportExpected("an object");
            continue;
        }
        // A match is replaced by null in `brought`, which is a copy, so it can't be taken twice.
        // If the template brought two "Light" and the file lists three, the third is new. An
        // object without a name is new as well.
        auto same = std::ranges::find_if(brought, [name = object["name"]](const SceneObject* each) {
            return name && each && each->name == name.Text();
        });
        const bool isNew = same == brought.end();
        m_waiting.push_back({object, parent, isNew ? nullptr : std::exchange(*same, nullptr)});
    }
    std::reverse(m_waiting.begin() + first, m_waiting.end());
}

bool SceneReader::ReadNext() {
    if (!m_waiting.empty()) {
        // Copied before the pop, since reading the object may push its children onto the same
        // vector.
        const auto [from, parent, brought] = m_waiting.back();
        m_waiting.pop_back();
        ++m_countRead;
        ReadOver(from, brought ? *brought : Make(from, parent));
    }
    if (m_waiting.empty()) PointReferences();
    return !m_waiting.empty();
}

// Counts only the objects known so far, so it can fall when children turn up. The early return
// also avoids 0 / 0 for an empty list.
float SceneReader::Progress() const {
    if (m_waiting.empty()) return 1;
    return static_cast<float>(m_countRead) / static_cast<float>(m_countRead + m_waiting.size());
}

SceneObject& SceneReader::Make(const Json& from, SceneObject* parent) {
    SceneObject* object = nullptr;
    if (Json address = from["template"]) {
        if (auto* origin = Asset::Load<Template>(address.Text()); origin && origin->Original())
            object = origin->Give();
        else
            address.ReportExpected("the address of a template");
    }
    // Also reached when the template can't be had, so that the object's other members and its
    // children are still read.
    if (!object) object = SceneObject::CreateUnborn("Object");
    object->MoveTo(parent, parent ? nullptr : &m_scene);
    return *object;
}

void SceneReader::ReadOver(const Json& from, SceneObject& object) {
    // Bind notes this object as the holder, from which "./" and "../" paths start.
    SceneObject* outer = std::exchange(m_reading, &object);
    for (Json value : from) {
        // Looking up a key gives one member; another member with that key doesn't equal it, and is
        // reported and passed over.
        if (from[value.key()] == value)
            ReadMember(value, object);
        else
            value.Report("\"" + std::string(value.key()) + "\" is given twice");
    }
    m_reading = outer;
}

void SceneReader::ReadMember(const Json& value, SceneObject& object) {
    std::string_view key = value.key();
    if (key == "template") {
        // Its object was made already.
    } else if (key == "name") {
        ReadValue(value, object.name);
    } else if (key == "active") {
        bool active = true;
        ReadValue(value, active);
        object.SetActive(active);
    } else if (key == "position") {
        ReadValue(value, object.local.position);
    } else if (key == "rotation") {
        Vector3 degrees;
        // A single number is the turn about z, in degrees; otherwise all three angles are read.
        if (!value.ReadNumber(degrees.z)) ReadValue(value, degrees);
        object.local.rotation = Quaternion::Euler(degrees);
    } else if (key == "scale") {
        float all;
        // A single number counts for all axes: 2 gives {2, 2, 2}.
        if (value.ReadNumber(all))
            object.local.scale = {all, all, all};
        else
            ReadValue(value, object.local.scale);
    } else if (key == "children") {
        // The children are only queued here and are read after the rest of this object's members.
        Add(value, &object, object.Children());
    } else if (!key.empty() &&
               (std::isupper(static_cast<unsigned char>(key[0])) || key.find("::") != key.npos)) {
        // A capital first letter or a "::" marks the key as a class name. The cast is needed
        // because isupper is undefined for negative values.
        ReadComponent(value, object);
    } else {
        value.Report("a scene object has no \"" + std::string(key) + "\"");
    }
}

void SceneReader::ReadComponent(const Json& value, SceneObject& object) {
    const Class* componentClass = Class::Find(value.key());
    // Classes that can't be created or aren't components are refused here, because AddComponent
    // only asserts the one and doesn't check the other.
    if (!componentClass || !componentClass->create || !componentClass->IsA(Component::ClassInfo()))
        return value.Report("there is no component \"" + std::string(value.key()) + "\"");
    // Those that a template brought are changed in their order; any more are new.
    std::vector<Component*> brought;
    // The class must be the same one; a derived class doesn't count.
    for (Component* component : object.Components())
        if (&component->GetClass() == componentClass) brought.push_back(component);
    size_t count = 0;
    // If a template brought one Light and the file lists two, the first changes that one and the
    // second is added.
    auto read = [&](const Json& fields) {
        Component* component =
            count < brought.size() ? brought[count] : object.AddComponent(*componentClass);
        componentClass->Read(fields, component, *this);
        ++count;
    };
    if (!value.IsList()) return read(value);
    for (Json fields : value) read(fields);
}

// A null takes effect at once. For text, the address of the field itself is kept, so what holds
// the field must neither move nor go before PointReferences, which may be several frames later.
void SceneReader::Bind(const Json& from, const ReferenceType& type, void* reference) {
    if (from.IsNull())
        type.Set(reference, nullptr);
    else if (from.IsText())
        m_bindings.push_back({from, &type, reference, m_reading});
    else
        from.ReportExpected("the path of a " + std::string(type.TargetName()));
}

void SceneReader::PointReferences() {
    for (const Binding& binding : m_bindings) {
        SceneObject* object = Find(binding.from.Text(), *binding.holder);
        if (!object) {
            binding.from.Report("there is no object \"" + std::string(binding.from.Text()) + "\"");
            continue;
        }
        // The object itself is tried first, then its components in order; the first that fits is
        // taken.
        bool found = binding.type->Set(binding.reference, object);
        for (Component* component : object->Components())
            found = found || binding.type->Set(binding.reference, component);
        if (!found)
            binding.from.Report("\"" + std::string(binding.from.Text()) + "\" has no " +
                                std::string(binding.type->TargetName()));
    }
}

// "../B" drops three characters and climbs once, leaving "B"; "../../B" climbs twice. ".." or "."
// alone leaves an empty path and gives the object reached. Climbing beyond the root gives none.
SceneObject* SceneReader::Find(std::string_view path, SceneObject& holder) const {
    SceneObject* from = &holder;
    if (path.starts_with("..")) {
        for (; from && path.starts_with(".."); from = from->Parent())
            path.remove_prefix(std::min<size_t>(3, path.size()));
    } else if (path.starts_with(".")) {
        path.remove_prefix(std::min<size_t>(2, path.size()));
    } else {
        // The scene being read comes first, so its own objects win over others of the same path.
        SceneObject* here = m_scene.Find(path);
        return here ? here : Scenes::FindObject(path);
    }
    return from && !path.empty() ? from->Find(path) : from;
}

}  // namespace engine
