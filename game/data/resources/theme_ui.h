// The screens that a theme may have its own layouts for.
#pragma once

namespace game {

struct ThemeUI {
    static constexpr const char *MAIN_LOBBY_UI = "MainLobby", *MOBILE_MAIN = "MainUI", *MOBILE_SMS = "SMSUI", *MOBILE_HUD = "MobileHUD",
                                *PHOTOALBUM_COLLECTIONUI = "CollectionsUIObject", *STORY_MEMBER_SELECT = "Popup_MemberSelect";
};

} // namespace game
