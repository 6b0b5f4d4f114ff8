#pragma once

#include "database/assets/CharacterGraphicSpriteInfo.h"
#include "engine/kernel/SceneObject.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace Plotwright {

class RPGAnimator;

// Shows everybody who is drawn, each beside their name and at the game's own size: who walks the
// maps and what can become of things there, then the faces, then the enemies of the database, who
// bear one animation after the other. Accept turns the page.
class ArtGallery : public engine::Component {
    ENGINE_CLASS(ArtGallery, engine::Component)

public:
    std::vector<std::string> standing;  // sheets of things, which show what they can be in place
    engine::Ref<RPGAnimator> animator;

protected:
    void FirstFrameStep() override;
    void FrameStep() override;

private:
    void BeginPage();
    void ShowPage(size_t page);
    // Hangs a picture up behind the last one, on a new page if this one is full. Its feet stand in
    // the middle of a room of that size.
    struct Picture {
        engine::Image* image;
        engine::Label* label;
    };
    Picture Hang(const std::string& name, engine::Sprite* sprite, engine::Vector2 room);

    engine::Routine Walk(CharacterGraphicSpriteInfo looks, engine::Image& image);
    engine::Routine GoOneWay(CharacterGraphicSpriteInfo& looks, engine::Image& image,
                             bool isDashing);
    engine::Routine ShowAnimations();
    engine::Routine Turn(CharacterGraphicSpriteInfo looks, Picture picture);

    std::vector<engine::Ref<engine::SceneObject>> m_pages;
    std::vector<Picture> m_enemies;
    size_t m_shownPage = 0;
    engine::Vector2 m_nextPlace;  // on the last page, from its upper left corner
};

}  // namespace Plotwright
