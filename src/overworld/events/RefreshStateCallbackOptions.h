/*
 * Carries one flag for each part of an event's state, so that whoever handles a refresh redoes
 * only what a change has touched. Empty braces pick the default constructor and leave all flags
 * false, a bool sets them alike, and a list sets those it names.
 */
#pragma once

#include <initializer_list>

namespace Plotwright {

// What of an event's state has changed.
struct RefreshStateCallbackOptions {
    enum class RefreshOption {
        MapPosition,
        CharacterGraphicSpriteInfo,
        Parsing,
        Other,
        MoveRouteInfo
    };

    RefreshStateCallbackOptions() = default;
    explicit RefreshStateCallbackOptions(bool all)
        : refreshPosition(all),
          refreshCharacterGraphicSpriteInfo(all),
          refreshParsing(all),
          refreshMoveRouteInfo(all),
          refreshOther(all) {}
    RefreshStateCallbackOptions(std::initializer_list<RefreshOption> options) {
        for (RefreshOption option : options) {
            // The flags are or-ed because each pass compares one option with every flag. With
            // {CharacterGraphicSpriteInfo, Other}, a plain assignment in the second pass would
            // clear the graphic flag again.
            refreshPosition |= option == RefreshOption::MapPosition;
            refreshCharacterGraphicSpriteInfo |=
                option == RefreshOption::CharacterGraphicSpriteInfo;
            refreshParsing |= option == RefreshOption::Parsing;
            refreshMoveRouteInfo |= option == RefreshOption::MoveRouteInfo;
            refreshOther |= option == RefreshOption::Other;
        }
    }

    bool refreshPosition = false;
    bool refreshCharacterGraphicSpriteInfo = false;
    bool refreshParsing = false;
    bool refreshMoveRouteInfo = false;
    bool refreshOther = false;

    // Whether anybody is told. A change of the cutscene's place alone is nobody's business.
    bool refreshAny() const {
        return refreshPosition || refreshCharacterGraphicSpriteInfo || refreshOther ||
               refreshMoveRouteInfo;
    }
};

}  // namespace Plotwright
