#pragma once

#include "engine/kernel/Object.h"

namespace engine {
template <class T>
struct TypeMaker;
}

namespace Plotwright {

// Its owner's private copy of an authored object, which is shared and has to stay as it is. The
// copy is made when it is first asked for, made anew when the source is another one, and goes with
// its owner. As a field it is authored like a reference to the source.
template <std::derived_from<engine::Object> T>
class ObjectRuntimeClone {
public:
    ObjectRuntimeClone(T* source = nullptr) : sourceObject(source) {}
    ObjectRuntimeClone(const ObjectRuntimeClone& other) : sourceObject(other.sourceObject) {}
    ObjectRuntimeClone& operator=(const ObjectRuntimeClone& other) {
        sourceObject = other.sourceObject;
        return *this;
    }
    ~ObjectRuntimeClone() { engine::Destroy(m_value); }

    engine::Ref<T> sourceObject;  // the first field: files are read into it as into a Ref

    // None when there is no source.
    T* value() {
        T* source = sourceObject;
        int32_t id = source ? source->InstanceId() : 0;
        if (std::exchange(m_sourceInstanceId, id) != id) {
            engine::Destroy(m_value);
            m_value = nullptr;
        }
        if (source && !m_value) m_value = engine::Copy(source);
        return m_value;
    }
    // The copy as it is now, if there is one.
    T* rawValueObject() const { return m_value; }

private:
    engine::Ref<T> m_value;
    int32_t m_sourceInstanceId = 0;  // when the copy was made
};

}  // namespace Plotwright

template <class T>
struct engine::TypeMaker<Plotwright::ObjectRuntimeClone<T>> : engine::TypeMaker<engine::Ref<T>> {};
