#include "screens/tutorial/TutorialTomeUI.h"

#include "core/managers/GameManager.h"
#include "core/ui_states/UIStateController.h"
#include "engine/data/Fields.h"
#include "engine/kernel/Log.h"
#include "engine/kernel/SceneObject.h"

namespace Plotwright {

ENGINE_FIELDS(TutorialTomeUI)

// Also right after the menu from which the book was taken has closed.
TutorialTomeUI::Reading::Reading() {
    UIStateController::Instance()->SetUIState(TutorialTomeUI::Instance(), m_isOpen, false, true);
}

// It may still be about to open.
TutorialTomeUI::Reading::~Reading() {
    if (m_isOpen && !GameManager::IsQuitting())
        UIStateController::Instance()->SetUIState(nullptr, true, true);
}

void TutorialTomeUI::EnterState(engine::Component*) {
    engine::Log("Entering Tutorial Tome UI State");
    canvasGroupFader->SetIsVisible(true);
}

void TutorialTomeUI::ExitState(engine::Component*) { canvasGroupFader->SetIsVisible(false); }

}  // namespace Plotwright
