// One layout alone, with samples where the game would fill in texts and rows. It is shown again whenever its file is saved.
#pragma once
#include "engine/core/object.h"

namespace host {

class LayoutPreview : public engine::Component {
    COMPONENT(LayoutPreview)
  public:
    // Shows a layout alone. Throws LayoutError.
    static void Open(const std::string& layout);

  private:
    void OnFrame() override;
    void Show();
    engine::Async<> RevealWhileBlank(engine::Ref<engine::Object> root);
    // Returns when the layout or the style sheet was last saved, whichever is later.
    std::int64_t LastSaveTime() const;

    std::string layout;
    std::int64_t shownVersion = 0;
};

} // namespace host
