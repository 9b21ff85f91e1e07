// One layout alone, with samples where the game would fill in texts and rows. It is shown again whenever its file is saved.
#pragma once
#include "engine/core/object.h"

namespace host {

class LayoutPreview : public engine::Component {
    COMPONENT(LayoutPreview)
  public:
    static void Open(const std::string& layout); // throws LayoutError

  private:
    void OnFrame() override;
    void Show();
    engine::Async<> RevealWhileBlank(engine::Ref<engine::Object> root);
    std::int64_t SavedAt() const; // the layout or the style sheet, whichever was last
    std::string layout;
    std::int64_t shown = 0;
};

} // namespace host
