// The front page of the running event: its featured rewards, its money and ladder, and the ways to its shop, rules and map.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/common/records/event_records.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class EventLadder;
class RemainTimeText;

class EventStageCanvasManager : public ICanvasManager {
    COMPONENT(EventStageCanvasManager)
  public:
    // Returns null while the page is not loaded.
    static Ref<EventStageCanvasManager> Instance() { return Stage::Find<EventStageCanvasManager>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::EVENT_STAGE; }

    void Initialize() override;
    void Remove() override;
    // Fills the page, and hands the event to EventStageMissionManager.
    void Init(const MissionEventStage& event);
    // Replaces one step of the ladder.
    void SetAccumulateUI(const MissionEventStage::Achieve& step, int index);
    // Replaces the whole ladder and the money gathered.
    void ReSetEventStageMain(std::vector<MissionEventStage::Achieve> steps, long accumulated);

  private:
    void OnDestroy() override;
    Async<> Send_EventStage();
    void ShowFeaturedRewards(const MissionEventStage& event);
    void ShowFeaturedCard(size_t slot, long cardId);
    void ShowMoney(const MissionEventStage& event);
    void BindButtons();
    Async<> Play();
    void ShowCardInfo(long cardId);
    void ShowRuleWebVeiew(long chapter);

    Ref<Object> m_obj_EventStageUI, m_obj_TypeOne, m_obj_typeTwo, m_Rect_ScrollContent;
    Ref<Image> m_Image_MainBG, m_Image_NoCardImageBG, m_Image_EventMoney, m_Image_Accumulate, m_Image_TypeOne;
    Ref<Text> m_text_EventMoney, m_text_TotalAccumulateValue, m_text_EventDec;
    Ref<RemainTimeText> m_text_Day;
    Ref<Button> m_Button_EventShop, m_Button_EventHelp, m_Button_Play;
    std::vector<Ref<Button>> cardSlots;
    Ref<EventLadder> ladder;
};

} // namespace game
