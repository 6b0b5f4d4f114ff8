#pragma once

#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "engine/data/Type.h"
#include "engine/kernel/Scene.h"

namespace engine {

// Reads authored scene objects. A scene's file is a list of them:
//
//     [{
//         "name": "Door", "position": [3, 2],       // also "active", "rotation" and "scale"
//         "template": "templates/Door.json",        // what stands here overrides what it brings
//         "Door": {"leadsTo": "Map002"},            // a component, by its class and its fields
//         "Light": [{"size": 1}, {"size": 3}],      // two of one class
//         "children": [{"name": "Light"}]
//     }]
//
// A reference names a scene object, or through it a component, by path: "A/B" from the file's top
// or from anywhere in the game, "./B" from the object that holds the reference, "../B" from that
// one's parent. An asset is named by its address, or stands there itself: {"maker": "Anna"}.
class SceneReader : public References {
public:
    // Into a scene that isn't live: a list of objects, or a single one.
    static void Read(const Json& objects, Scene& scene);

    // The same, one object after the other, and at last what they refer to.
    explicit SceneReader(Scene& scene) : m_scene(scene) {}
    void ReadObject(const Json& from, SceneObject* parent = nullptr);
    void PointReferences();

private:
    struct Binding {
        Json from;
        const ReferenceType* type;
        void* reference;
        SceneObject* holder;
    };

    void ReadMember(const Json& value, SceneObject& object);
    void ReadComponent(const Json& value, SceneObject& object);
    void ReadChildren(const Json& value, SceneObject& object);
    void ReadOver(const Json& from, SceneObject& object);
    void Bind(const Json& from, const ReferenceType& type, void* reference) override;
    SceneObject* Find(std::string_view path, SceneObject& holder) const;

    Scene& m_scene;
    SceneObject* m_reading = nullptr;
    std::vector<Binding> m_bindings;
};

}  // namespace engine
