#include "game/shared_ui/tips/event_tool_tip.h"
#include "engine/anim/tween.h"
#include "engine/input/input.h"
#include "game/media/sound_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/tips/popup_tool_tip.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

DESCRIBE(EventToolTip, Component, FIELD(_holdTime_second));

void EventToolTip::OnWake() {
    finger = GetObject().GetOrAdd<PointerEvents>();
    finger->Down.Bind(this, [this] { hold = Open(); });
    finger->Up.Bind(this, &EventToolTip::Close);
}

static Vec2 FingerPlace() { return Input::Fingers().empty() ? Vec2() : Input::Fingers().front().place; }

Async<> EventToolTip::Open() {
    constexpr float steady = 24; // canvas units: a finger that goes further drags something
    showed = false;
    Vec2 began = FingerPlace();
    co_await RealSeconds(_holdTime_second);
    if ((FingerPlace() - began).Length() > steady) co_return;
    _popupUI = Show();
    if (!_popupUI) co_return;
    showed = true;
    finger->dragsAlone = true; // the list below stays where it is
    CSoundManager::PlayEffect(SE_BTN_longpopup);
    _popupUI->GetObject().SetScale({});
    ScaleTo(_popupUI->GetObject(), {1, 1, 1}, 0.1f).InRealTime();
}

Ref<PopupToolTip> EventToolTip::Show() const {
    using P = CPopupManager;
    if (auto* item = std::get_if<Item>(&what)) return item->index > 0 ? P::ShowTootip(item->index, item->type) : nullptr;
    if (auto* box = std::get_if<std::shared_ptr<const DropTable>>(&what)) return *box ? P::ShowTootip(**box) : nullptr;
    if (auto* reward = std::get_if<REWARD_TYPE>(&what)) return *reward != REWARD_TYPE::NONE ? P::ShowTootip(*reward) : nullptr;
    if (auto* ability = std::get_if<MEMBER_ABILITY_TYPE>(&what)) return int(*ability) ? P::ShowTootip(*ability) : nullptr;
    if (auto* words = std::get_if<Words>(&what)) return P::ShowToolTip(words->desc, words->title);
    Ref<CMemberCardItem> card = CardToShow();
    return card ? P::ShowTootip(card) : nullptr;
}

static Async<> Vanish(Ref<PopupToolTip> tip) {
    co_await ScaleTo(tip->GetObject(), {}, 0.03f).InRealTime();
    CPopupManager::RemovePopup(tip);
}

void EventToolTip::Close() { // also when the icon goes before the finger lifts
    hold.Stop();
    if (finger) finger->dragsAlone = false;
    if (_popupUI) CPopupManager::Instance().Run(Vanish(_popupUI));
    _popupUI = {};
}

} // namespace game
