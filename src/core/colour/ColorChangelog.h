#pragma once

#include <string>
#include <vector>

#include "engine/kernel/Object.h"
#include "engine/math/Color.h"

namespace Plotwright::ColorHelpers {

// How a colour came about, step by step, to be shown while debugging.
struct ColorChangelog {
    struct Entry {
        int indentLevel;
        std::string displayString;
        bool header;  // the entry names what follows, and has no colour
        engine::Ref<engine::Object> context;
        engine::Color color;
    };
    std::vector<Entry> entries;

    void AddEntry(int indentLevel, std::string displayString, engine::Color color) {
        entries.push_back({indentLevel, std::move(displayString), false, nullptr, color});
    }
    void AddHeader(int indentLevel, std::string displayString, engine::Object* context) {
        entries.push_back(
            {indentLevel, std::move(displayString), true, context, engine::Color::Clear()});
    }
};

}  // namespace Plotwright::ColorHelpers
