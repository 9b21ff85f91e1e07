// Opens and closes all popups. Each feature's openers are in a header of ui/openers/: GachaPopups::ShowGachaPopup(). An opener returns a
// handle whose answer can be awaited, or null, with a log line, if the layout is missing.
#pragma once
#include "game/common/singleton.h"
#include "game/common/types/reward_type.h"
#include "game/ui/popup/error_popups.h"
#include "game/ui/popup/popup.h"
#include "game/ui/popup/standard_popups.h"

namespace engine {
class Template;
}

namespace game {

// The layers, from below. Popups on Errors can be answered at any time. Only those on Popups and Errors are on the stack.
enum class PopupPlace { Popups, RewardEffects, Phone, ScreenRoot, Errors };

class CPopupManager : public Singleton<CPopupManager, Forgets::Nothing>, public StandardPopups, public ErrorPopups {
  public:
    // Opens the type's layout, or the themed one if that exists, and adds the component P unless the layout has it.
    template <class P> static Ref<P> SetPopupUI(POPUP_TYPE type, PopupPlace place = PopupPlace::Popups, std::string themePath = "") {
        return static_cast<P*>(SetPopupUI(type, [](Object& layout) { return Ref<Popup>(layout.GetOrAdd<P>()); }, place, themePath).Get());
    }

    template <class P> static Ref<P> SetPopupUI() { return SetPopupUI<P>(P::Kind); }

    // Opens the popup and passes it to fill, unless it could not be opened.
    template <class P, class F> static Ref<P> SetPopupUI(F fill) {
        Ref<P> popup = SetPopupUI<P>();
        if (popup) fill(*popup);
        return popup;
    }

    // Opens the phone's notification popup, replacing the previous one.
    template <class P> static Ref<P> SetMobileNotificationsUI(POPUP_TYPE type) { return SetPopupUI<P>(type, PopupPlace::Phone); }

    // Loads the layout of a type without opening it. Returns null, and logs why, if there is none.
    static Ref<Template> CreatePopupUI(POPUP_TYPE type, std::string_view themePath = "");

    // Closes a popup without an answer, and empties the dynamic resource pool.
    static void RemovePopup(Ref<Popup> popup);
    // Closes the top of the stack. A popup that closes itself calls Close instead.
    static void RemoveCurrentPopup();
    static void RemovePopupType(POPUP_TYPE type);
    // Closes all stacked popups but a network error. Without one, it spares the error layer.
    static void RemoveAllPopup();
    static void RemoveErrorPopup();
    static void RemoveMobileNoti();
    // Removes the flying rewards of this type, or all for NONE. Defined in shared_ui/player/openers.cpp.
    static void RemoveRewardEffectPopup(REWARD_TYPE type = REWARD_TYPE::NONE);

    // Returns the oldest stacked popup of this type, or null.
    static Ref<Popup> FindShowPopup(POPUP_TYPE type);
    // Returns the stacked popups, oldest first.
    static std::vector<Ref<Popup>> GetPopupStack();
    static std::vector<Ref<Popup>> PopupsOn(PopupPlace place);
    // Returns whether the popup has not been closed. Its handle stays valid until the end of the frame.
    static bool IsOpen(Ref<Popup> popup);
    // Waits until the popup has closed, whatever closes it. For a message that needs no answer, but on which something waits.
    static Async<> WaitUntilClosed(Ref<Popup> popup);
    // Returns the popup that was opened or brought to the front last. Once that has closed, it is the top of the stack.
    static Ref<Popup> GetCurrentPopup();

    // Makes the mailbox the current popup again.
    static void SetCurrentMailPopup(Ref<Popup> mail) { Instance().CurrentPopup = mail; }

    // Moves a popup of the ordinary layer above the others there. Its place on the stack stays.
    static void ToFront(Ref<Popup> popup);
    static bool HasSomePopup();
    static bool HasErrorPopup();
    // Returns whether the phone's notification popup shows.
    static bool HasMobileNoti();
    static bool IsRewardEffectPopup();
    // Returns the types of the rewards that are flying. Defined in shared_ui/player/openers.cpp.
    static std::vector<REWARD_TYPE> GetRewardEffectTypeList();

    // Passes the back key to a popup, and returns false if there was none to take it.
    static bool BackKeyEvent();
    // The type whose layout was loaded last.
    Value<POPUP_TYPE> LoadedPopup;

  private:
    using Maker = Ref<Popup> (*)(Object& layout);
    static Ref<Popup> SetPopupUI(POPUP_TYPE type, Maker make, PopupPlace place, std::string_view themePath);
    static void Discard(Ref<Popup> popup);
    std::vector<Ref<Popup>> PopupStack;
    Ref<Popup> CurrentPopup, mobilePopup;
};

} // namespace game
