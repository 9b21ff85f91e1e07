/*
 * Fills the event stage's popups: a card's basic abilities, a help text, the cards that earn a
 * bonus, and the title card of a story. Each takes its content through Init or SetData after it is
 * opened, and the first three close themselves with their Ok button. The title card goes further:
 * its GoToScene starts the story through EventStageMissionManager, in a task that the manager
 * keeps alive because the popup does not outlast the loading screen.
 */
#include "game/story/event/event_stage_popups.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/extensions.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/cards/card_management_manager.h"
#include "game/cards/widgets/character_card_item_ui.h"
#include "game/common/records/event_records.h"
#include "game/common/types/member_type.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/strings.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/player/state/member_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/log_codes.h"
#include "game/scenario/scenario_director.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/story/current_play.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/missions/mission_manager.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupEventStageCardInfo::Kind = POPUP_TYPE::EVENT_STAGE_CARD_INFO;
// The order of the four ability paths matters, because Init takes a value's position in the list,
// counted from 1, as its ability type.
DESCRIBE(PopupEventStageCardInfo, Popup, FIELD(m_Text_Name, "Box/Title/Text"), FIELD(m_Text_Level_Value, "Box/Card/Stats/Level/Value"),
         FIELD(abilityValues, "Box/Card/Stats/1/Value|Box/Card/Stats/2/Value|Box/Card/Stats/3/Value|Box/Card/Stats/4/Value"),
         FIELD(m_Image_Card, "Box/Card/Picture/Card/CardImg"), FIELD(m_Image_Temper, "Box/Card/Picture/Temper"),
         FIELD(m_Button_Ok, "Box/Ok"));

void PopupEventStageCardInfo::Init(const CMemberCardItemAttr& card) {
    m_Text_Name->SetText(GetString(card.Name_ID));
    ResourceLookups::GetSprite(card.ThumbnailID, m_Image_Card, false);
    // The sheet counts its icons from 0 and with two digits, while Temper starts at 1: a Temper of
    // 3 gives the ending 02.
    std::string icon = Format("12_EventCardInfo_property_icon_{0:D2}", card.Temper - 1);
    m_Image_Temper->SetSprite(SheetSprite(CUIPackerPath::EVENT_STAGE_POPUP_CARD_INFO, icon));
    m_Text_Level_Value->SetText("1");
    for (int number = 1; number <= int(abilityValues.size()); ++number) {
        // An ability that the card does not list is shown as 0, so no text of the layout is left
        // standing.
        const int* ability = card.DicBasicAbility.Find(MEMBER_ABILITY_TYPE(number));
        abilityValues[number - 1]->SetText(std::to_string(ability ? *ability : 0));
    }
    m_Button_Ok->Bind(this, [this] { Close(FirstButton); });
}

const POPUP_TYPE PopupEventStageHelp::Kind = POPUP_TYPE::EVENT_STAGE_HELP;
DESCRIBE(PopupEventStageHelp, Popup, FIELD(m_Text_Title, "Box/Title/Text"), FIELD(m_Text_Desc, "Box/Desc"), FIELD(m_Button_Ok, "Box/Ok"));

// The title comes as a string key and is looked up here, while the description has to be finished
// text, apart from its {0} and {1}.
void PopupEventStageHelp::Init(const std::string& titleKey, const std::string& description) {
    m_Text_Title->SetText(GetString(titleKey));
    m_Text_Desc->SetText(DayChangeText(description));
    m_Button_Ok->Bind(this, [this] { Close(FirstButton); });
}

const POPUP_TYPE PopupEventStageNeedCard::Kind = POPUP_TYPE::EVENT_STAGE_NEED_CARD;
DESCRIBE(PopupEventStageNeedCard, Popup, FIELD(m_Text_TitleDesc, "Box/Group"), FIELD(m_Text_Desc, "Box/Desc"), FIELD(m_Button_Ok, "Box/Ok"),
         FIELD(m_obj_Card, "Box/Cards/Content/Entry"), FIELD(m_Rect_ScrollContent, "Box/Cards/Content"));

// The group's own cards stand with the first member.
static int PlaceOfMember(long cardId) {
    MEMBER_TYPE member = CItemManager::GetItemMemberType(ITEM_TYPE::MEMBER_CARD, cardId);
    return IsMember(member) ? CMemberManager::GetMemberIndex(member) : 0;
}

void PopupEventStageNeedCard::SetData(const std::vector<long>& cardIds, const std::string& titleDesc, float percent) {
    constexpr size_t MostCentred = 2;
    // Bound before the early return, so the popup can be closed even when there are no cards to
    // show.
    m_Button_Ok->Bind(this, [this] { Close(FirstButton); });
    if (cardIds.empty()) return;
    m_Text_TitleDesc->SetText(titleDesc);
    m_Text_Desc->SetText(
        Format(GetString(IsSecondSeason() ? "AnotherStory2_Condition_BuffOn_Desc" : "Event_Stage_Condition_BuffOn_Desc"), percent));

    std::vector<long> cards = GetCardRepresentIndex(cardIds);
    // The sort is stable, so cards with the same place keep their order from the list. Group cards
    // and those of the first member share place 0 and therefore stay mixed as they came.
    std::ranges::stable_sort(cards, {}, PlaceOfMember);
    for (long card : cards)
        if (card > 0) AddCard(card);
    // One or two cards pass true here, three or more pass false.
    AlignCardRow(m_Rect_ScrollContent, cards.size() <= MostCentred);
}

// The player's own card is preferred. The list for MEMBER_QUELT is searched only when there is
// none, and an empty Ref means that neither holds the id.
static Ref<CMemberCardItem> OwnedOrListedCard(long cardId) {
    if (Ref<CMemberCardItem> owned = CardManagementManager::FindFinalCard(cardId)) return owned;
    for (Ref<CMemberCardItem> listed : CardManagementManager::GetMemberCardList(MEMBER_TYPE::MEMBER_QUELT))
        if (listed->GetItemID() == cardId) return listed;
    return {};
}

// Several ids may share one representing stage, so the result can be shorter than the input: three
// ids, of which two share a stage, give two entries.
std::vector<long> PopupEventStageNeedCard::GetCardRepresentIndex(const std::vector<long>& cardIds) {
    std::vector<long> stages;
    for (long id : cardIds)
        if (Ref<CMemberCardItem> card = OwnedOrListedCard(id))
            CExtensions::AddItem(stages, CardManagementManager::GetRepresentCardIndex(*card, card->represent));
    return stages;
}

// The entry in the layout is the template. Its copy goes under the same parent and is switched on
// itself, so the template's own state does not matter. A stack count of 0 puts the cover on the
// card.
void PopupEventStageNeedCard::AddCard(long cardId) {
    Ref<Object> entry = m_obj_Card->Copy(&m_obj_Card->Parent());
    entry->SetActive(true);
    Ref<CharacterCardItemUI> card = entry->Find("New_CharacterCard")->Get<CharacterCardItemUI>();
    card->Init();
    card->SetData(cardId, 0, false);
    card->SetCardCover(CInventoryManager::GetItemStackCount(ITEM_TYPE::MEMBER_CARD, cardId) < 1);
}

const POPUP_TYPE PopupEventStageSceneTitle::Kind = POPUP_TYPE::SCENE_TITLE;
DESCRIBE(PopupEventStageSceneTitle, PopupSceneTitle);

void PopupEventStageSceneTitle::SetData(const SC_EVENT_STAGE_CHAPTER_PLAYDATA& stage) {
    MissionEventStage event = EventStageMissionManager::Instance().MissionEventStageData.value_or(MissionEventStage());
    // Kept as a copy, so GoToScene starts the story shown here even if the manager's mission in
    // play has changed.
    story = stage;
    _sceneNumber->SetText(std::to_string(stage.seq));
    SetIcons(stage.type);
    _sceneName->SetText(GetString(event.main_title));
    _sceneTitle->SetText(GetString(stage.title));
    // An image that is not a number leaves the background as it is.
    if (std::optional<long> picture = ToInteger(stage.image)) ResourceLookups::GetSprite(*picture, _background, false);
    MissionManager::MakeGameKey();
    CorvaneLog::SendCorvaneLog_Mission_Start1(LogStageMode::EventStage, stage.type, MEMBER_TYPE::MEMBER_QUELT, event.chapter, stage.gdid);
}

// The loading screen closes every popup, so this belongs to no card. After a refusal the player is back on the map.
static Async<> StartEventScene(long mission) {
    CStaticCanvas::Instance()->LoadingActivate(true);
    bool hasStarted = co_await EventStageMissionManager::ChangeSceneToScenario(mission);
    // Runs after success and refusal alike. The mission is passed in by value, so nothing here
    // reaches back to the closed popup.
    ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::MISSION_DESCRIPTION);
    if (hasStarted) co_return;
    // Reached only after a refusal. ChangeSceneToScenario has already hidden the loading screen,
    // and the music that GoToScene stopped has to be started again.
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Show(HUD_TYPE::SUB);
    CSoundManager::PlayBGMSound(SoundLocationType::OST_021);
}

void PopupEventStageSceneTitle::GoToScene() {
    // A tap that arrives when the popup is no longer open must not start the story a second time.
    if (!CPopupManager::IsOpen(this)) return;
    CSoundManager::PlayTouchSound();
    CSoundManager::StopSound(SoundCategory::Background);
    ScenarioDirector::SetSceneName(story);
    // The manager owns the task. Tied to this popup, it would end as soon as the loading screen
    // closes it, before the answer to the start request arrives.
    EventStageMissionManager::Instance().RunWhileAlive(StartEventScene(story.gdid));
}

} // namespace game
