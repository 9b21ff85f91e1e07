/*
 * Runs the search row and reports to the screen through events. Typing switches the search and
 * clear buttons and limits the text's length; a tap on search raises SearchWanted, and one on
 * refresh raises RefreshWanted. No list is touched here, and only the invitation is started
 * directly.
 */
#include "game/social/friends/friend_search_bar.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/settings/invitation.h"

namespace game {

DESCRIBE(FriendSearchBar, Component, FIELD(m_inputField, "InputField"), FIELD(m_objSearchCloseButton, "Button_Clear"),
         FIELD(m_FriendSeachButton, "Button_search/On"), FIELD(m_ObjFriendSeachButtonOff, "Button_search/Off"),
         FIELD(m_RequestRefreshButton, "Button_Refresh"), FIELD(m_SmsFriendButton, "Button_InviteFriends"));

// Cuts at the edge of a character.
static std::string_view CutToBytes(std::string_view text, size_t bytes) {
    // In UTF-8, every byte of a character after its first has the form 10xxxxxx.
    auto isContinuation = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (bytes < text.size() && bytes > 0 && isContinuation(text[bytes])) --bytes;
    // One ASCII letter and 33 three-byte characters make 100 bytes. Cut to 99, the end would fall
    // inside the last character, so it moves back to 97.
    return text.substr(0, bytes);
}

void FriendSearchBar::OnWake() {
    m_inputField->typed.Bind(this, &Self::OnTyped);
    // This button gets no lock time, as it only empties the field.
    m_objSearchCloseButton->Bind(this, &Self::OnClick_SearchCancelButton);
    m_FriendSeachButton->Bind(this, &Self::OnClick_SearchButton, FriendButtonLockSeconds);
    m_RequestRefreshButton->Bind(this, &Self::OnRefresh, FriendButtonLockSeconds);
    m_SmsFriendButton->Bind(this, &Self::OnClickSMS, FriendButtonLockSeconds);
}

void FriendSearchBar::OnClick_SearchCancelButton() { m_inputField->SetText(""); }

void FriendSearchBar::SetRefreshEnabled(bool isEnabled) { m_RequestRefreshButton->SetInteractable(isEnabled); }

void FriendSearchBar::OnTyped(const std::string& text) {
    constexpr size_t MaxSearchBytes = 99;
    m_objSearchCloseButton->SetActive(!text.empty());
    m_FriendSeachButton->SetActive(!text.empty());
    m_ObjFriendSeachButtonOff->SetActive(text.empty());
    if (text.size() > MaxSearchBytes) m_inputField->SetText(std::string(CutToBytes(text, MaxSearchBytes)));
}

void FriendSearchBar::OnClick_SearchButton() {
    // "Ann Bob" is sent as "Ann,Bob", and an empty field raises nothing.
    if (std::string words = Replaced(m_inputField->GetText(), " ", ","); !words.empty()) SearchWanted(words);
}

void FriendSearchBar::OnRefresh() { RefreshWanted(true); }

void FriendSearchBar::OnClickSMS() { RunWhileAlive(Invitation::Offer()); }

} // namespace game
