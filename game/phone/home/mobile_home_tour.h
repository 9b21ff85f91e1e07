// The tutorial of the home screen: it shows the three tabs, one tap at a time, and ends at the back button.
#pragma once
#include "engine/core/object.h"
#include "engine/core/value.h"
#include "game/phone/mobile_manager.h"
#include "game/phone/popups/popup_mobile_tutorial.h"
#include <string>

namespace game {
using namespace engine;

class MobileMainUI;

class MobileHomeTour : public Component {
    COMPONENT(MobileHomeTour)
  public:
    // The tab that the tour is explaining.
    enum class MobileTutorial { NONE, SMS, CALL, SNS };

    // Marks the tour as running, if the player has not completed it.
    void InitTutorial();
    // Forgets how far the tour has come. The next list of threads begins it again.
    void Restart();
    // Begins the tour if it is due.
    void OnThreadsLoaded();

  private:
    Async<> Play();
    void SetTutorial(const std::string& tip);
    void ShowTab(MobileTutorial state, const char* tipKey, PopupMobileTutorial::EdgeType edge);
    void ShowThreads();
    void ShowBackButton();
    void ClearHighlights();

    Ref<MobileMainUI> home;
    Ref<PopupMobileTutorial> mTutoPop;
    // The copies of a tab or the back button, and of the first thread, above the overlay's dim layer.
    Ref<Object> ObjTutoButton, ObjTutoSMS;
    MobileTutorial _tutoState = MobileTutorial::NONE;
    Event<bool> Tapped;
    Routine playing;
};

} // namespace game
