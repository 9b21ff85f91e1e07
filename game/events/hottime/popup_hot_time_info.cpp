/*
 * Gives each running bonus a row in the popup and, once the last of them has ended, loads the main
 * page's data again and lists anew. OpenUI starts FollowBonuses, which asks ListBonuses for the
 * rows and for the time to wait for. ListBonuses reads MainTopDB and takes each row's picture and
 * text from GetIcon. An end time of 0 stops the loop, and the hint replaces the list.
 */
#include "game/events/hottime/popup_hot_time_info.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/app/helpers/time_span.h"
#include "game/app/helpers/time_texts.h"
#include "game/data/resources/strings.h"
#include "game/mainpage/banner/hot_time_slot.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupHotTimeInfo::Kind = POPUP_TYPE::HOTTIME_INFO;
DESCRIBE(PopupHotTimeInfo, Popup, FIELD(_goObj, "Box/List/Content/Slot", Optional), FIELD(hint, "Box/Hint"), FIELD(list, "Box/List"));

void PopupHotTimeInfo::Init() { Find<Button>("Box/Top/CloseBtn")->Bind(this, &Self::OnBackKeyPress); }

void PopupHotTimeInfo::OpenUI() {
    // The row template is an optional field, and ListBonuses copies it without a check, so a
    // layout that lacks it must stop here.
    if (!_goObj) return Close();
    RunWhileShown(FollowBonuses());
}

Async<> PopupHotTimeInfo::FollowBonuses() {
    while (long lastEnd = ListBonuses()) {
        while (TimeTexts::GetRemainTime(lastEnd) > TimeSpan()) co_await RealSeconds(1);
        // The result is not looked at. If the data stays as it was, ListBonuses skips the ended
        // bonuses and returns 0, which ends the loop.
        co_await IsGranted(CMainPageDataManager::LoadMainTopData()); // The next day has bonuses of its own.
    }
    hint->SetText(GetString("Hot_time_Over"));
    list->SetActive(false);
}

long PopupHotTimeInfo::ListBonuses() {
    const auto& top = CMainPageDataManager::Instance().MainTopDB;
    long lastEnd = 0;
    if (!top) return lastEnd;
    for (const auto& hotTime : top->buff) {
        std::optional<Caption> caption = GetIcon(hotTime.type, hotTime.value);
        // The same test as the wait in FollowBonuses, so a bonus that was waited out is not listed
        // again. With ends at 1000 and 1600 and the time at 1200, only the second gets a row, and
        // 1600 is returned.
        if (!caption || TimeTexts::GetRemainTime(hotTime.end_ts) <= TimeSpan()) continue;
        Ref<HotTimeSlot> slot = _goObj->Copy(&_goObj->Parent())->Get<HotTimeSlot>();
        slot->SetActive(true);
        slot->Init();
        slot->SetData(caption->spriteName, caption->text, hotTime.start_ts, hotTime.end_ts);
        lastEnd = std::max(lastEnd, long(hotTime.end_ts));
    }
    return lastEnd;
}

std::optional<PopupHotTimeInfo::Caption> PopupHotTimeInfo::GetIcon(int kind, int value) {
    static constexpr struct {
        int kind;
        const char *sprite, *key;
        bool showsValue = true;
    } Kinds[] = {{401, "accountexp_increase_icon", "account_exp_increase"},
                 {402, "conditionitem_increase_icon", "condition_itemdrop_increase"},
                 {403, "expitemdrop_increase_icon", "exp_itemdrop_increase_1"},
                 {404, "golddrop_increase_icon", "gold_drop_increase"},
                 {405, "apconsume_decrease_icon", "ap_consume_decrease", false},
                 {406, "cardpieced_increase_icon", "cardpiece_drop_increase"},
                 {407, "member_recoverypoint_icon", "member_recoverypoint_increase"},
                 {408, "Intimacyexp_increase_icon", "Intimacy_exp_increase"},
                 {409, "mileage_increase_icon", "account_mileage_increase"},
                 {410, "conditionitem_increase_icon", "condition_item_increase"}};

    // Kind 404 with value 50 formats 50 into its text, while 405 ignores the value and takes its
    // text unformatted.
    for (const auto& row : Kinds)
        if (row.kind == kind) return Caption{row.sprite, row.showsValue ? GetStringFormat(row.key, value) : GetString(row.key)};
    return {};
}

void PopupHotTimeInfo::OnBackKeyPress() {
    CSoundManager::PlayTouchSound();
    Close();
}

} // namespace game
