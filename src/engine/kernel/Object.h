#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <utility>

#include "engine/data/Describe.h"
#include "engine/data/TypeName.h"

namespace engine {

class Object;

// Outlives its object, so that whoever still refers to the object can tell that it is gone.
struct Life {
    Object* object;
    int references = 1;  // the object's own and one for each Ref
};

// Everything the engine keeps: scene objects, components and assets. It can be copied and
// destroyed; once destroyed it reads as none wherever a Ref points at it.
class Object {
public:
    Object();
    virtual ~Object();
    Object(const Object&) = delete;
    Object& operator=(const Object&) = delete;

    // The id is above 0 for what a scene or file brought, and negative for what was made at run
    // time. No game uses one twice.
    int32_t InstanceId() const { return m_instanceId; }
    virtual const std::string& Name() const = 0;
    virtual const Class& GetClass() const = 0;
    bool IsDestroyed() const { return !m_life->object; }
    bool IsReferred() const { return m_life->references > 1; }

protected:
    // Runs once, at the moment the object begins to read as none.
    virtual void OnGone() {}

private:
    template <class T>
    friend class Ref;
    friend class World;
    void ReadAsNone();

    Life* m_life;
    int32_t m_instanceId;
};

// What a Ref to none throws when it is followed.
[[noreturn]] void ThrowEmptyRef(std::string_view targetName);

// A reference to an object, or to what an object offers as an interface. It doesn't keep the
// object alive: it reads as none once the object is destroyed. Files may leave references out or
// name what isn't there, so following one that is empty throws: it ends the step or routine that
// did it, and the game goes on.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : m_target(target) {
        if (!target) return;
        if constexpr (std::derived_from<T, Object>)
            Hold(static_cast<Object*>(target)->m_life);
        else
            Hold(dynamic_cast<Object*>(target)->m_life);
    }
    template <class U>
    requires std::derived_from<U, T> Ref(const Ref<U>& other) : Ref(static_cast<T*>(other.Get())) {}
    Ref(const Ref& other) : m_target(other.m_target) { Hold(other.m_life); }
    Ref(Ref&& other) noexcept
        : m_life(std::exchange(other.m_life, nullptr)), m_target(other.m_target) {}
    ~Ref() { Release(); }
    Ref& operator=(Ref other) noexcept {
        std::swap(m_life, other.m_life);
        std::swap(m_target, other.m_target);
        return *this;
    }

    T* Get() const { return m_life && m_life->object ? m_target : nullptr; }
    operator T*() const { return Get(); }
    T* operator->() const { return &**this; }
    T& operator*() const {
        T* target = Get();
        if (!target) [[unlikely]]
            ThrowEmptyRef(ShortName(TypeName<T>()));
        return *target;
    }

private:
    void Hold(Life* life) {
        if ((m_life = life)) ++life->references;
    }
    void Release() {
        if (m_life && --m_life->references == 0) delete m_life;
    }

    Life* m_life = nullptr;
    T* m_target = nullptr;
};

// Takes the object away at the end of the frame. A component goes alone, a scene object with its
// components and children.
void Destroy(Object* object);
// Takes it away now: it reads as none when this returns. Its memory stays until the frame's end.
void DestroyAtOnce(Object* object);

// A copy with the current values of the described fields. References inside what is copied point
// at the copy. A copied scene object stands beside the original and is awake when this returns.
Object* CopyObject(const Object* original);
template <class T>
T* Copy(const T* original) {
    return static_cast<T*>(CopyObject(original));
}

}  // namespace engine
