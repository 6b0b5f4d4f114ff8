#pragma once

#include <memory>
#include <optional>

namespace Plotwright {

// A cell for a value that may be missing. Copies share the cell: what one of them looks up, all of
// them have.
template <class T>
class DataHolder {
public:
    bool HasValue() const { return m_data->has_value(); }
    const T& Value() const { return m_data->value(); }  // throws when there is none
    void SetValue(T value) { *m_data = std::move(value); }
    void Clear() { m_data->reset(); }

private:
    std::shared_ptr<std::optional<T>> m_data = std::make_shared<std::optional<T>>();
};

}  // namespace Plotwright
