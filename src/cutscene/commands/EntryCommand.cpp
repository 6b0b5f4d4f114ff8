/*
 * Decides whether an entry suits a run, by comparing its page and pageEntryParams with what the
 * context asks for. CutsceneScheme::GetEntryCommand puts both questions to each entry in turn and
 * prefers a match to a default. Validation looks for entries on the same page that ask for the
 * same thing.
 */
#include "cutscene/commands/EntryCommand.h"

#include "cutscene/commands/CutsceneScheme.h"
#include "cutscene/parsing/CutsceneContext.h"
#include "engine/data/Fields.h"

namespace Plotwright {

COMMAND_FIELDS(EntryCommand, controlFlowColor, pageEntryParams)

void EntryCommand::PropertyDefinition(Properties& properties) const {
    properties.infoString = engine::EnumName(pageEntryParams.pageEntryType);
}

bool EntryCommand::MatchesCutsceneContext(const CutsceneContext& context) const {
    // The cheap tests come first, so the values of disabled entries and of entries on other pages
    // aren't evaluated.
    return commandEnabled && page == context.cutsceneParams.page &&
           pageEntryParams.Matches(context.cutsceneParams.pageEntryParams, context);
}

bool EntryCommand::IsValidDefaultEntryCommand(const CutsceneContext& context) const {
    return commandEnabled && page == context.cutsceneParams.page &&
           pageEntryParams.pageEntryType == PageEntryType::Default;
}

void EntryCommand::OnValidateData(const CutsceneScheme& scheme, int) {
    for (Command* other : scheme.Commands()) {
        auto* entry = dynamic_cast<EntryCommand*>(other);
        // The scheme already lists this entry while it is validated, so it has to leave itself
        // out. Two equal entries added in one batch each report the other.
        if (entry && entry != this && entry->page == page &&
            PageEntryParams::DataEquals(pageEntryParams, entry->pageEntryParams))
            AddEditorError(
                "Another Command on this page has identical entry data. The EntryCommand that gets "
                "chosen will be unpredictable");
    }
}

}  // namespace Plotwright
