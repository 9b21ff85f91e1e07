/*
 * Runs the comment area of a post, which has a heading with a reset button and a list of options.
 * Options are copied from a template row and reused for later choices. A tap on a row stores its
 * text and then its index, and the index is an observable value through which the owner learns of
 * the choice. The heading and the list open separately, and the area stays active as long as one
 * of them needs it.
 */
#include "game/phone/feed/mobile_common_wirte.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/phone/items/mobile_looks.h"
#include "game/phone/mobile_canvas_manager.h"
#include "game/phone/mobile_string_manager.h"
#include "game/shared_ui/player/popup_mobile_reset.h"

namespace game {
using BtnState = MobileCommonWirteItem::BtnState;

constexpr const char* STR_COMMENT = "Mobile_SNS_UI_007";

DESCRIBE(MobileCommonWirteItem, Component, FIELD(mTextInfo, "Text"), FIELD(mDefault, "None"), FIELD(mNoneSelect, "Off"),
         FIELD(mSelect, "Selected"), FIELD(mObjPastSelect, "Past"), FIELD(mSelectText), FIELD(mNotSelectText), FIELD(mDefaultText));
DESCRIBE(MobileCommonWirte, Component, FIELD(heading, "Heading"), FIELD(mTxtComment, "Heading/Text"), FIELD(mBtnReset, "Heading/Reset"),
         FIELD(mGroup, "Choices"), FIELD(mItem, "Choices/Choice"));

// The button is bound once to OnTap, which runs whatever action SetUI stored last, so a reused row
// needs no new binding.
void MobileCommonWirteItem::OnWake() { GetObject().Get<Button>()->Bind(this, &Self::OnTap); }

void MobileCommonWirteItem::OnTap() { tapped(); }

void MobileCommonWirteItem::SetUI(const std::string& text, int index, int hitCount, Callback onTap) {
    mIdx = index;
    tapped = onTap;
    // Only the first line of the option is shown. Without a line break, find returns npos and
    // substr keeps the whole text.
    mTextInfo->SetText(text.substr(0, text.find('\n')));
    mObjPastSelect->SetActive(hitCount == 1);
}

void MobileCommonWirteItem::SetState(BtnState state) {
    mSelect->SetActive(state == BtnState::Select);
    mNoneSelect->SetActive(state == BtnState::NonSelect);
    mDefault->SetActive(state == BtnState::Default);
    // The order must match BtnState, because the state is the index: Default, Select, NonSelect.
    Color colors[] = {mDefaultText, mSelectText, mNotSelectText};
    mTextInfo->SetColor(colors[int(state)]);
}

void MobileCommonWirte::OnWake() {
    // If the string is empty, the heading keeps the text it already has.
    if (std::string title = GetString(STR_COMMENT); !title.empty()) mTxtComment->SetText(title);
    mBtnReset->Bind(this, &Self::OnReset);
}

void MobileCommonWirte::Show(MEMBER_TYPE author, int branchCount) {
    SetActive(true);
    heading->SetActive(true);
    mBtnReset->SetActive(author != MEMBER_TYPE::USER && branchCount > 1);
}

void MobileCommonWirte::Hide() {
    heading->SetActive(false);
    SetActive(false);
}

void MobileCommonWirte::SetNormalUI(const MobileBaseDB& article, Callback onReset) {
    _MobileBaseDB = article;
    mActReset = onReset;
}

// The row may be given another post during the awaits, so the post and its callback are copied first.
Async<> MobileCommonWirte::OnReset() {
    if (!CMobileCanvasManager::IsReady()) co_return;
    MobileBaseDB post = _MobileBaseDB;
    Callback afterReset = mActReset;
    // Without the player's consent nothing is sent and the callback does not run.
    if (!co_await AskForReset()) co_return;
    co_await CMobileManager::Instance().ReqMobileReset(post.GroupID, post.Actor);
    afterReset();
}

void MobileCommonWirte::SetBranchOpenUI(const MobileBranchDB& choice) {
    // Rows left from an earlier choice are hidden first, since SetBranchItem only turns rows on.
    for (Ref<MobileCommonWirteItem> row : mItemList) row->SetActive(false);
    optionTexts.assign(choice.Branch.size(), "");
    for (int i = 0; i < int(choice.Branch.size()); ++i) SetBranchItem(choice.Branch[i], i);
    // Comes after the rows exist, because it also sets their look. With -1 they all take the
    // default one.
    SetSelectBranch(-1);
}

void MobileCommonWirte::IsShowSelect(bool isOpen) {
    mGroup->SetActive(isOpen);
    // Closing the options must not hide a heading that is showing, so the area goes inactive only
    // when both are closed.
    SetActive(isOpen || heading->IsActiveSelf());
}

// An option without a text keeps a hidden row, so that the others keep their numbers.
void MobileCommonWirte::SetBranchItem(const MobileBranchDB::BrancheInfo& option, int index) {
    // Indexes come in rising order from 0, so at most one row is missing here and the new one
    // lands at exactly this index.
    if (index >= int(mItemList.size())) mItemList.push_back(mItem->Copy(mGroup, Format("Choice{0}", index))->Get<MobileCommonWirteItem>());
    if (option.Short.empty()) return;
    std::string text = CMobileStringManager::GetString(option.Short);
    // If the key yields no string, the key itself serves as the text.
    optionTexts[index] = WithoutChoiceColors(text.empty() ? option.Short : text);
    Ref<MobileCommonWirteItem> row = mItemList[index];
    row->SetActive(true);
    auto choose = [this, index] {
        // The text has to be stored before the index, because whoever listens to the index reads
        // the text at that moment.
        GetSelectstring = optionTexts[index];
        SetSelectBranch(index);
    };
    row->SetUI(optionTexts[index], index, option.Hit, {this, choose});
}

void MobileCommonWirte::SetSelectBranch(int index) {
    mSelectBranchIdx = index;
    // With nothing chosen the rows look neutral. Once one is chosen, the rest take the look of
    // options not taken.
    BtnState others = index < 0 ? BtnState::Default : BtnState::NonSelect;
    for (int i = 0; i < int(mItemList.size()); ++i) mItemList[i]->SetState(i == index ? BtnState::Select : others);
}

} // namespace game
