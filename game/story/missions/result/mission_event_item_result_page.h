// The results of event items: for each tendency the item that was gained, and the team's faces as successes or failures.
#pragma once
#include "engine/render/sprite.h"
#include "game/common/types/member_type.h"
#include "game/story/missions/pages/base_mission_sub_page.h"

namespace engine {
class Button;
} // namespace engine

namespace game {
using namespace engine;

class CItem;
class ItemTendencyLabelControl;
class SlotItem;

class MissionCharacterResultIcon : public Component {
    COMPONENT(MissionCharacterResultIcon)
  public:
    void SetData(MEMBER_TYPE member, bool isSuccess);

  private:
    std::vector<Sprite> Character_Sprites; // by MEMBER_TYPE
    Ref<Object> SuccessEffect, FailEffect;
};

class MissionEventItemResultPanelControl : public Component {
    COMPONENT(MissionEventItemResultPanelControl)
  public:
    // The item is null after a failure, and tendency 0 hides the panel. It sorts the mission's team by the tendency's ability.
    void SetData(Ref<CItem> item, int tendency);

  private:
    Ref<SlotItem> Item;
    std::vector<Ref<MissionCharacterResultIcon>> Icons;
    Ref<ItemTendencyLabelControl> TendencyControl;
};

class MissionEventItemResultPage : public BaseMissionSubPage {
    COMPONENT(MissionEventItemResultPage)
  public:
    std::vector<Ref<MissionEventItemResultPanelControl>> Item_Results;

  private:
    void OnWake() override;

    Ref<Button> CloseButton;
};

} // namespace game
