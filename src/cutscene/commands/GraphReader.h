#pragma once

#include <string>
#include <vector>

#include "engine/data/Json.h"

namespace engine {
class References;
}  // namespace engine

namespace Plotwright {

class CutsceneScheme;

// Reads an authored command graph. A page is a list of commands in reading order:
//
//     {
//         "class": "CutsceneScheme",
//         "Main": [
//             {"name": "Knock", "Wait": 0.5},
//             {"Conditional": {
//                 "conditionalData": "[Inn.isOpen]",
//                 "nextCommand": [{"RunPage": "The landlord talks"}],
//                 "falseCommand": "Knock"
//             }},
//             {"Set": ["Inn.guests", 1, "Add"]},
//             {"Comment": "Who was let in comes here."}
//         ],
//         "The landlord talks": [...]
//     }
//
// docs/commands.md lists the commands. One is written as its name and the fields that differ from
// their defaults; a value or a list of values stands for its first fields. A run begins at the
// top of its page, or where the page has an "Entry"; an {"Entry": 3} is for runs that ask for
// the 3.
//
// A link that is left out leads to the command below; at the end of a page and right above an entry
// it leads nowhere. A link may also be
//   - a list of commands, whose end leads to the command below the one that has the link;
//   - the name of a command anywhere in the graph;
//   - null, which ends the run.
//
// A graph that stands in a scene file may be just the list of its only page. Its commands refer to
// scene objects as components do there.
void ReadGraph(const engine::Json& graph, CutsceneScheme& scheme, engine::References& references);

// The same for a graph whose pages stand apart. One without commands does nothing.
struct GraphPage {
    std::string name;
    engine::Json commands;
};
void ReadGraph(const std::vector<GraphPage>& pages, CutsceneScheme& scheme,
               engine::References& references);

}  // namespace Plotwright
