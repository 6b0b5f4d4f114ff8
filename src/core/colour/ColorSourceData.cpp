/*
 * Builds a colour from a stack of layers. CombineColorSourceData walks them from the lowest on;
 * for each, GetColor fetches a source colour and runs it through the component modifiers, and
 * CombineColors then merges it by the weight from GetColorLerpValue. A source in the scene is
 * found by its path on first use and kept in a mutable member, so even these const methods can
 * write to the layer.
 */
#include "core/colour/ColorSourceData.h"

#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/Scene.h"
#include "engine/math/Hsv.h"

namespace Plotwright::ColorHelpers {

ENGINE_FIELDS(ColorSourceData::ColorCurveData, x, y, z, a)
ENGINE_FIELDS(ColorSourceData, combineMode, colorSource, colorLerpCurve, constantColor, gradient,
              colorCurveData, hierarchyPath, alphaAffectsColorLerp, alphaMode, valueId,
              componentModifiers)

// Several objects may share a path, and some of them be inactive.
static const engine::SceneObject* FindActive(const std::vector<engine::SceneObject*>& objects,
                                             std::string_view path) {
    // Goes depth first and backtracks: for "A/B", an active A without an active B is passed over
    // and the next A is tried.
    size_t end = path.find('/');
    for (const engine::SceneObject* object : objects) {
        if (!object->IsActive() || object->name != path.substr(0, end)) continue;
        if (end == path.npos) return object;
        if (auto* found = FindActive(object->Children(), path.substr(end + 1))) return found;
    }
    return nullptr;
}

static IColorSourceBehaviour* FindColorSource(const std::string& hierarchyPath) {
    const engine::SceneObject* object = FindActive(engine::Scenes::AllRoots(), hierarchyPath);
    if (!object) {
        engine::LogError("ColorSourceData: Could not find Game Object at hierarchyPath:\n" +
                         hierarchyPath);
        return nullptr;
    }
    // Only the first active object on the path is asked; if it has no source component, others
    // with the same path aren't tried.
    auto* source = object->GetComponent<IColorSourceBehaviour>();
    if (!source)
        engine::LogError("ColorSourceData: No ColorSourceBehaviour attached to Game Object \"" +
                             object->name + "\" at hierarchyPath:\n" + hierarchyPath,
                         object);
    return source;
}

engine::Color ColorSourceData::GetColorSourceBehaviourValue() const {
    // A failed search leaves the member null, so the next call searches again and can find an
    // object that has become active since. Until then the source counts as black.
    if (!colorSourceBehaviour) colorSourceBehaviour = FindColorSource(hierarchyPath);
    return colorSourceBehaviour ? colorSourceBehaviour->GetColorSourceValue(valueId)
                                : engine::Color::Black();
}

engine::Color ColorSourceData::GetSourceColor(engine::Color startColor, engine::Color prevColor,
                                              float time) const {
    const auto& [x, y, z, a] = colorCurveData;
    switch (colorSource) {
        case ColorSource::Constant:
            return constantColor;
        case ColorSource::Gradient:
            return gradient.At(time);
        case ColorSource::RGBCurve:
            return {x.At(time), y.At(time), z.At(time), a.At(time)};
        case ColorSource::HSVCurve:
            return engine::Hsv{x.At(time), y.At(time), z.At(time)}.ToColor().WithAlpha(a.At(time));
        case ColorSource::StartColor:
            return startColor;
        case ColorSource::ColorSourceBehaviour:
            return GetColorFromAlphaMode(GetColorSourceBehaviourValue(), alphaMode);
        // PreviousColor ends here, and so does a value that the enumeration doesn't know.
        default:
            return prevColor;
    }
}

engine::Color ColorSourceData::GetColor(engine::Color startColor, engine::Color prevColor,
                                        float time, ColorChangelog* log, int indentLevel) const {
    engine::Color color = GetSourceColor(startColor, prevColor, time);
    // Logs the source colour before the modifiers; the entries below show what each of them made
    // of it, one level deeper. The merged colour isn't logged here.
    if (log) log->AddEntry(indentLevel, GetLogString(), color);
    for (const ColorComponentModifierData& modifier : componentModifiers) {
        color = modifier.ApplyTo(color, time);
        if (log) log->AddEntry(indentLevel + 1, modifier.GetLogString(), color);
    }
    return color;
}

float ColorSourceData::GetColorLerpValue(float time) const {
    const float weight = colorLerpCurve.At(time);
    if (colorSource != ColorSource::ColorSourceBehaviour || !alphaAffectsColorLerp) return weight;
    // Takes the source's own alpha, before alphaMode: a curve at 0.5 and an alpha of 0.4 give 0.2,
    // even if the mode discards alpha for the colour.
    return weight * GetColorSourceBehaviourValue().a;
}

std::string ColorSourceData::GetLogString() const {
    const std::string source = engine::EnumName(colorSource);
    switch (combineMode) {
        case CombineMode::Set:
            return "Set to " + source;
        case CombineMode::Add:
            return "Add " + source;
        case CombineMode::Multiply:
            return "Multply by " + source;
        case CombineMode::Subtract:
            return "Subtract " + source;
        case CombineMode::AddLooped:
            return "Add (looped) " + source;
        case CombineMode::SubtractLooped:
            return "Subtract (looped) " + source;
    }
    return "";
}

engine::Color CombineColorSourceData(const std::vector<ColorSourceData>& data,
                                     engine::Color startColor, float time, ColorChangelog* log,
                                     int indentLevel) {
    engine::Color color = startColor;
    for (const ColorSourceData& layer : data) {
        // Each layer gets both the untouched start and the running colour. A red of 0.2, with 0.6
        // added at weight 0.5, becomes 0.5; multiplied by 0.5 at full weight, 0.25. A third layer
        // that takes StartColor still sees 0.2.
        const engine::Color own = layer.GetColor(startColor, color, time, log, indentLevel);
        color = CombineColors(color, own, layer.combineMode, layer.GetColorLerpValue(time));
    }
    return color;
}

}  // namespace Plotwright::ColorHelpers
