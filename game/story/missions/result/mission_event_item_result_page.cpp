/*
 * Fills a panel for one tendency with its label, the item gained and the faces of the team, and
 * leads on from the page when the close button is tapped. The tendency is looked up in the event
 * item data to find an ability, and that ability decides the order of the faces.
 */
#include "game/story/missions/result/mission_event_item_result_page.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/common/types/member_type.h"
#include "game/player/items/item.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/item_manager.h"
#include "game/player/items/member_card_item.h"
#include "game/shared_ui/player/slot_item.h"
#include "game/story/missions/mission_concept_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/missions/pages/base_mission_sub_page.h"
#include "game/story/missions/widgets/item_tendency_labels.h"

namespace game {

DESCRIBE(MissionCharacterResultIcon, Component, FIELD(Character_Sprites), FIELD(SuccessEffect, "Success"), FIELD(FailEffect, "Fail"));
DESCRIBE(MissionEventItemResultPanelControl, Component, FIELD(Item, "Item"), FIELD(Icons, "Icons"), FIELD(TendencyControl, "Tendency"));
DESCRIBE(MissionEventItemResultPage, BaseMissionSubPage, FIELD(Item_Results, "Results"), FIELD(CloseButton, "CloseButton"));

// Returns the ability from 1 to 4, or 0 if the tendency has none.
static int AbilityOf(int tendency) {
    for (const auto& item : CItemManager::GetEventItemDataList()) {
        if (item->SubType != tendency) continue;
        int ability = item->Item_Value2;
        // The first entry with this tendency decides, and a value outside the range, such as 7,
        // counts as no ability.
        return ability >= 1 && ability <= PartCount ? ability : 0;
    }
    return 0;
}

void MissionCharacterResultIcon::SetData(MEMBER_TYPE member, bool isSuccess) {
    // The list needs a sprite for each member type that can appear, because at() throws beyond its
    // end.
    GetObject().Get<Image>()->SetSprite(Character_Sprites.at(size_t(member)));
    SuccessEffect->SetActive(isSuccess);
    FailEffect->SetActive(!isSuccess);
}

void MissionEventItemResultPanelControl::SetData(Ref<CItem> item, int tendency) {
    SetActive(tendency != 0);
    // A hidden panel keeps its old contents, and the team is not sorted.
    if (tendency == 0) return;
    TendencyControl->SetData(tendency);
    Item->SetActive(bool(item));
    if (item) Item->SetAPSlot(item);
    int ability = AbilityOf(tendency);
    // This is a reference, so the sort reorders the mission's own team and not a copy. Ability 3
    // sorts by CurAbility[2], the lowest first, and equal cards keep their order.
    std::vector<Ref<CMemberCardItem>>& team = MissionManager::Instance().Current.Selected_Cards;
    if (ability != 0)
        std::ranges::stable_sort(team, {}, [ability](const Ref<CMemberCardItem>& card) { return card->CurAbility[ability - 1]; });
    for (size_t i = 0; i < Icons.size(); ++i) {
        // Icons without a card are hidden: a team of 3 with 5 icons hides the last two, and
        // ability 0 hides them all.
        bool hasCard = ability != 0 && i < team.size();
        Icons[i]->SetActive(hasCard);
        // Success belongs to the whole panel, so each face shows the same result.
        if (hasCard) Icons[i]->SetData(team[i]->ItemAttr->MemberType, bool(item));
    }
}

void MissionEventItemResultPage::OnWake() {
    CloseButton->Bind(this, [this] { NextPage(0); });
}

} // namespace game
