// One reply below a post.
#pragma once
#include "engine/core/object.h"
#include "game/common/records/mobile_records.h"
#include <string>

namespace engine {
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileComment : public Component {
    COMPONENT(MobileComment)
  public:
    // Shows a reply behind the name of its author.
    void SetUI(const MobileBaseDB& reply);
    // Shows two texts that are coloured already. The rest of the line takes the player's or the members' colour.
    void SetUI(const std::string& name, const std::string& comment, bool isMe);

    void Hide() { SetActive(false); }

    // Returns a comment with its mentions of the player, its hashtags and the feed's tags in the colour of links.
    static std::string WithLinks(const std::string& comment);

  private:
    Ref<Text> mTxtComment;
};

} // namespace game
