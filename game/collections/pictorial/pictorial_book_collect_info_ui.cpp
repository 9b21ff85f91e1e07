/*
 * Drives the bar's title, counts, gauge and filter. Initialize fills the dropdown and a parallel
 * list of filter numbers, and must run before the current filter is read. A choice by the player
 * is stored and then sent out through FilterChanged. Titles either bring their own counts from the
 * book or, for a member, leave them to a later SetCountInfo.
 */
#include "game/collections/pictorial/pictorial_book_collect_info_ui.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/count_texts.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

NAMES(PictorialBookCollectInfoUI::COLLECT_TITLE, TOTAL, CHARACTER_CARD, KEYWORD, COSMETIC, E_MAX);
DESCRIBE(PictorialBookCollectInfoUI, Component, FIELD(_collectTitle, "AllCollectText/Text"), FIELD(_countFront, "CollectBar/Text/Count"),
         FIELD(_countBack, "CollectBar/Text/Max"), FIELD(_collectGauge, "CollectBar/Slider"), FIELD(_dropDown, "Dropdown"));

void PictorialBookCollectInfoUI::Initialize() {
    SetDropDownUI();
    // Bound after the options are filled, so that filling them cannot raise FilterChanged.
    _dropDown->selected.BindChanges(this, &Self::OnDropDownChanged);
}

// The filter.

void PictorialBookCollectInfoUI::SetDropDownUI() {
    SetDropDown();
    current_hash_option = _dropDown->selected;
}

void PictorialBookCollectInfoUI::SetDropDown() {
    // The order here must match _groupIDList below, because an option's index is used to look up
    // its filter.
    std::vector options{GetString("StylingSet_Filter_ALL"), GetString("StylingSet_Filter_NotClear"), GetString("StylingSet_Filter_Clear")};
    _groupIDList = {TOTAL_TAG_INDEX, COLLECTING_TAG_INDEX, COMPLETE_TAG_INDEX};
    for (const auto& [group, title] : HashTagDataManager::GetHashDataList_Pair()) {
        // Both lists grow together, so option 3 is the first hashtag group.
        options.push_back(GetString(title));
        _groupIDList.push_back(group);
    }
    _dropDown->SetOptions(options);
}

void PictorialBookCollectInfoUI::OnDropDownChanged(int option) {
    // Choosing the current option again plays no sound and raises no event.
    if (option == current_hash_option) return;
    CSoundManager::PlayTouchSound();
    // Stored before the event is raised, because GetCurrentHashOption reads it.
    current_hash_option = option;
    FilterChanged(GetCurrentHashOption());
}

// The title and the counts.

void PictorialBookCollectInfoUI::Open(COLLECT_TITLE title) {
    Open();
    SetTitle(title);
}

void PictorialBookCollectInfoUI::Open(MEMBER_TYPE member) {
    Open();
    SetTitleCollection(member);
}

void PictorialBookCollectInfoUI::SetTitle(COLLECT_TITLE title) {
    using Book = PictorialBookManager;
    switch (title) {
        case COLLECT_TITLE::TOTAL: return SetDirectInfo(GetString("Common_Info_Collection"), Book::GetTotalCount());
        case COLLECT_TITLE::CHARACTER_CARD:
            return SetDirectInfo(GetString("Common_MemberCard"), Book::GetCount(COLLECTION_CATEGORY::CHARACTER_CARD));
        case COLLECT_TITLE::COSMETIC: return SetDirectInfo(GetString("Common_Styling"), Book::GetCount(COLLECTION_CATEGORY::COSMETIC));
        case COLLECT_TITLE::KEYWORD: return SetDirectInfo("", {});
        // An unexpected value shows its name in the title, and leaves the counts and gauge
        // untouched.
        default: _collectTitle->SetText(Format("Error..!! Not Found Type :{0}", NameOf(NamesOf(title), long(title))));
    }
}

void PictorialBookCollectInfoUI::SetTitleCollection(MEMBER_TYPE member) {
    _collectTitle->SetText(CMemberManager::ConvertToMemberName(member, MemberNameType::Title));
}

void PictorialBookCollectInfoUI::SetDirectInfo(std::string_view title, CollectCount count) {
    _collectTitle->SetText(title);
    SetCountInfo(count);
}

void PictorialBookCollectInfoUI::SetCountInfo(CollectCount count) {
    _countFront->SetText(CountTexts::GetThousandCommaText(count.collected));
    // The slash belongs to this text, so a total of 45 reads "/45" beside the collected count.
    _countBack->SetText(Format("/{0}", CountTexts::GetThousandCommaText(count.total)));
    SetPercent(count);
}

void PictorialBookCollectInfoUI::SetPercent(CollectCount count) {
    // With 30 of 120 collected the share is 0.25, and with a total of zero it is 0 instead of a
    // division by zero.
    ShowShare(*_collectGauge, DivideOrZero(float(count.collected), float(count.total)));
}

} // namespace game
