/*
 * Shows one styling collection as a row and lets the player expand it, claim its reward or play
 * its film. The list calls Init and then SetData for a row. The row keeps its index, the filling
 * of the list it belongs to and the reward's id, and hands claims and films back to the list.
 * RefreshUI chooses the buttons and ResetUI restores the collapsed height, so a fresh row needs
 * both.
 */
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_item.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/collections/pictorial/styling/pictorial_book_cosmetic_collection_list_ui.h"
#include "game/common/types/reward_type.h"
#include "game/data/resources/strings.h"
#include "game/data/tables/hash_tag_data_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using CollectionEntry = PictorialBookCosmeticCollectionListItem;

DESCRIBE(PictorialBookCosmeticCollectionListItem, Component, FIELD(Tag, "01_Tag/TextArea/Text"), FIELD(Title, "02_Title/Text"),
         FIELD(Guage, "03_Gauge/Slider"), FIELD(progressText, "03_Gauge/Slider/Text"), FIELD(DetailViewButton, "06_Btn/Btn_down"),
         FIELD(HideViewButton, "06_Btn/Btn up"), FIELD(PlayButton, "02_Title/Btn/Button_Play"), FIELD(CheckButton, "02_Title/Btn/Check"),
         FIELD(InfoObject, "04_Info"), FIELD(description, "04_Info/TextArea/Text"), FIELD(MemberListObject, "05_MemberList"),
         FIELD(DeactiveButton, "06_Btn/Btn_Off"), FIELD(CompleteObject, "Complete"));

constexpr float CollapsedHeight = 350, ExpandedHeight = 720;

bool TakesPart(const CollectionDetailData& collection, MEMBER_TYPE member) {
    int flags[] = {collection.MemberType1, collection.MemberType2, collection.MemberType3, collection.MemberType4,
                   collection.MemberType5, collection.MemberType6, collection.MemberType7};
    // IsMember is tested first, which keeps the index within the seven flags. Member 3 reads
    // flags[2], and the whole group gives false.
    return IsMember(member) && flags[int(member) - 1] == 1;
}

bool HasMovieReward(const CollectionDetailData& collection) { return collection.RewardType == int(REWARD_TYPE::PICTURE); }

void CollectionEntry::Init(Ref<PictorialBookCosmeticCollectionListUI> list) {
    collection_list_ui_instance = list;
    DetailViewButton->Bind(this, [this] { OnExpandChanged(true); }, ShortRest);
    HideViewButton->Bind(this, [this] { OnExpandChanged(false); }, ShortRest);
    CompleteObject->Bind(this, &Self::OnClaimTapped, ShortRest);
    PlayButton->Bind(this, &Self::OnPlayTapped, ShortRest);
}

void CollectionEntry::SetData(const CosmeticCollectionData& collection, int index, int filling) {
    const CollectionDetailData& definition = collection.z;
    const HashtagData* hashtag = HashTagDataManager::GetHashtagDataByGroupID(definition.NeedHashTagID);
    Title->SetText(GetString(definition.CollectionTitle));
    // The text is emptied when there is no hashtag, so that no earlier one stays in the row.
    Tag->SetText(hashtag ? GetString(hashtag->HashTagTitle) : "");
    Guage->SetLimits(0, float(collection.target));
    Guage->SetValue(float(collection.value));
    Guage->fill->SetActive(collection.value > 0);
    progressText->SetText(Format("{0} / {1}", collection.value, collection.target));
    description->SetText(GetStringFormat(definition.CollectionDesc, definition.NeedHashTagClearValue));
    ShowMembers(collection);
    // The id is noted for the play button, which RefreshUI shows only when the reward is a film.
    movieId = definition.RewardID;

    // The same index in the same filling is a mere redraw, so an open row stays open and its
    // buttons stay as they are. Index 4 drawn again in filling 2 stops here; in filling 3 it goes
    // on and collapses.
    if (index == current_idx && filling == shownFilling) return;
    current_idx = index;
    shownFilling = filling;
    RefreshUI(collection);
    ResetUI();
}

void CollectionEntry::ResetUI() {
    InfoObject->SetActive(false);
    MemberListObject->SetActive(false);
    SetHeight(CollapsedHeight);
}

// The panels' names begin with the member's number; 0 is the whole group.
void CollectionEntry::ShowMembers(const CosmeticCollectionData& collection) {
    const std::vector<bool>& takesPart = collection.IncludeEachMember;
    // Position 0 stands for the whole group and the others for the members by number. MarkMembers
    // has to have filled the flags, as at() throws on an empty vector.
    bool isWholeGroup = takesPart.at(size_t(MEMBER_TYPE::MEMBER_QUELT));
    for (Ref<Object> panel : MemberListObject->Find("Memberlist")->Children()) {
        // atoi reads the leading digits and ignores the rest, so "3_x" gives 3. A name without a
        // leading number gives 0.
        auto member = MEMBER_TYPE(std::atoi(panel->GetName().c_str()));
        // Either the group panel or the member panels are shown. With a whole group the members'
        // panels are hidden; otherwise the group's is hidden and each member's appears, lit or not
        // by the two backgrounds below.
        panel->SetActive(IsMember(member) != isWholeGroup);
        if (!IsMember(member)) continue;
        panel->Find("BG01")->SetActive(takesPart.at(size_t(member)));
        panel->Find("BG02")->SetActive(!takesPart.at(size_t(member)));
    }
}

void CollectionEntry::RefreshUI(const CosmeticCollectionData& collection) {
    // A collection is in one of three states. At 5 of 10 both flags are false; at 10 of 10 it
    // waits for the claim, and once rewarded it is received.
    bool isWaiting = IsComplete(collection) && !collection.rewarded;
    bool isReceived = IsComplete(collection) && collection.rewarded;
    for (Ref<Object> part : {InfoObject, MemberListObject, DeactiveButton}) part->SetActive(false);
    HideViewButton->SetActive(false);
    // A waiting entry offers the claim in place of the expand button. It therefore stays collapsed
    // until it is claimed, and refreshing it afterwards needs no change of height.
    DetailViewButton->SetActive(!isWaiting);
    CompleteObject->SetActive(isWaiting);
    // A received film can be played again, while any other received reward just shows the check
    // mark.
    PlayButton->SetActive(isReceived && HasMovieReward(collection.z));
    CheckButton->SetActive(isReceived && !HasMovieReward(collection.z));
}

void CollectionEntry::SetHeight(float height) { GetObject().SetSize({GetObject().GetPlacement().size.x, height}); }

void CollectionEntry::OnExpandChanged(bool isExpanded) {
    InfoObject->SetActive(isExpanded);
    MemberListObject->SetActive(isExpanded);
    DetailViewButton->SetActive(!isExpanded);
    HideViewButton->SetActive(isExpanded);
    SetHeight(isExpanded ? ExpandedHeight : CollapsedHeight);
    // The list is told last, when the row already has its new height.
    NotifyRowResized(GetObject());
}

// The list is given the row's index, which counts within its current filling.
Async<> CollectionEntry::OnClaimTapped() { co_await collection_list_ui_instance->Claim(current_idx); }

Async<> CollectionEntry::OnPlayTapped() { co_await collection_list_ui_instance->DownloadResources(movieId); }

} // namespace game
