#pragma once

#include <vector>

#include "engine/data/Enum.h"
#include "engine/ui/Layout.h"

namespace engine {

// Lays out the rectangles of its active children, and wishes for the room that they need. It leaves
// a child that something else moves alone until the layout comes out differently.
class LayoutGroup : public LayoutController {
    ENGINE_CLASS(LayoutGroup, LayoutController)

public:
    enum class Alignment {
        UpperLeft,
        UpperCenter,
        UpperRight,
        MiddleLeft,
        MiddleCenter,
        MiddleRight,
        LowerLeft,
        LowerCenter,
        LowerRight
    };
    MEMBER_ENUM_NAMES(Alignment, UpperLeft, UpperCenter, UpperRight, MiddleLeft, MiddleCenter,
                      MiddleRight, LowerLeft, LowerCenter, LowerRight)

    Border padding;
    Alignment childAlignment = Alignment::UpperLeft;  // where there is room left

    void Lay(Axis axis) final;

protected:
    // A child's place along one axis, from the left or upper edge.
    struct Slot {
        RectTransform* child;
        float start, size;
        bool operator==(const Slot&) const = default;
    };
    virtual void FillSlots(Axis axis, std::vector<Slot>& slots) const = 0;

    std::vector<RectTransform*> LaidChildren() const;
    float PaddingBefore(Axis axis) const;
    float PaddingAlong(Axis axis) const;    // on both sides
    float RoomAlong(Axis axis) const;       // without the padding
    float AlignmentAlong(Axis axis) const;  // 0 to 1
    void EnableStep() override;

private:
    std::vector<Slot> m_slots[2];  // as they were laid last
};

// Common to VerticalLayoutGroup and HorizontalLayoutGroup.
class LinearLayoutGroup : public LayoutGroup {
    ENGINE_CLASS(LinearLayoutGroup, LayoutGroup)

public:
    float spacing = 0;
    // The group gives the children the sizes that they wish for. Otherwise they keep their own.
    bool controlsChildWidth = false, controlsChildHeight = false;
    // Shares out the room that is left, also to children that don't ask for it.
    bool expandsChildWidth = false, expandsChildHeight = false;

    SizeWish Wish(Axis axis) const override { return WishFor(Children(axis), axis); }

protected:
    virtual Axis Direction() const = 0;
    void FillSlots(Axis axis, std::vector<Slot>& slots) const override;

private:
    struct Child {
        RectTransform* rect;
        SizeWish wish;
    };
    bool Controls(Axis axis) const;
    std::vector<Child> Children(Axis axis) const;
    SizeWish WishFor(const std::vector<Child>& children, Axis axis) const;
    void FillAlong(const std::vector<Child>& children, std::vector<Slot>& slots) const;
    void FillAcross(const std::vector<Child>& children, std::vector<Slot>& slots) const;
};

// Its children stand under each other.
class VerticalLayoutGroup : public LinearLayoutGroup {
    ENGINE_CLASS(VerticalLayoutGroup, LinearLayoutGroup)
    Axis Direction() const override { return Axis::Vertical; }
};

// Its children stand side by side.
class HorizontalLayoutGroup : public LinearLayoutGroup {
    ENGINE_CLASS(HorizontalLayoutGroup, LinearLayoutGroup)
    Axis Direction() const override { return Axis::Horizontal; }
};

// Its children fill rows of equal cells.
class GridLayoutGroup : public LayoutGroup {
    ENGINE_CLASS(GridLayoutGroup, LayoutGroup)

public:
    Vector2 cellSize{100, 100};
    Vector2 spacing;
    int columns = 0;  // 0: as many as its width has room for

    SizeWish Wish(Axis axis) const override;

protected:
    void FillSlots(Axis axis, std::vector<Slot>& slots) const override;

private:
    int Columns() const;
};

}  // namespace engine
