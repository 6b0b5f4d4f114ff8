#include "engine/data/Fields.h"
#include "engine/kernel/Need.h"
#include "engine/kernel/TextAsset.h"
#include "engine/ui/Label.h"

namespace Plotwright {

// Shows a text file in the label beside it, as it stands: notices that nobody may change or
// translate.
class ShowTextFile : public engine::Component {
    ENGINE_CLASS(ShowTextFile, engine::Component)

public:
    engine::Ref<engine::TextAsset> file;

protected:
    void WakeStep() override { engine::Need<engine::Label>(*Owner()).text = file->text; }
};
ENGINE_FIELDS(ShowTextFile, file)

}  // namespace Plotwright
