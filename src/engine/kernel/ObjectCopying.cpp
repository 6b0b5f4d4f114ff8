/*
 * Copies scene objects, components and assets in two passes. The first builds the new tree and
 * notes in a map which copy belongs to which original; the assigned fields still refer to the
 * originals. The second goes through the copies' references and turns those that point into the
 * original tree to their twins. References to anything outside stay as they are. Only then does
 * Copy move the tree to its place beside living objects.
 */
#include <algorithm>
#include <unordered_map>

#include "engine/data/Type.h"
#include "engine/kernel/Asset.h"
#include "engine/kernel/Game.h"
#include "engine/kernel/SceneObject.h"
#include "engine/kernel/World.h"

namespace engine {
namespace {

using Copies = std::unordered_map<const Object*, Object*>;

// The tree is put together before anything in it comes alive.
SceneObject* CopyTree(const SceneObject& original, SceneObject* parent, Copies& copies) {
    SceneObject* copy = SceneObject::CreateUnborn(original.name, parent);
    copies[&original] = copy;
    copy->local = original.local;
    copy->SetActive(original.IsActiveItself());
    for (const Component* component : original.Components()) {
        Component* twin = copy->AddComponent(component->GetClass());
        component->GetClass().Assign(twin, component);
        copies[component] = twin;
    }
    // The same map goes down the whole tree, so a reference from one branch to another can be
    // resolved later.
    for (const SceneObject* child : original.Children()) CopyTree(*child, copy, copies);
    return copy;
}

void PointAtCopies(Object& copy, const Copies& copies);

Asset* AssetInPlace(const ReferenceType& type, Object* target) {
    // The cast is made only for a reference type that has an asset class; for others, and for an
    // empty reference, the result is none.
    auto* asset = type.AssetClass() ? static_cast<Asset*>(target) : nullptr;
    return asset && asset->standsInPlace ? asset : nullptr;
}

bool NamesAnyOf(Asset& asset, const Copies& copies) {
    bool does = false;
    asset.GetClass().VisitReferences(&asset, [&](const ReferenceType& type, void* reference) {
        // The visit can't be broken off, so once something is found the remaining references are
        // passed over as if empty.
        Object* target = does ? nullptr : type.Get(reference);
        if (!target) return;
        Asset* inner = AssetInPlace(type, target);
        // Also looks into assets that stand in place inside this one, however deep.
        does = copies.contains(target) || (inner && NamesAnyOf(*inner, copies));
    });
    return does;
}

// Copies share what stands in place in the original, unless it names something in there.
Asset* CopyInPlace(const Asset& original, const Copies& copies) {
    auto* copy = static_cast<Asset*>(original.GetClass().create());
    original.GetClass().Assign(copy, &original);
    copy->name = original.name;
    copy->standsInPlace = true;
    // May come back here for an asset nested in this one, which then gets a copy of its own as
    // well.
    PointAtCopies(*copy, copies);
    return copy;
}

void PointAtCopies(Object& copy, const Copies& copies) {
    copy.GetClass().VisitReferences(&copy, [&](const ReferenceType& type, void* reference) {
        Object* target = type.Get(reference);
        // An empty reference isn't in the map and isn't an asset in place, so it stays empty.
        auto found = copies.find(target);
        if (found != copies.end())
            type.Set(reference, found->second);
        else if (Asset* asset = AssetInPlace(type, target); asset && NamesAnyOf(*asset, copies))
            type.Set(reference, CopyInPlace(*asset, copies));
    });
}

}  // namespace

SceneObject* CopyUnborn(const SceneObject* original) {
    Copies copies;
    SceneObject* copy = CopyTree(*original, nullptr, copies);
    // Has to wait for the whole tree: a component on the root may refer to a child that was copied
    // after it.
    for (auto& [from, to] : copies)
        if (auto* component = dynamic_cast<Component*>(to)) PointAtCopies(*component, copies);
    return copy;
}

SceneObject* Copy(const SceneObject* original, SceneObject* parent) {
    SceneObject* copy = CopyUnborn(original);
    // Without a parent the copy becomes a root of the active scene.
    copy->MoveTo(parent, parent ? nullptr : Scenes::Active());
    return copy;
}

Object* CopyObject(const Object* original) {
    if (auto* object = dynamic_cast<const SceneObject*>(original))
        return Copy(object, object->Parent());
    if (auto* component = dynamic_cast<const Component*>(original)) {
        // A component's copy sits on a copy of its object.
        const auto& components = component->Owner()->Components();
        // The twins were added in the same order, so the third component here, index 2, is also
        // index 2 on the copy.
        auto index = std::ranges::find(components, component) - components.begin();
        SceneObject* object = Copy(component->Owner(), component->Owner()->Parent());
        return object->Components()[static_cast<size_t>(index)];
    }
    Object* copy = original->GetClass().create();
    original->GetClass().Assign(copy, original);
    // The map holds just this pair, so a reference to itself turns to the copy and other objects
    // stay shared.
    PointAtCopies(*copy, {{original, copy}});
    return copy;
}

}  // namespace engine
