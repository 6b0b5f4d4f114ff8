// Carries new and changed texts of game/ into its localization table. tools/update-texts runs it in
// the project's folder.

#include "engine/kernel/Game.h"
#include "services/localization/AuthoredTexts.h"

int main() {
    engine::Options options;
    options.headless = true;
    options.frameTime = 1.0 / 60;
    options.scene = "";
    engine::Game game(options);
    return Plotwright::UpdateLocalizationTable() ? 0 : 1;
}
