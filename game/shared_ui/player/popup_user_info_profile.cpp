/*
 * Binds the player's live values to the views and sends the player's edits to the server. The Show
 * methods run through these bindings, while the save methods write to no view, so a new name or
 * picture appears when the value in CPlayer changes. The save methods are static and find the
 * editing popups by type, so they need no open profile. Introductions pass through InOneLine and
 * InTwoLines, which turn one form into the other.
 */
#include "game/shared_ui/player/popup_user_info_profile.h"
#include "engine/device/device.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/app/system/defines.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/member_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/player/member_intimacy_gauge.h"
#include "game/shared_ui/player/profile_image_control.h"
#include "game/ui/openers/player_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"

namespace game {

const POPUP_TYPE PopupUserInfoProfile::Kind = POPUP_TYPE::USERINFO_PROFILE;
DESCRIBE(PopupUserInfoProfile, Popup, FIELD(ProfileObject, "Box"), FIELD(Gauges, "Box/List"), FIELD(CloseButton, "Box/Close"),
         FIELD(ProfileButton, "Box/Top/Profile"), FIELD(ProfileImage, "Box/Top/Profile/UserInfo"),
         FIELD(ExpRing, "Box/Top/Profile/ExpGauge"), FIELD(UserNameButton, "Box/Top/About/Name"),
         FIELD(UserName, "Box/Top/About/Name/Text"), FIELD(Level, "Box/Top/About/Level/Value"), FIELD(Exp, "Box/Top/About/Level/Exp"),
         FIELD(ExpGauge, "Box/Top/About/Gauge"), FIELD(IntroduceMentButton, "Box/Words"), FIELD(IntroduceMent, "Box/Words/Text"),
         FIELD(MycodeValue, "Box/Code/Value"), FIELD(InviteBtn, "Box/Code/Copy"), FIELD(MemberSpriteSerializableDictionary.list));

void PopupUserInfoProfile::OnWake() {
    const CPlayer& player = CPlayer::Instance();
    player.NickName.Bind(this, &PopupUserInfoProfile::ShowName);
    player.IntroduceMent.Bind(this, &PopupUserInfoProfile::ShowIntroduction);
    player.ProfileImage.Bind(this, &PopupUserInfoProfile::ShowPicture);
    // Only EXP triggers a redraw. Level and MAX_EXP are read at that moment, so they must be up to
    // date before EXP changes.
    player.EXP.Bind(this, &PopupUserInfoProfile::ShowExperience);
    MycodeValue->SetText(CPlayer::GetStatusLoginValue(PLAYER_STATUS::SOVEL));
    SetIntimacy();
    CloseButton->Bind(this, &PopupUserInfoProfile::OnBackKeyPress);
    ProfileButton->Bind(this, &PopupUserInfoProfile::ResetPicture);
    IntroduceMentButton->Bind(this, &PopupUserInfoProfile::EditIntroduction);
    UserNameButton->Bind(this, &PopupUserInfoProfile::EditName);
    InviteBtn->Bind(this, &PopupUserInfoProfile::CopyCode);
}

void PopupUserInfoProfile::OnBackKeyPress() {
    Close();
    // Passes the same flag as SetIntimacy, so the gauges released are the ones it could have
    // filled. This runs after Close, which therefore must not destroy the popup at once.
    for (Ref<MemberIntimacyGauge> gauge : Gauges->AllInChildren<MemberIntimacyGauge>(true)) gauge->Release();
    CSoundManager::PlayTouchSound();
}

void PopupUserInfoProfile::SetIntimacy() {
    std::vector<Ref<MemberIntimacyGauge>> gauges = Gauges->AllInChildren<MemberIntimacyGauge>(true);
    // Pairs gauges and members by position, so the order in the layout decides who appears where.
    // With five gauges and seven members the last two members are left out; with more gauges than
    // members the spare ones keep their layout state.
    for (size_t i = 0; i < gauges.size() && i < std::size(CDefines::Member_Show_List); ++i) {
        MEMBER_TYPE member = CDefines::Member_Show_List[i];
        gauges[i]->SetData(MemberSpriteSerializableDictionary.SpriteOf(member), CMemberManager::GetMemberData(member));
    }
}

void PopupUserInfoProfile::ShowName(std::string name) { UserName->SetPlayerText(name); }

void PopupUserInfoProfile::ShowIntroduction(std::string text) {
    // The placeholder is the game's own string, so it skips the line splitting done for a player's
    // text.
    if (text.empty()) IntroduceMent->SetText(GetString("Common_UI_002"));
    else IntroduceMent->SetPlayerText(InTwoLines(text));
}

void PopupUserInfoProfile::ShowPicture() { ProfileImage->SetProfileImage(ProfileImageControl::CurrentPicture()); }

void PopupUserInfoProfile::ShowExperience() {
    const CPlayer& player = CPlayer::Instance();
    // With 250 of 1,000 experience the ring and the bar both stand at 0.25, and the text reads
    // "250/1,000".
    float part = DivideOrZero(float(player.EXP), float(player.MAX_EXP));
    ExpRing->SetFill(part);
    ExpGauge->SetValue(part);
    Level->SetNumber(player.Level);
    Exp->SetText(CountTexts::GetThousandCommaText(player.EXP) + "/" + CountTexts::GetThousandCommaText(player.MAX_EXP));
}

std::string PopupUserInfoProfile::InOneLine(std::string_view text) {
    std::string line(text);
    // Line breaks go before the cut, so they do not use up any of the MAX_CHAR units.
    std::erase_if(line, [](char c) { return c == '\n' || c == '\r'; });
    return std::string(Cut(line, MAX_CHAR));
}

std::string PopupUserInfoProfile::InTwoLines(std::string_view text) {
    std::string line = InOneLine(text);
    // Length counts UTF-16 units, but insert needs a position in bytes, which is the size of the
    // cut part. For 30 letters of two bytes each, the first 25 take 50 bytes, so the break goes in
    // at byte 50. A text of exactly 25 units stays on one line. Text that was already split comes
    // out the same, since InOneLine removes the old break first.
    if (Length(line) > WORD_WARP) line.insert(Cut(line, WORD_WARP).size(), "\n");
    return line;
}

void PopupUserInfoProfile::EditIntroduction() { PlayerPopups::UserInfoIntroduction(this); }

void PopupUserInfoProfile::EditName() {
    // Marks the start of a change. SaveUserName logs the end only on success, so an abandoned or
    // refused change leaves a start without an end.
    CorvaneLog::SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin::Profile);
    PlayerPopups::UserNameChange(this);
}

Async<> PopupUserInfoProfile::ResetPicture() {
    long usual = CDefines::GetConfigureValue(CONFIGURE_TYPE::DEFAULT_PROFILE_IMAGE);
    // CurrentPicture also returns the default when nothing has been chosen, so that case gets the
    // notice too and sends no request.
    if (ProfileImageControl::CurrentPicture() == usual) {
        CPopupManager::Alert("Popup_Player_Default_Already");
        co_return;
    }
    Ref<BasePopup> question = CPopupManager::ShowTwoButton("Popup_Player_Default_Icon_Desc", "Common_Cancel", "Common_OK");
    if (co_await question->Confirmed()) co_await SaveProfileImage(usual);
}

Async<> PopupUserInfoProfile::CopyCode() {
    Device::Instance().SetClipboard(CPlayer::GetStatusLoginValue(PLAYER_STATUS::SOVEL));
    co_await CPopupManager::ShowTitleNotice("Common_UI_011", "Common_UI_012", ButtonLayOutType::ONE, "Common_OK")->Answer();
}

// Returns what became of a request. Every refusal has been shown to the player, except for a prohibited word.
static Async<ERROR_CODE> Outcome(Async<PacketAnswer> answer) {
    // Turns a refusal into a plain value so that callers can compare codes. Exceptions of other
    // types still pass through to the caller.
    try {
        co_await answer;
    } catch (const PacketException& refusal) {
        co_return refusal.ErrorCode;
    }
    co_return ERROR_CODE::SUCCESS;
}

Async<> PopupUserInfoProfile::SaveIntroduceMent(std::string text) {
    // SaveProfileImage uses the same packet with only the picture set. Each request fills just the
    // fields it changes and leaves the rest at their defaults.
    CS_USERINFO_PROFILE request{.desc = text, .lang = Sender::Language()};
    ERROR_CODE outcome = co_await Outcome(Send(request));
    // The editor closes only on success, so after a refusal the player's text is still there to
    // correct.
    if (outcome == ERROR_CODE::SUCCESS) CPopupManager::RemovePopupType(POPUP_TYPE::USERINFO_PROFILE_INTRODUCTION);
    if (outcome == ERROR_CODE::PROHIBITED_WORD) CPopupManager::Alert("Common_Profile_Info_Prohibit");
}

Async<> PopupUserInfoProfile::SaveUserName(std::string name) {
    CS_USERINFO_USERNAME request{.nick = name};
    ERROR_CODE outcome = co_await Outcome(Send(request));
    if (outcome == ERROR_CODE::SUCCESS) {
        CorvaneLog::SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin::Profile);
        CPopupManager::RemovePopupType(POPUP_TYPE::USERINFO_USERNAME_CHANGE);
    }
    if (outcome == ERROR_CODE::PROHIBITED_WORD)
        CPopupManager::ShowTitleNotice("Common_Info_Push", "Account_Nick_Cannot_Usable", ButtonLayOutType::ONE, "Common_OK");
}

Async<> PopupUserInfoProfile::SaveProfileImage(long id) {
    // Compares with the stored value, not with CurrentPicture, so a player who has chosen nothing
    // can still save the default picture explicitly.
    if (id == CPlayer::Instance().ProfileImage) co_return;
    CS_USERINFO_PROFILE request{.pic = id};
    if (co_await Outcome(Send(request)) != ERROR_CODE::SUCCESS) co_return;
    // A picture that is a resource has no card, and then there is nothing to mark.
    if (Ref<CMemberCardItem> card = CInventoryManager::GetMemberCard(id)) card->ProfileUsed = 1;
}

} // namespace game
