/*
 * Fills the home screen's placeholder for an empty list with the tab's text and, after the
 * tutorial, a tip whose edge is moved to that tab.
 */
#include "game/phone/home/mobile_empty.h"
#include "engine/core/describe.h"
#include "engine/ui/text.h"
#include "game/common/types/tutorial_step.h"
#include "game/data/resources/strings.h"
#include "game/tutorial/tutorial_manager.h"

namespace game {
using enum MOBILE_UI_TYPE;

constexpr const char *STR_SMS_EMPTY = "Mobile_SMS_UI_001", *STR_SMS_TIP = "Mobile_SMS_UI_002";
constexpr const char *STR_CALL_EMPTY = "Mobile_Call_UI_001", *STR_CALL_TIP = "Mobile_Call_UI_002";
constexpr const char *STR_SNS_EMPTY = "Mobile_SNS_UI_001", *STR_SNS_TIP = "Mobile_SNS_UI_002";
// The distance between the middles of two tabs.
constexpr float TabWidth = 288;

DESCRIBE(TipBox, Component, FIELD(mTxtTip, "Text"), FIELD(mRtEdge, "BgEdge"));
DESCRIBE(MobileEmpty, Component, FIELD(mTxtEmpty, "text"), FIELD(mTipBox, "EmptyListTipBox"));

void TipBox::SetTipBox(MOBILE_UI_TYPE tab) {
    SetActive(true);
    // The edge is placed relative to the middle tab: -288 for SMS, 0 for CALL and 288 for SNS.
    if (tab == SMS) ShowTip(STR_SMS_TIP, -TabWidth);
    else if (tab == CALL) ShowTip(STR_CALL_TIP, 0);
    else if (tab == SNS) ShowTip(STR_SNS_TIP, TabWidth);
}

void TipBox::ShowTip(const char* key, float edgeX) {
    mTxtTip->SetText(GetString(key));
    // Only the sideways position changes; the vertical one is kept from the layout.
    mRtEdge->SetPosition({edgeX, mRtEdge->GetPlacement().position.y, 0});
}

void MobileEmpty::Show(MOBILE_UI_TYPE tab) {
    SetActive(true);
    // The comparison is strict: during the PhoneHome step itself the tip is still hidden.
    if (TutorialManager::Instance().CurrentStep > TutorialSteps::PhoneHome) mTipBox->SetTipBox(tab);
    else mTipBox->SetActive(false);
    // Any other tab leaves the previous text in place.
    if (tab == SMS) mTxtEmpty->SetText(GetString(STR_SMS_EMPTY));
    else if (tab == CALL) mTxtEmpty->SetText(GetString(STR_CALL_EMPTY));
    else if (tab == SNS) mTxtEmpty->SetText(GetString(STR_SNS_EMPTY));
}

} // namespace game
