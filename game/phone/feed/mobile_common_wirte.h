// The comment area of a post: the heading with its reset button, and the comments among which the player chooses.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/common/records/mobile_records.h"
#include <string>
#include <vector>

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class MobileCommonWirteItem : public Component {
    COMPONENT(MobileCommonWirteItem)
  public:
    enum class BtnState { Default, Select, NonSelect };

    void SetUI(const std::string& text, int hitCount);
    void SetState(BtnState state);

  private:
    Ref<Text> mTextInfo;
    Ref<Object> mSelect, mNoneSelect, mDefault, mObjPastSelect;
    Color mSelectText, mNotSelectText, mDefaultText;
};

class MobileCommonWirte : public Component {
    COMPONENT(MobileCommonWirte)
  public:
    // Shows the heading of an answered post, or nothing.
    void ShowHeading(bool isShown, bool offersReset);
    // Lists the options of a choice, with none of them chosen.
    void SetBranchOpenUI(const MobileBranchDB& choice);
    void CloseChoices();

    // The chosen option, or -1, and its text.
    Value<int> mSelectBranchIdx = -1;
    std::string GetSelectstring;
    Ref<Button> mBtnReset;

  private:
    void SetBranchItem(const MobileBranchDB::BrancheInfo& option, int index);
    void SetSelectBranch(int index);

    Ref<Object> heading, mGroup, mItem;
    std::vector<Ref<MobileCommonWirteItem>> mItemList;
    std::vector<std::string> optionTexts;
};

} // namespace game
