// The root of the phone: it builds the screens, switches between them, and decides what the back key does.
#pragma once
#include "engine/core/object.h"
#include "engine/core/stage.h"
#include "engine/core/value.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/common/records/mobile_records.h"
#include "game/common/types/mobile_type.h"
#include "game/data/resources/asset_path_finder.h"
#include "game/phone/mobile_manager.h"
#include "game/shared_ui/loading/themed_layout.h"
#include <map>
#include <optional>
#include <string>
#include <vector>

namespace engine {
class Animator;
} // namespace engine

namespace game {
using namespace engine;

class MobileHUD;
class MobileUI;

class CMobileCanvasManager : public ICanvasManager {
    COMPONENT(CMobileCanvasManager)
  public:
    // Returns null while the phone is not loaded.
    static Ref<CMobileCanvasManager> Instance() { return Stage::Find<CMobileCanvasManager>(true); }

    // Returns whether the phone is loaded and takes taps.
    static bool IsReady();

    void Initialize() override;
    void BackEventProcess() override;
    // Tells the open screens that the pause popup has opened, or that the player goes on.
    void SetPaused(bool paused);

    // Shows a screen and hides the others. SNS stands for the home screen with its feed.
    void Show(MOBILE_UI_TYPE type, const MobileAnswer& param = {});
    // Opens a sub-screen in place of the open one, and returns it. NONE only closes.
    Ref<MobileUI> Show(MOBILE_POPUP_UI type, const MobileAnswer& param = {});
    void HideMobilePopupUI();

    // Returns from the open sub-screen, if there is one.
    void ShowPreUI() { HideMobilePopupUI(); }

    // Returns the open sub-screen if it is of this type, or null.
    Ref<MobileUI> GetFindMobilePop(MOBILE_POPUP_UI type) const;
    // Returns the screen that is showing, or null.
    Ref<MobileUI> CurrentMainUI() const;

    // Returns the header, or null if its template is missing.
    Ref<MobileHUD> mMobileHUD() const { return _mobileHud; }

    // Returns the key of a tab's title, or an empty text.
    static std::string GetHUDText(MOBILE_UI_TYPE type);
    // Sets the header with the title of a screen type. An empty back handler empties the stack of them.
    void SetHUD(MOBILE_UI_TYPE type, const Handler& back = {}, const Handler& past = {});
    // Sets the header of a conversation, with the member's name as its title. The past button's handler receives the member.
    void SetHUD(MOBILE_UI_TYPE type, MEMBER_TYPE member, bool isPastSMS, const Handler& back, const Handler& past);
    // Does the same with another title.
    void SetHUD(const std::string& title, MOBILE_UI_TYPE type, MEMBER_TYPE member, bool isPastSMS, const Handler& back,
                const Handler& past);
    void HideHUD();

    // Pushes a back handler. An empty one empties the stack, and so does a repeated one outside conversations and calls.
    void SetClickEvent(const Handler& back);

    template <class C, class F> void SetHUDCallEvent(C* owner, F back) { SetClickEvent(Handler::Of<int>(owner, back)); }

    // These save a tutorial step, and then leave the screen if isOut is set. They return false if the step is saved already.
    bool EndTutorial700(bool isSkip, bool isOut);
    bool EndTutorial800(bool isSkip, bool isOut);
    void EndTutorial(bool isSkip);

    // Plays the hearts of a member's reaction. A grade below 1 shows nothing.
    void ShowIntimacyAni(int grade);

    // Returns whether the screens have been built.
    bool IsInit() const { return mInit; }

    // While it is false, the phone ignores the back key and the taps that start work.
    Value<bool> isCompleteLoad;

  private:
    void OnDestroy() override;
    Async<> Open();
    void AddMobileUI();
    void AddScreen(MOBILE_UI_TYPE type, Ref<Object> screen);
    void HideScreensBut(MOBILE_UI_TYPE type);
    Async<> OpenAtEvent(MOBILE_TYPE type, std::optional<MobileGroupDB> event);
    void OnQuitDuringTutorial();
    Async<> ShowExitPopupAfterFrame();
    Async<> AskToSkipTutorial();
    Async<> SaveTutorialStep(int step, bool isSkip, bool isOut);
    Async<> DestroyAfterAnimation(Ref<Object> heart, Ref<Animator> animator);
    void MobileCanvasManagerInit();
    static void UpdateLobbyBadge();

    Ref<Object> mObjMobileLayout, mObjMobileLayoutHUD, mObjMobiePopupLayout;
    // These templates stand in the phone's scene, and each may be missing.
    Ref<Object> mObjCallUI, mObjSNSWirteUI, mObjVideoUI, mObjPastConversationUI, mObjResetLoadingUI;
    ThemedLayout header{&CAssetPathFinder::Get_MobileHUD_Prefab_Path}, home{&CAssetPathFinder::Get_MobileMain_Prefab_Path},
        messages{&CAssetPathFinder::Get_MobileSMS_Prefab_Path};
    bool mInit = false;

    Ref<MobileHUD> _mobileHud;
    std::map<MOBILE_UI_TYPE, Ref<MobileUI>> mMobileUIList;
    Ref<MobileUI> subScreen;
    // The hearts that were shown last, or null once they have gone.
    Ref<Object> hearts;
    // The back handlers, with the top one last.
    std::vector<Handler> mClickList;
    Routine opening;
};

// Makes the phone ignore taps and the back key for as long as it lives.
class MobileBusy {
  public:
    [[nodiscard]] MobileBusy() { Set(false); }

    MobileBusy(const MobileBusy&) = delete;

    ~MobileBusy() { Set(true); }

  private:
    void Set(bool isReady) {
        if (phone) phone->isCompleteLoad = isReady;
    }

    Ref<CMobileCanvasManager> phone = CMobileCanvasManager::Instance();
};

} // namespace game
