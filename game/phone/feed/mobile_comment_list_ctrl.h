// The replies below a post.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include <string>
#include <vector>

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileCommentListCtrl : public Component {
    COMPONENT(MobileCommentListCtrl)
  public:
    void SetUI(const std::vector<MobileBaseDB>& replies);
    // Returns a comment with its mentions of the player, its hashtags and the feed's tags in the colour of links.
    static std::string WithLinks(const std::string& comment);

  private:
    Ref<Text> mComment;
    std::vector<Ref<Text>> listComments;
};

} // namespace game
