/*
 * Answers questions about the game's state by asking its singletons for the current scene, the
 * current content, the static canvas and the publisher's panel. Nothing is stored here, so an
 * answer holds only for the moment of the call. The checks for a running game and for a covered
 * screen are the building blocks; the others combine them, and the last one turns similar
 * conditions into a text for people.
 */
#include "host/monkey/whereabouts.h"
#include "game/app/core/director.h"
#include "game/app/navigation/navigation_manager.h"
#include "game/common/types/ids.h"
#include "game/data/shared_parameter.h"
#include "game/player/state/player.h"
#include "game/sdk/desktop/panel.h"
#include "game/tutorial/tutorial_manager.h"
#include "game/ui/canvas/fade.h"
#include "game/ui/canvas/static_canvas.h"
#include "host/tour/finder.h"

namespace host::Whereabouts {
using namespace game;

bool IsInGame() {
    int scene = CDirector::GetCurrentSceneID();
    return CDirector::GetCurrentScene() && scene != CSceneId::LOGO_SCENE && scene != CSceneId::LAUNCHER;
}

// The scene is tested first, so the player's step is read only once a login has led on.
bool IsInTutorial() { return IsInGame() && CPlayer::Instance().TutorialStep < TutorialManager::GetTutorialLastNumber(); }

bool IsLaunching() { return !IsInGame() && !FindShown("/LauncherUI/Title/Auth/Touch"); }

// A canvas that does not exist yet counts as covered.
static bool IsScreenCovered() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    return !canvas || canvas->IsLoading() || canvas->Fade->isFadeing || canvas->Fade->IsProgress();
}

bool IsLoading() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    // A panel or an error popup waits for a tap. It therefore outranks a load behind it, which
    // might otherwise keep the player waiting forever.
    bool isAsked = CorvaneS::Desktop::Panel::IsOpen() || (canvas && !canvas->ErrorPopupLayer->Children().empty());
    return !isAsked && (IsScreenCovered() || CStaticCanvas::IsNetworkLoading());
}

bool IsInLobby() {
    bool isMainPage =
        CDirector::GetCurrentSceneID() == CSceneId::MAIN_PAGE_SCENE && NavigationManager::GetCurrentContentsUIID() == CUIId::MAIN_PAGE_UI;
    return IsInGame() && isMainPage && !IsScreenCovered() && !NavigationManager::Instance().IsGotoContent;
}

std::string DescribeWhyLobbyIsNotIdle() {
    Ref<CStaticCanvas> canvas = CStaticCanvas::Instance();
    if (!canvas) return "the game has not started";
    std::string obstacles;
    auto note = [&obstacles](bool holds, const std::string& description) {
        if (holds) obstacles += (obstacles.empty() ? "" : ", ") + description;
    };
    bool isOnMap = CSharedParameter::Instance().CurrentContents == CONTENTS_TYPE::MAINSTREAM_MAP;
    // A covered screen also makes IsInLobby false, so outside the tutorial's map a lasting fade is
    // listed twice: here with the content's number, and below by its own name.
    note(!IsInLobby() && !(IsInTutorial() && isOnMap),
         "the player is in content " + std::to_string(NavigationManager::GetCurrentContentsUIID()));
    for (Ref<Object> layer : {canvas->PopupLayer, canvas->RewardEffectLayer, canvas->MobilePopupLayer, canvas->ErrorPopupLayer})
        for (Ref<Object> popup : layer->Children()) note(true, popup->GetName() + " stays");
    note(CorvaneS::Desktop::Panel::IsOpen(), "a panel of the publisher stays");
    note(CStaticCanvas::IsNetworkLoading(), "the network indicator stays");
    note(IsScreenCovered(), "the loading screen or the fade stays");
    note(!canvas->GetStaticCanvasGraphicRaycaster(), "nothing can be touched");
    note(CSharedParameter::Instance().isRestartApplication, "a restart never ends");
    note(NavigationManager::Instance().IsGotoContent, "the way to a content never ends");
    note(Time::IsStopped(), "the game's time stands still");
    return obstacles;
}

} // namespace host::Whereabouts
