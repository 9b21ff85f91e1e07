/*
 * Fills the popup in one pass from Init and then animates the intimacy gauge in coroutines. Init
 * decides whether the gauge applies, ShowGauge writes its texts, and SetSlider plays one or two
 * runs of FillGauge. The gauge compares the values before the gain (preIntimacy, preIntimacyLevel)
 * with those after it (Intimacy, IntimacyLevel), so the member must hold both by the time Init is
 * called.
 */
#include "game/shared_ui/player/popup_mobile_result.h"
#include "engine/core/describe.h"
#include "engine/core/geometry.h"
#include "engine/tween/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member.h"
#include "game/player/state/player_data_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/shared_ui/player/mobile_sprites.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

constexpr const char* BTN_TEXT_KEY = "Common_OK";
constexpr float GlowInSeconds = 0.3f, FillSeconds = 1, GlowOutSeconds = 0.1f;

// Has to be a macro: it joins the string literal that follows it, which a constant would not do.
#define SLOT "Box/MemberIntimacyGauge/SlotMemberIntimacy/"
const POPUP_TYPE PopupMobileResult::Kind = POPUP_TYPE::MOBILE_RESULT;
DESCRIBE(PopupMobileResult, Popup, FIELD(mImgIcon, "Box/CharacterInfo/iconMask/imgIcon"), FIELD(mImgBG, "Box/CharacterInfo/iconMask/imgBG"),
         FIELD(mCompleteTitleImg, "Box/Title/TitleImg"), FIELD(IntimacyObj, "Box/MemberIntimacyGauge"), FIELD(mMemberIcon, SLOT "memImg"),
         FIELD(mLevelText, SLOT "FriendlyLevelInfo/LevelCount"), FIELD(mAddIntimacy, SLOT "GuageCount"),
         FIELD(mIntimacySlider, SLOT "Slider"), FIELD(mGaugeEffectObj, SLOT "Slider/Handle Slide Area/Fx_LevelUP_ProgressBar01"),
         FIELD(mOKBtn, "Box/BtnLayout/BtnNext"), FIELD(mOKBtnText, "Box/BtnLayout/BtnNext/Text"));

void PopupMobileResult::Init(MEMBER_TYPE memberType, Ref<CMember> member, const std::string& buttonKey, long gain) {
    CSoundManager::PlayEffect(UI_chapter_Reward);
    mImgIcon->SetSprite(MobileMemberSprite(memberType));
    mImgBG->SetActive(false);
    mCompleteTitleImg->SetActive(true);
    mOKBtnText->SetText(GetString(buttonKey.empty() ? BTN_TEXT_KEY : buttonKey));
    mOKBtn->Bind(this, &Self::OnBackKeyPress);
    bool hasGauge = memberType != MEMBER_TYPE::MEMBER_QUELT && memberType != MEMBER_TYPE::USER && gain != 0;
    IntimacyObj->SetActive(hasGauge);
    if (hasGauge) ShowGauge(memberType, member, gain);
}

// Turns off the parent of the image that Init activates, so it works before or after Init.
void PopupMobileResult::UseOnlyAgency() { GetObject().Find("Box/Title")->SetActive(false); }

void PopupMobileResult::ShowGauge(MEMBER_TYPE memberType, Ref<CMember> member, long gain) {
    mMemberIcon->SetSprite(CardImages::GetFriendlySprite(memberType));
    mLevelText->SetText(member ? std::to_string(member->preIntimacyLevel) : "");
    mAddIntimacy->SetText("+" + CountTexts::GetThousandCommaText(gain));
    mGaugeEffectObj->SetScale({0, 0, 0});
    // Without a member the icon and the gain stay visible, the level is blank, and the bar is left
    // alone.
    if (!member) return;
    // Neither task is awaited, so the level popup does not wait for the bar to fill.
    RunWhileAlive(SetSlider(member, gain));
    if (member->preIntimacyLevel < member->IntimacyLevel)
        RunWhileAlive(PlayerPopups::IntimacyLevelAsObservable(memberType, member->preIntimacyLevel, member->IntimacyLevel));
}

// A rise of several levels fills the bar once, and then goes on at the current level.
Async<> PopupMobileResult::SetSlider(Ref<CMember> member, long gain) {
    const IntimacyExpData* before = CPlayerDataManager::GetIntimacyData(member->preIntimacyLevel);
    // The old level's Exp is the length of the bar. Without it there is no scale to draw on, so
    // the bar stays as it is.
    if (member->preIntimacyLevel < 1 || !before) co_return;
    float cap = float(before->Exp);
    int level = member->IntimacyLevel;
    float from = DivideOrZero(float(member->preIntimacy), cap);
    if (member->preIntimacyLevel != level) {
        // With 80 of 100 before and a gain of 50, the bar runs from 0.8 to min(130, 100) / 100 =
        // 1. If the new level then holds 30 of 200, the second run goes from 0 to 0.15.
        float reached = DivideOrZero(std::min(float(member->preIntimacy + gain), cap), cap);
        co_await FillGauge(from, reached);
        // A gain too small to fill the old level ends here, and the text keeps the old level
        // although the member's level differs.
        if (reached < 1 || !CPlayerDataManager::GetIntimacyData(level)) co_return;
        mLevelText->SetNumber(level);
        from = 0;
    }
    co_await FillGauge(from, DivideOrZero(float(member->Intimacy), float(member->Intimacy_Max)));
    mLevelText->SetNumber(level);
}

Async<> PopupMobileResult::FillGauge(float from, float to) {
    mIntimacySlider->SetValue(from);
    mGaugeEffectObj->SetScale({0, 0, 0});
    // Not awaited, so the glow grows while the bar is already moving. The next line holds back the
    // fading until the bar has arrived.
    ScaleTo(*mGaugeEffectObj, {1, 1, 1}, GlowInSeconds);
    co_await mIntimacySlider->SlideTo(to, FillSeconds);
    ScaleTo(*mGaugeEffectObj, {0, 0, 0}, GlowOutSeconds);
}

} // namespace game
