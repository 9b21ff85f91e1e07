#include "game/phone/feed/mobile_common_wirte.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/media/sound_manager.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_string_manager.h"

namespace game {
using BtnState = MobileCommonWirteItem::BtnState;

DESCRIBE(MobileCommonWirteItem, Component, FIELD(mTextInfo, "Text"), FIELD(mDefault, "None"), FIELD(mNoneSelect, "Off"),
         FIELD(mSelect, "Selected"), FIELD(mObjPastSelect, "Past"), FIELD(mSelectText), FIELD(mNotSelectText), FIELD(mDefaultText));
DESCRIBE(MobileCommonWirte, Component, FIELD(heading, "Heading"), FIELD(mBtnReset, "Heading/Reset"), FIELD(mGroup, "Choices"),
         FIELD(mItem, "Choices/Choice"));

void MobileCommonWirteItem::SetUI(const std::string& text, int hitCount) {
    mTextInfo->SetText(text.substr(0, text.find('\n')));
    mObjPastSelect->SetActive(hitCount == 1);
}

void MobileCommonWirteItem::SetState(BtnState state) {
    mSelect->SetActive(state == BtnState::Select);
    mNoneSelect->SetActive(state == BtnState::NonSelect);
    mDefault->SetActive(state == BtnState::Default);
    const Color colors[] = {mDefaultText, mSelectText, mNotSelectText};
    mTextInfo->SetColor(colors[int(state)]);
}

void MobileCommonWirte::ShowHeading(bool isShown, bool offersReset) {
    CloseChoices();
    SetActive(isShown);
    heading->SetActive(isShown);
    mBtnReset->SetActive(offersReset);
}

void MobileCommonWirte::SetBranchOpenUI(const MobileBranchDB& choice) {
    SetActive(true);
    mGroup->SetActive(true);
    for (Ref<MobileCommonWirteItem> row : mItemList) row->SetActive(false);
    optionTexts.assign(choice.Branch.size(), "");
    for (int i = 0; i < int(choice.Branch.size()); ++i) SetBranchItem(choice.Branch[i], i);
    SetSelectBranch(-1);
}

void MobileCommonWirte::CloseChoices() {
    mGroup->SetActive(false);
    SetActive(heading->IsActiveSelf());
}

// An option without a text keeps a hidden row, so that the others keep their numbers.
void MobileCommonWirte::SetBranchItem(const MobileBranchDB::BrancheInfo& option, int index) {
    if (index >= int(mItemList.size())) mItemList.push_back(mItem->Copy(mGroup, Format("Choice{0}", index))->Get<MobileCommonWirteItem>());
    if (option.Short.empty()) return;
    const std::string text = CMobileStringManager::GetString(option.Short);
    optionTexts[index] = WithoutChoiceColors(text.empty() ? option.Short : text);
    Ref<MobileCommonWirteItem> row = mItemList[index];
    row->SetActive(true);
    row->SetUI(optionTexts[index], option.Hit);
    row->GetObject().Get<Button>()->Bind(this, [this, index] {
        CSoundManager::PlayTouchSound();
        GetSelectstring = optionTexts[index];
        SetSelectBranch(index);
    });
}

void MobileCommonWirte::SetSelectBranch(int index) {
    mSelectBranchIdx = index;
    const BtnState others = index < 0 ? BtnState::Default : BtnState::NonSelect;
    for (int i = 0; i < int(mItemList.size()); ++i) mItemList[i]->SetState(i == index ? BtnState::Select : others);
}

} // namespace game
