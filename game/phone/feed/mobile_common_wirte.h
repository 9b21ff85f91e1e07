// The comment area of a post: the heading with its reset button, and the comments among which the player chooses.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/app/core/callback.h"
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

    // Shows an option, and takes the action of a tap. The mark of an earlier choice shows for a count of exactly 1.
    void SetUI(const std::string& text, int index, int hitCount, Callback onTap);
    void SetState(BtnState state);

    int mIdx = -1;

  private:
    void OnWake() override;
    void OnTap();

    Callback tapped;
    Ref<Text> mTextInfo;
    Ref<Object> mSelect, mNoneSelect, mDefault, mObjPastSelect;
    Color mSelectText, mNotSelectText, mDefaultText;
};

class MobileCommonWirte : public Component {
    COMPONENT(MobileCommonWirte)
  public:
    // Shows the heading of an answered post. A member's post with more than one choice point offers its reset.
    void Show(MEMBER_TYPE author, int branchCount);
    void Hide();
    // Takes the post that the reset button resets, and what to do once it has been reset.
    void SetNormalUI(const MobileBaseDB& article, Callback onReset);
    // Lists the options of a choice, with none of them chosen. IsShowSelect shows them.
    void SetBranchOpenUI(const MobileBranchDB& choice);
    // Marks an option as the chosen one, or with -1 none.
    void SetSelectBranch(int index);

    // Opens or closes the list of options.
    void IsShowSelect(bool isOpen);

    // The chosen option, or -1, and its text.
    Value<int> mSelectBranchIdx = -1;
    std::string GetSelectstring;

  private:
    void OnWake() override;
    void SetBranchItem(const MobileBranchDB::BrancheInfo& option, int index);
    Async<> OnReset();

    Ref<Object> heading, mGroup, mItem;
    Ref<Text> mTxtComment;
    Ref<Button> mBtnReset;
    std::vector<Ref<MobileCommonWirteItem>> mItemList;
    std::vector<std::string> optionTexts;
    MobileBaseDB _MobileBaseDB;
    Callback mActReset;
};

} // namespace game
