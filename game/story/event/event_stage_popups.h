// The small popups of the event stage.
#pragma once
#include "game/player/items/member_card_attr.h"
#include "game/story/event/packets.h"
#include "game/story/missions/pages/popup_scene_title.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

// Shows a card's abilities at level 1.
class PopupEventStageCardInfo : public Popup {
    POPUP(PopupEventStageCardInfo)
  public:
    void Init(const CMemberCardItemAttr& card);

  private:
    Ref<Text> m_Text_Name, m_Text_Level_Value;
    std::vector<Ref<Text>> abilityValues;
    Ref<Image> m_Image_Card, m_Image_Temper;
    Ref<Button> m_Button_Ok;
};

class PopupEventStageHelp : public Popup {
    POPUP(PopupEventStageHelp)
  public:
    // The description's {0} and {1} become the local hour and minute at which the game's day changes.
    void Init(const std::string& titleKey, const std::string& description);

  private:
    Ref<Text> m_Text_Title, m_Text_Desc;
    Ref<Button> m_Button_Ok;
};

// Lists the cards that earn a mission's bonus. Those that the player lacks are covered.
class PopupEventStageNeedCard : public Popup {
    POPUP(PopupEventStageNeedCard)
  public:
    void SetData(const std::vector<long>& cardIds, const std::string& titleDesc, float percent);
    // Returns the stage that stands for each card, once. Cards that no list holds are left out.
    static std::vector<long> GetCardRepresentIndex(const std::vector<long>& cardIds);

  private:
    void AddCard(long cardId);

    Ref<Text> m_Text_TitleDesc, m_Text_Desc;
    Ref<Button> m_Button_Ok;
    Ref<Object> m_obj_Card, m_Rect_ScrollContent;
};

// The title card of an event's story.
class PopupEventStageSceneTitle : public PopupSceneTitle {
    POPUP(PopupEventStageSceneTitle)
  public:
    void SetData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage);

  private:
    void GoToScene() override;

    SC_EVENT_STAGE_CHAPTER_PLAYDATA story;
};

} // namespace game
