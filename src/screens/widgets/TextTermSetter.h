#pragma once

#include "database/text/TermReference.h"
#include "engine/kernel/Component.h"

namespace engine {
class Label;
}

namespace Plotwright {

// Shows a term in the label beside it, in the current language:
//     "TextTermSetter": {"termReference": ["Command", "Item"]}
class TextTermSetter : public engine::Component {
    ENGINE_CLASS(TextTermSetter, engine::Component)

public:
    TermReference termReference;
    TermReplacementParameters termReplacementParameters;

    void RefreshText();

protected:
    void EnableStep() override;
    void DisableStep() override;

private:
    engine::Label* targetText();
    engine::Ref<engine::Label> m_targetText;
};

}  // namespace Plotwright
