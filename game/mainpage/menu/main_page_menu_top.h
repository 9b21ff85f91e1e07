// The lobby's top bar. Apart from the forum's, every button is hidden until its content opens.
#pragma once
#include "engine/core/value.h"
#include "game/mainpage/main_page_records.h"

namespace game {

class AMenuButton;
class MainQuestBtnController;

class MainPageMenuTop : public Component {
    COMPONENT(MainPageMenuTop)
  public:
    void Release();

    // Reveals the mail, quest or today-condition button, and ends when it has popped in. Other types do nothing.
    // The callback takes a CHECK_TYPES, here and below.
    Async<> OpenContent(CHECK_TYPES type, Handler MenuBtnCallback, bool ShowOpenEffect);
    // Shows or hides the bingo button.
    void OpenChallenge(bool isActive, Handler MenuBtnCallback);

    void SetBadgeInfo(const OptionalBadges& info);
    void SetBadgeInfo(CHECK_TYPES type, bool isOn);

    Ref<MainQuestBtnController> GetMainQuestBtnController() const;
    void ShowMainQuest();

  private:
    void OnWake() override;
    void ShowForum();
    Ref<AMenuButton> ButtonOfContent(CHECK_TYPES type) const;

    Ref<AMenuButton> Quest, Mail, QTXForum, MainQuest, Bingo, TodayCondition;
};

} // namespace game
