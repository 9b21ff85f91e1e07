// The one way in which a popup comes to the screen and goes away again. Whoever opens one gets a handle to it and awaits its
// answer. What cannot be opened is reported, and the handle is none.
#pragma once
#include "engine/core/stage.h"
#include "game/common/types/reward_type.h"
#include "game/ui/openers/openers.h"
#include "game/ui/popup/download_popups.h"
#include "game/ui/popup/error_popups.h"
#include "game/ui/popup/popup.h"
#include "game/ui/popup/standard_popups.h"

namespace engine {
class Template;
}

namespace game {

// The layers, from below. Popups on Errors can be answered at any time. Only those on Popups and Errors are on the stack.
enum class PopupPlace { Popups, RewardEffects, Phone, ScreenRoot, Errors };

class CPopupManager : public Singleton<CPopupManager>, public StandardPopups, public ErrorPopups, public DownloadPopups, public Openers {
  public:
    // Opens a popup of this class: its layout has it, or gets it now. A theme's layout goes before the usual one.
    template <class P> static Ref<P> SetPopupUI(POPUP_TYPE type, PopupPlace place = PopupPlace::Popups, std::string themePath = "") {
        return static_cast<P*>(SetPopupUI(type, [](Object& layout) { return Ref<Popup>(layout.GetOrAdd<P>()); }, place, themePath).Get());
    }

    template <class P> static Ref<P> SetPopupUI() { return SetPopupUI<P>(P::Kind); }

    template <class P, class F> static Ref<P> SetPopupUI(F fill) { // not called when there is none
        Ref<P> popup = SetPopupUI<P>();
        if (popup) fill(*popup);
        return popup;
    }

    template <class P> static Ref<P> SetMobileNotificationsUI(POPUP_TYPE type) { // announces a phone event, in place of the last one
        return SetPopupUI<P>(type, PopupPlace::Phone);
    }

    // Loads the layout of a type without opening it. Returns null, and logs why, if there is none.
    static Ref<Template> CreatePopupUI(POPUP_TYPE type, std::string_view themePath = "");

    // Closes a popup without an answer, and empties the dynamic resource pool.
    static void RemovePopup(Ref<Popup> popup);
    static void RemoveCurrentPopup(); // the last one that was opened; a popup that goes by itself calls Close
    static void RemovePopupType(POPUP_TYPE type);
    static void RemoveAllPopup(); // but for a network error or, without one, those on Errors
    static void RemoveErrorPopup();
    static void RemoveMobileNoti();
    // Defined in shared_ui/player/openers.cpp.
    static void RemoveRewardEffectPopup(REWARD_TYPE type = REWARD_TYPE::NONE); // NONE: all

    static Ref<Popup> FindShowPopup(POPUP_TYPE type); // the oldest; none: there is none
    static std::vector<Ref<Popup>> GetPopupStack(); // oldest first
    static std::vector<Ref<Popup>> PopupsOn(PopupPlace place);
    static bool IsOpen(Ref<Popup> popup); // one that has been closed lives to the end of the frame
    // Returns the popup that was opened or brought to the front last. Once that has closed, it is the top of the stack.
    static Ref<Popup> GetCurrentPopup();

    // Makes the mailbox the current popup again.
    static void SetCurrentMailPopup(Ref<Popup> mail) { Instance().CurrentPopup = mail; }

    // Moves a popup of the ordinary layer above the others there. Its place on the stack stays.
    static void ToFront(Ref<Popup> popup);
    static bool HasSomePopup();
    static bool HasErrorPopup();
    static bool HasMobileNoti(); // an announced phone event
    static bool IsRewardEffectPopup();
    // Defined in shared_ui/player/openers.cpp.
    static std::vector<REWARD_TYPE> GetRewardEffectTypeList(); // that are showing

    static bool BackKeyEvent(); // true: a popup has taken it
    Value<POPUP_TYPE> LoadedPopup; // the last one to be opened

  private:
    using Maker = Ref<Popup> (*)(Object& layout);
    static Ref<Popup> SetPopupUI(POPUP_TYPE type, Maker make, PopupPlace place, std::string_view themePath);
    static void Discard(Ref<Popup> popup);
    std::vector<Ref<Popup>> PopupStack;
    Ref<Popup> CurrentPopup, mobilePopup;
};

} // namespace game
