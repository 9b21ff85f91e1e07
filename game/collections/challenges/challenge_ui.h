// The page of the hidden challenges, and one row of its list.
#pragma once
#include "engine/core/object.h"
#include "game/collections/challenges/challenge_manager.h"

namespace engine {
class Button;
class ListView;
class Text;
} // namespace engine

namespace game {

class ChallengeListItem : public Component {
    COMPONENT(ChallengeListItem)
  public:
    void SetUp(const ChallengeInfo& info);

  private:
    void OnWake() override;

    Ref<Object> _iconNew;
    Ref<Text> _titleText, _conditionText, _contentsText, _numberText;
    Ref<Button> _btn;
    ChallengeInfo _info;
};

class ChallengeUI : public Component {
    COMPONENT(ChallengeUI)
  public:
    // Requests the challenges, and shows them once they have arrived.
    void Open();
    void Close();

  private:
    void OnFrame() override;
    Async<> RequestAndShow();
    Component* OnUpdate(int row);

    Ref<Object> _bg, _challengeList, _emptyList, _gradationImg;
    Ref<ListView> _listview;
};

} // namespace game
