#pragma once

#include <vector>

#include "database/assets/SoundEffect.h"
#include "database/records/BlendType.h"
#include "database/records/Records.h"
#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/picture/Sprite.h"
#include "services/feedback/LightbarClip.h"

namespace Plotwright {

// Something that happens at a frame of an animation: a flash, a sound.
class AnimationEvent {
    ENGINE_RECORD(AnimationEvent)

    static constexpr float ANIM_FRAMES_PER_SECOND = 15;
    enum class FlashType { None, Target, Screen, HideTarget };
    MEMBER_ENUM_NAMES(FlashType, None, Target, Screen, HideTarget)

    int frame = 0;  // counted from 0
    FlashType flashType = FlashType::None;
    engine::Color flashColor;
    int flashDuration = 0;  // in frames of the animation
    engine::Ref<SoundEffect> se;
    engine::Ref<LightbarClip> lightbarClip;

    float GetDurationInSeconds() const { return flashDuration / ANIM_FRAMES_PER_SECOND; }
};

// An animation over somebody who is hit, healed or enchanted. Its file:
//
//     {
//         "class": "AnimationData",
//         "cells": "art/animations/Slash.png",       a picture that is cut into parts
//         "frames": [0, 1, [{"cell": 2, "x": -20}, {"cell": 2, "x": 20, "flipX": true}], 3],
//         "lands": 2,
//         "timings": [{"frame": 2, "se": {"audioClip": "sound/battle/Slash.ogg"},
//                      "flashType": "Target", "flashColor": "#ffcc00", "flashDuration": 4}]
//     }
//
// A frame is the number of a cell, or a list of cells with their places. What is to reach several
// at once can repeat another animation across the width, each a frame later than the one before. In
// a battle it lands on whoever is there instead, in the order of the places:
//
//     {
//         "class": "AnimationData",
//         "repeats": "database/animations/Slash.json",
//         "places": [[-140, 0], [0, 0], [140, 0]]
//     }
class AnimationData : public engine::Asset, public IRURUrezaDatabaseElement {
    ENGINE_CLASS(AnimationData, engine::Asset)

public:
    static constexpr int ANIM_CELL_SIZE = 192;
    enum class Position { Head, Center, Feet, Screen };
    MEMBER_ENUM_NAMES(Position, Head, Center, Feet, Screen)

    // One picture in a frame.
    struct ElementFrameData {
        ENGINE_RECORD(ElementFrameData)
        engine::Ref<engine::Sprite> sprite;
        int cell = -1;     // in files, in place of a sprite
        int x = 0, y = 0;  // in pixels, y downward
        float scale = 1;   // of a cell's size; in files, of the picture's own
        float angle = 0;   // in degrees
        bool flipX = false;
        float alpha = 1;
        BlendType blendType = BlendType::Normal;
        float hue = 0;
    };
    struct FrameData {
        ENGINE_RECORD(FrameData)
        std::vector<ElementFrameData> elements;

        void ReadFrom(const engine::Json& from, engine::References& references);
    };

    int id = 0;         // in Animations.json
    std::string cells;  // the picture that the numbers of cells mean
    float speedMultiplier = 1;
    Position position = Position::Center;
    std::vector<FrameData> frames;
    // With this frame it hits: what it does shows then, while the rest plays on. -1: at its end.
    int lands = -1;
    std::vector<AnimationEvent> timings;
    engine::Ref<AnimationData> repeats;
    std::vector<engine::Vector2Int> places;  // where it does, in pixels, y downward
    float animation1Hue = 0, animation2Hue = 0;

    int GetWordCount() const override { return 0; }
    // The same, but repeated there. Each of `places` in turn stands for whoever is next to it.
    engine::Ref<AnimationData> RepeatedAt(std::vector<engine::Vector2Int> there) const;

private:
    void ReadJson(const engine::Json& content) override;
    void FindPictures(FrameData& frame, const engine::Json& from) const;
    void Repeat();
};

}  // namespace Plotwright
