// The replies below a post.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include <vector>

namespace game {
using namespace engine;

class MobileComment;

class MobileCommentListCtrl : public Component {
    COMPONENT(MobileCommentListCtrl)
  public:
    // Shows the replies in their order.
    void SetUI(const std::vector<MobileBaseDB>& replies);

    void Hide() { SetActive(false); }

  private:
    Ref<Object> mComment;
    std::vector<Ref<MobileComment>> listComments;
};

} // namespace game
