/*
 * Fills the cells of the friends screen and hands what the player taps on to CFriendCanvasManager.
 * Setdata stores the entry in player by way of ShowPlayer, and the click handlers later read the
 * id from that copy, so a recycled cell acts for whoever it was last filled with. The gift's
 * effect can outlive a refill through m_isEffectInit: PlayGiftEffect sets it, EffectEnable
 * respects it, and SetEffectOff clears it.
 */
#include "game/social/friends/friend_item.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_span.h"
#include "game/app/system/defines.h"
#include "game/common/time_units.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/shared_ui/player/profile_image_control.h"
#include "game/social/friends/friend_canvas_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

// The paths name child objects of the cell, so a child that is renamed or moved must be changed
// here too.
DESCRIBE(FriendCell, Component, FIELD(picture, "Profile/Picture"), FIELD(m_IntimacyButton, "Profile"),
         FIELD(m_GiveApButton, "Friend/GiveAp"), FIELD(m_TextLastTime, "Text/LastTime"), FIELD(m_TextLevel, "Level/Text"),
         FIELD(m_TextNicName, "Text/Nick"), FIELD(m_TextAgency, "Text/Agency"), FIELD(m_ApFX, "ApFx"), FIELD(m_ImageClickFx, "ClickFx"));
DESCRIBE(CFriendItem, FriendCell, FIELD(m_FriendListObj, "Friend"), FIELD(m_FriendRequesttObj, "Request"),
         FIELD(m_FriendAcceptObj, "Accept"), FIELD(m_ApButtonOff, "Friend/GiveAp/Sent"), FIELD(m_DeleteFriendButton, "Friend/Delete"),
         FIELD(m_RequestButton, "Request/Ask"), FIELD(m_YesAcceptButton, "Accept/Yes"), FIELD(m_NoAcceptNoButton, "Accept/No"));
DESCRIBE(FriendFacebookItem, FriendCell, FIELD(m_FacebookName, "Text/FacebookName"));
DESCRIBE(FriendItemList, Component, FIELD(mItemList, "."));

using enum FRIEND_TAB_TYPE;

// What the cells share.

static std::string SignedLastAccessText(long seconds) {
    TimeSpan away = TimeSpan::FromSeconds(double(seconds));
    // This setting caps the days: with a limit of 30, a player away for 45 days is shown as 30
    // days ago.
    long mostDays = CDefines::GetConfigureValue(CONFIGURE_TYPE::FRIEND_NOT_CONNECT);
    if (seconds > SecondsPerDay) return GetStringFormat("Common_Info_Day_Ago", std::min(long(away.Days()), mostDays));
    // Exactly one day is given in hours, since the branch above takes only longer times.
    if (seconds == SecondsPerDay) return GetStringFormat("Mail_Time_Remaining_Hour", HoursPerDay);
    if (away.Hours() >= 1) return GetStringFormat("Common_Info_Hour_Ago", away.Hours());
    return GetStringFormat("Common_Info_Min_Ago", away.Minutes());
}

// The other player's clock may be ahead of the server's.
std::string FriendCell::LastAccessText(long seconds) { return Replaced(SignedLastAccessText(seconds), "-", ""); }

void FriendCell::ShowPlayer(const CFriendItemInfo& entry) {
    // The entry is kept because the buttons act on it long after the list was filled.
    player = entry;
    picture->SetProfileImage(entry.m_ProfileIcon);
    m_TextLevel->SetText(std::to_string(entry.m_iLevel));
    m_TextNicName->SetPlayerText(entry.m_NickName);
    m_TextAgency->SetPlayerText(entry.m_Agency);
    SetLastTime(entry.m_LastTime);
    EffectEnable();
}

void FriendCell::SetLastTime(long seconds) { m_TextLastTime->SetText(LastAccessText(seconds)); }

void FriendCell::EffectEnable() {
    // A started effect is left alone, so the redraw that follows a gift does not cut it short.
    if (m_isEffectInit) return;
    m_ApFX->SetActive(false);
    m_ImageClickFx->SetActive(false);
}

void FriendCell::PlayGiftEffect() {
    m_isEffectInit = true;
    RestartEffect(m_ApFX);
    RestartEffect(m_ImageClickFx);
}

// The usual cell.

void CFriendItem::OnWake() {
    // All six buttons are bound once, whatever the tab; Setdata then shows only the group that
    // belongs to the current tab.
    m_DeleteFriendButton->Bind(this, &Self::OnClickDeleteFriend, LongRest);
    m_GiveApButton->Bind(this, &Self::OnclickApGive, LongRest);
    m_RequestButton->Bind(this, &Self::OnClickRequestFriend, LongRest);
    m_YesAcceptButton->Bind(this, &Self::OnClickYesAccept, LongRest);
    m_NoAcceptNoButton->Bind(this, &Self::OnClickNoAccept, LongRest);
    m_IntimacyButton->Bind(this, &Self::OnClickIntimacy, LongRest);
}

void CFriendItem::Setdata(const CFriendItemInfo& entry, FRIEND_TAB_TYPE tabType) {
    // This must come before ShowPlayer, which overwrites the old id and hides the effect if the
    // flag is clear. Only the same friend on the friends tab keeps a running effect; a cell that
    // passes from one friend to another loses it.
    if (entry.m_UserID != player.m_UserID || tabType != FRIEND_LIST) SetEffectOff();
    ShowPlayer(entry);
    m_FriendListObj->SetActive(tabType == FRIEND_LIST);
    m_FriendRequesttObj->SetActive(tabType == FRIEND_REQUEST);
    m_FriendAcceptObj->SetActive(tabType == FRIEND_ACCEPT);
    SetApState(entry.m_bApState);
}

void CFriendItem::SetApState(bool canSend) {
    // OnclickApGive reads this copy, so the flag and the picture of the button have to change
    // together.
    player.m_bApState = canSend;
    m_ApButtonOff->SetActive(!canSend);
}

void CFriendItem::OnClickDeleteFriend() { CFriendCanvasManager::Instance()->FriendDeletePopup(player.m_NickName, player.m_UserID); }

void CFriendItem::OnclickApGive() {
    // The button can still be tapped after a gift, so a friend who cannot receive one now is
    // turned away here, before any sound or request.
    if (!player.m_bApState) return;
    CSoundManager::PlayEffect(UI_Common_Friend_Fly);
    PlayGiftEffect();
    CFriendCanvasManager::Instance()->FriendApGive(player.m_UserID);
}

void CFriendItem::OnClickRequestFriend() {
    Ref<CFriendCanvasManager> screen = CFriendCanvasManager::Instance();
    // The limit of friends is checked here before asking, whereas Send_FriendAcceptYes does that
    // check itself.
    if (screen->CheckMyFriendCount()) screen->Send_FriendRequset(player.m_UserID);
}

void CFriendItem::OnClickYesAccept() { CFriendCanvasManager::Instance()->Send_FriendAcceptYes(player.m_UserID); }

void CFriendItem::OnClickNoAccept() { CFriendCanvasManager::Instance()->SendPacket_FriendAcceptNO(player.m_UserID); }

void CFriendItem::OnClickIntimacy() {
    // The profile button belongs to the cell on every tab, but it answers only while the friends
    // group is shown, which Setdata does for FRIEND_LIST alone.
    if (!m_FriendListObj->IsActiveSelf()) return;
    CSoundManager::PlayTouchSound();
    CFriendCanvasManager::Instance()->SendPacket_Intimacy(player.m_UserID, "");
}

// The social network's cell.

void FriendFacebookItem::OnWake() {
    m_GiveApButton->Bind(this, &Self::OnclickApGive, LongRest);
    m_IntimacyButton->Bind(this, &Self::OnClickIntimacy, LongRest);
}

void FriendFacebookItem::Setdata(const FBFriendItemInfo& entry, FRIEND_TAB_TYPE tabType) {
    // ShowPlayer keeps only the base part of the entry, so the two Facebook members are handled
    // separately below.
    ShowPlayer(entry);
    m_FBUserID = entry.m_FBUserID;
    m_FacebookName->SetPlayerText(entry.m_FBName);
    if (tabType != FRIEND_FACEBOOK_LIST) SetEffectOff();
}

void FriendFacebookItem::OnclickApGive() {
    CSoundManager::PlayTouchSound();
    PlayGiftEffect();
}

void FriendFacebookItem::OnClickIntimacy() {
    CSoundManager::PlayTouchSound();
    CFriendCanvasManager::Instance()->SendPacket_Intimacy(player.m_UserID, m_FacebookName->GetText());
}

} // namespace game
