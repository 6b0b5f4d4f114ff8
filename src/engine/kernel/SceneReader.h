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
    // Reads a list of objects, or a single one, into a scene that isn't live.
    static void Read(const Json& objects, Scene& scene);

    // The same, one object after the other, at any depth.
    SceneReader(const Json& objects, Scene& scene);
    // Gives false when that was the last one, and all that they refer to has been found.
    bool ReadNext();
    float Progress() const;  // roughly, 0 to 1

private:
    struct Binding {
        Json from;
        const ReferenceType* type;
        void* reference;
        SceneObject* holder;
    };

    // An object that is still to be read, depth first: the next one is the last.
    struct Waiting {
        Json from;
        SceneObject* parent;
        SceneObject* brought;  // by a template; none: it is to be made
    };

    void Add(const Json& objects, SceneObject* parent, std::vector<SceneObject*> brought);
    SceneObject& Make(const Json& from, SceneObject* parent);
    void PointReferences();
    void ReadMember(const Json& value, SceneObject& object);
    void ReadComponent(const Json& value, SceneObject& object);
    void ReadOver(const Json& from, SceneObject& object);
    void Bind(const Json& from, const ReferenceType& type, void* reference) override;
    SceneObject* Find(std::string_view path, SceneObject& holder) const;

    Scene& m_scene;
    SceneObject* m_reading = nullptr;
    std::vector<Waiting> m_waiting;
    size_t m_countRead = 0;
    std::vector<Binding> m_bindings;
};

}  // namespace engine
