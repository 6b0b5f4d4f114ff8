/*
 * Reads an animation and makes it ready to play: numbers of cells become sprites, and an animation
 * that repeats another gets its frames from that one. ReadJson does this in a fixed order, first
 * the fields, then the pictures, then the repetition, and checks the frame numbers last.
 * RepeatedAt later builds a copy for other places with the same Repeat, so both lay out their
 * frames alike.
 */
#include "database/assets/AnimationData.h"

#include <algorithm>
#include <cmath>

#include "database/records/RecordId.h"
#include "engine/data/Fields.h"

namespace Plotwright {

using engine::Json;

ENGINE_FIELDS(SoundEffect, audioClip, volume, pitch, pan)
ENGINE_FIELDS(AnimationEvent, frame, flashType, flashColor, flashDuration, se, lightbarClip)
ENGINE_FIELDS(AnimationData, cells, speedMultiplier, position, frames, lands, timings, repeats,
              places, animation1Hue, animation2Hue)
ENGINE_FIELDS(AnimationData::FrameData, elements)
ENGINE_FIELDS(AnimationData::ElementFrameData, cell, x, y, scale, angle, flipX, alpha, blendType,
              hue, sprite)

using engine::Vector2Int;

namespace {

// What is repeated hits with the one in the middle, unless its file says when.
int LandsOf(const AnimationData& repeated, const std::vector<Vector2Int>& places) {
    // The middle copy starts size / 2 frames late: a hit at frame 2 with three places comes at 2 +
    // 1 = 3. A repeated animation that hits at its end, -1, stays that way.
    return repeated.lands < 0 ? -1 : repeated.lands + static_cast<int>(places.size()) / 2;
}

}  // namespace

void AnimationData::FrameData::ReadFrom(const Json& from, engine::References& references) {
    if (from.IsList())
        return engine::TypeOf<decltype(elements)>().Read(from, &elements, references);
    engine::TypeOf<int>().Read(from, &elements.emplace_back().cell, references);
}

// `from` is what the file has for the frame: the number of a cell, or a list.
void AnimationData::FindPictures(FrameData& frame, const Json& from) const {
    const auto* sheet = cells.empty() ? nullptr : Load<engine::Texture>(cells);
    // A sheet of 5 columns and 4 rows has the cells 0 to 19. Without a sheet this is -1, so that
    // any cell from 0 up is reported.
    const int last = sheet ? sheet->columns * sheet->rows - 1 : -1;
    auto place = from.begin();
    // Run this once for a frame, because it multiplies the scale: a sprite 96 wide halves it, as
    // 96 / 192 = 0.5. An element whose cell is -1 keeps the sprite that its file gave it, if any.
    for (ElementFrameData& element : frame.elements) {
        const Json written = from.IsList() ? *place : from;
        if (from.IsList()) ++place;
        const std::string cell = std::to_string(element.cell);
        if (element.cell > last)
            written.Report("there is no cell " + cell + " in \"" + cells + "\"");
        else if (element.cell >= 0)
            element.sprite = Load<engine::Sprite>(cells + "#" + cell);
        // Whoever plays it stretches each picture to the size of a cell.
        if (element.sprite) element.scale *= element.sprite->Size().x / ANIM_CELL_SIZE;
    }
}

void AnimationData::ReadJson(const Json& content) {
    Asset::ReadJson(content);
    id = FindRecordId(Table::Animations, name);
    if (id == 0) content.Report("database/Animations.json lacks the animation \"" + name + "\"");
    // One report is enough here; going on would add one for each numbered cell.
    if (!cells.empty() && !Load<engine::Texture>(cells))
        return content["cells"].Report("there is no picture \"" + cells + "\"");
    for (size_t frame = 0; const Json from : content["frames"])
        if (frame < frames.size()) FindPictures(frames[frame++], from);
    if (repeats) {
        if (lands < 0) lands = LandsOf(*repeats, places);
        Repeat();
    }
    // Counted after Repeat, which replaces the frames. A frame of -1 passes the check.
    const int last = static_cast<int>(frames.size()) - 1;
    auto check = [last](int frame, const Json& place) {
        if (frame > last)
            place.Report("there is no frame " + std::to_string(frame) + ": they go from 0 to " +
                         std::to_string(last));
    };
    check(lands, content["lands"]);
    for (size_t event = 0; const Json from : content["timings"])
        if (event < timings.size()) check(timings[event++].frame, from);
}

void AnimationData::Repeat() {
    const AnimationData& other = *repeats;
    speedMultiplier = other.speedMultiplier;
    // Timings of its own win over those of the repeated animation. In a copy from RepeatedAt they
    // are filled already and stay as they are.
    if (timings.empty()) timings = other.timings;
    frames.clear();
    for (size_t place = 0; place < places.size(); ++place) {
        // Each further place adds one frame: four frames at three places make 4, then 5, then 6.
        // Resizing keeps what earlier places put in, so the copies overlap.
        frames.resize(place + other.frames.size());
        for (size_t i = 0; i < other.frames.size(); ++i)
            for (ElementFrameData element : other.frames[i].elements) {
                element.x += places[place].x;
                element.y += places[place].y;
                frames[place + i].elements.push_back(element);
            }
    }
}

engine::Ref<AnimationData> AnimationData::RepeatedAt(std::vector<Vector2Int> there) const {
    AnimationData* copy = engine::Copy(this);
    copy->GoWithLastRef();
    copy->id = id;
    copy->places.clear();
    // Only x counts for nearness, and each target is taken once. Places at x -140, 0 and 140 with
    // targets at 100 and -100 give -100, then 100. With more targets than places, the places start
    // over.
    for (size_t i = 0; !there.empty() && !places.empty(); ++i) {
        const int x = places[i % places.size()].x;
        auto next = std::ranges::min_element(
            there, {}, [x](Vector2Int place) { return std::abs(place.x - x); });
        copy->places.push_back(*next);
        there.erase(next);
    }
    // `repeats` must be set here. A hit at the default frame moves with the number of places, from
    // 3 with three places to 2 with one if the repeated animation hits at 2; another frame stays.
    if (lands == LandsOf(*repeats, places)) copy->lands = LandsOf(*repeats, copy->places);
    copy->Repeat();
    return copy;
}

}  // namespace Plotwright
