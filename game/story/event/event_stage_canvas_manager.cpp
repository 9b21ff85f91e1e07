/*
 * Fills the event's front page from one server answer and keeps the page in step with the stored
 * event. Initialize hides the content and sends the request; the answer goes to Init, which stores
 * the event, draws each part and binds the buttons. Later changes to the ladder are written to the
 * stored event first and drawn afterwards. The update methods and the ladder's tap handler read
 * that stored event, so they need Init to have run.
 */
#include "game/story/event/event_stage_canvas_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/data/preferences.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/object_helpers.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/loading/resource_load_helper.h"
#include "game/common/types/main_stream_type.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/asset_paths.h"
#include "game/data/resources/strings.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/media/sound_manager.h"
#include "game/media/sound_type.h"
#include "game/net/packet/answer_keys.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_exception.h"
#include "game/net/packet/send.h"
#include "game/player/items/item_manager.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/widgets/remain_time_text.h"
#include "game/story/event/event_ladder.h"
#include "game/story/event/event_look.h"
#include "game/story/event/event_stage_mission_manager.h"
#include "game/story/event/packets.h"
#include "game/ui/openers/event_popups.h"

namespace game {

DESCRIBE(EventStageCanvasManager, ICanvasManager, FIELD(m_obj_EventStageUI, "SafeArea/Event"), FIELD(m_Image_MainBG, "MainBG"),
         FIELD(m_Image_NoCardImageBG, "SafeArea/Event/Featured/NoCard/Image"), FIELD(m_obj_TypeOne, "SafeArea/Event/Featured/One"),
         FIELD(m_Image_TypeOne, "SafeArea/Event/Featured/One/Image"), FIELD(m_obj_typeTwo, "SafeArea/Event/Featured/Cards"),
         FIELD(m_Rect_ScrollContent, "SafeArea/Event/Featured/Cards/Content"), FIELD(cardSlots, "SafeArea/Event/Featured/Cards/Content"),
         FIELD(m_Image_EventMoney, "SafeArea/Event/Top/Money/Icon"), FIELD(m_text_EventMoney, "SafeArea/Event/Top/Money/Text"),
         FIELD(m_Button_EventShop, "SafeArea/Event/Top/Shop"), FIELD(m_Button_EventHelp, "SafeArea/Event/Top/Help"),
         FIELD(m_text_Day, "SafeArea/Event/Time"), FIELD(m_text_EventDec, "SafeArea/Event/Panel/Desc"),
         FIELD(m_Image_Accumulate, "SafeArea/Event/Panel/Total/Icon"),
         FIELD(m_text_TotalAccumulateValue, "SafeArea/Event/Panel/Total/Value"), FIELD(ladder, "SafeArea/Event/Panel/Ladder"),
         FIELD(m_Button_Play, "SafeArea/Event/Play"));

// Refers to the manager's own copy, so changes made through it last. Throws while no event is
// stored.
static MissionEventStage& ShownEvent() { return EventStageMissionManager::Instance().MissionEventStageData.value(); }

void EventStageCanvasManager::Initialize() {
    // The content stays hidden until Init shows it, so a failed request leaves no half-filled
    // page.
    m_obj_EventStageUI->SetActive(false);
    CSoundManager::PlayBGMSound(SoundLocationType::OST_021);
    RunWhileAlive(Send_EventStage());
}

Async<> EventStageCanvasManager::Send_EventStage() {
    try {
        auto answer = co_await Send(CS_EVNET_STAGE_TOP());
        // An answer without an event also leaves the content hidden.
        if (Json event = answer.Data[AnswerKeys::STR_RESP_EVENT_STAGE_MISSION_RESULT]) Init(event.As<MissionEventStage>());
    } catch (const PacketException&) {} // The player has been told, and leaves by the back button.
}

void EventStageCanvasManager::Init(const MissionEventStage& event) {
    constexpr const char* OrdinaryEventPrefix = "22";
    m_obj_EventStageUI->SetActive(true);
    // Stored before the drawing, because the handlers bound below read the event from the manager.
    EventStageMissionManager::SetEventStageTopData(event);
    // The first digits of the id tell the kind: 2203 is an ordinary event, 3101 a dungeon.
    // BindButtons reads this flag, and so does the sweep count on the mission's enter page.
    EventStageMissionManager::Instance().m_isDungeonStage = !std::to_string(event.event_id).starts_with(OrdinaryEventPrefix);

    ResourceLookups::GetSprite(event.bg, m_Image_MainBG, false);
    ShowFeaturedRewards(event);
    ShowMoney(event);
    m_text_Day->Show(event.remain_time);
    m_text_EventDec->SetText(GetString(event.main_desc));
    if (Ref<HUDManager> hud = HUDManager::Instance()) {
        // Without a colour from the server the title keeps the one it has. OnDestroy undoes the
        // change.
        if (!event.front_color.empty()) hud->ChangeTitleColor(ObjectHelpers::HexToColor(event.front_color));
        hud->ShowContentTitle(event.main_title);
    }
    ladder->SetAccumulateSlider(event.achieve_list, event.accum_money);
    BindButtons();
    ShowRuleWebVeiew(event.chapter);
}

// One featured reward is a picture; several are cards.
void EventStageCanvasManager::ShowFeaturedRewards(const MissionEventStage& event) {
    constexpr size_t MostCentred = 3;
    const std::vector<long>& featured = event.event_reward;
    // Switches the picture's parent, so that whatever else lies in the block goes with it.
    m_Image_NoCardImageBG->GetObject().Parent().SetActive(featured.empty());
    m_obj_TypeOne->SetActive(featured.size() == 1);
    m_obj_typeTwo->SetActive(featured.size() > 1);
    AlignCardRow(m_Rect_ScrollContent, featured.size() <= MostCentred);
    if (featured.empty()) ResourceLookups::GetSprite(event.base_bg, m_Image_NoCardImageBG, false);
    else if (featured.size() == 1) ResourceLookups::GetSprite(featured.front(), m_Image_TypeOne, false);
    // Visits the unused slots too, with id 0, so that ShowFeaturedCard can hide them. Rewards
    // beyond the last slot are not drawn.
    for (size_t slot = 0; slot < cardSlots.size(); ++slot) ShowFeaturedCard(slot, slot < featured.size() ? featured[slot] : 0);
}

void EventStageCanvasManager::ShowFeaturedCard(size_t slot, long cardId) {
    Ref<Button> button = cardSlots[slot];
    auto card = CItemManager::GetMemberCardData(cardId);
    // An id without card data hides its slot, and the return below keeps the missing card from
    // being read.
    button->SetActive(bool(card));
    if (!card) return;
    ResourceLookups::GetSprite(card->ThumbnailID, button->Find<Image>("Card/CardImg"), false);
    // Temper counts from 1 and the icons from 00, so a Temper of 3 takes the icon ending in 02.
    std::string icon = Format("eventstagemain_property_icon_{0:D2}", card->Temper - 1);
    button->Find<Image>("Temper")->SetSprite(SheetSprite(CUIPackerPath::EVENT_STAGE_MAIN, icon));
    button->Bind(this, [this, cardId] { ShowCardInfo(cardId); }, EventRest);
}

void EventStageCanvasManager::ShowCardInfo(long cardId) { EventPopups::ShowPopupEventStageCardInfo(cardId); }

// The two amounts are separate: money is shown at the top, while accum_money is the total that
// drives the ladder. Both use the same icon.
void EventStageCanvasManager::ShowMoney(const MissionEventStage& event) {
    m_text_EventMoney->SetText(std::to_string(event.money));
    for (Ref<Image> icon : {m_Image_EventMoney, m_Image_Accumulate}) ResourceLookups::GetSprite(event.icon, icon, false);
    m_text_TotalAccumulateValue->SetText(std::to_string(event.accum_money));
}

void EventStageCanvasManager::BindButtons() {
    // A dungeon has no event shop.
    m_Button_EventShop->SetActive(!EventStageMissionManager::Instance().m_isDungeonStage);
    m_Button_EventShop->Bind(this, OpenEventShop, EventRest);
    m_Button_EventHelp->Bind(this, OpenEventRules, EventRest);
    m_Button_Play->Bind(this, &Self::Play, EventRest);
    // The event is looked up at the tap, not captured here, so the popup gets the steps as
    // SetAccumulateUI or ReSetEventStageMain last left them.
    ladder->StepTapped.Bind(this, [](int index) { EventPopups::ShowAccumulateReward(ShownEvent(), index); });
}

Async<> EventStageCanvasManager::Play() { co_await IsGranted(EventStageMissionManager::GoEventStageMap()); }

// The rules open by themselves once for each event on a device.
void EventStageCanvasManager::ShowRuleWebVeiew(long chapter) {
    constexpr const char* SeenChapterKey = "EventStageWebView";
    // One number is kept, the chapter last seen, and a new chapter overwrites it. Both sides are
    // cast to int, as the stored value is.
    if (Preferences::Int(SeenChapterKey) == int(chapter)) return;
    OpenEventRules();
    // Written after the rules have been asked for, so an exception from that call leaves the
    // chapter unseen.
    Preferences::Set(SeenChapterKey, int(chapter));
    Preferences::Save();
}

void EventStageCanvasManager::SetAccumulateUI(const MissionEventStage::Achieve& step, int index) {
    // The index must lie inside the stored list, or at() throws before the marker is redrawn.
    // Storing first keeps the reward popup and the marker in agreement.
    ShownEvent().achieve_list.at(index) = step;
    ladder->ShowState(step, index);
}

void EventStageCanvasManager::ReSetEventStageMain(std::vector<MissionEventStage::Achieve> steps, long accumulated) {
    ShownEvent().achieve_list = std::move(steps);
    ShownEvent().accum_money = accumulated;
    m_text_TotalAccumulateValue->SetText(std::to_string(accumulated));
    // Reads the stored list, because steps has been moved from.
    ladder->SetAccumulateSlider(ShownEvent().achieve_list, accumulated);
}

void EventStageCanvasManager::Remove() {
    LeaveEvent();
    m_text_Day->Remove();
    CCoreServices::GetAssetService().RemoveAllDynamicResourcePool();
    ResourceLoadHelper::UnloadCardThumbNailAssetBundles();
}

void EventStageCanvasManager::OnDestroy() {
    // While the game shuts down, the HUD and the bundles are left alone.
    if (Stage::IsQuitting()) return;
    RestoreHudTitleColor();
    // These two bundles go with the page object itself, whereas Remove lets go of the card
    // thumbnails and the pooled resources.
    ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::MISSION_DESCRIPTION);
    ResourceLoadHelper::UnloadAssetBundle(CAssetBundlePath::COSTUMES);
}

} // namespace game
