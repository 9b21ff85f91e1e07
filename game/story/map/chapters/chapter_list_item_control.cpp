/*
 * Draws one row of the chapter list for a chapter of either season. The data must be set first;
 * ShowAvailability then calls SetState, which switches on one of three looks and fills the texts
 * found in it by object name. For a closed chapter one of the last three methods afterwards
 * adjusts which hints the closed look shows. AnotherTwoData, when set, takes precedence over Data,
 * and code that finds it null reads Data without a check, so one of them has to be there.
 */
#include "game/story/map/chapters/chapter_list_item_control.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/data/resources/strings.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/card_images.h"
#include "game/story/missions/chapter_data.h"
#include "game/story/missions/mission_manager.h"
#include "game/story/season/another_two_mission_manager.h"

namespace game {

DESCRIBE(ChapterListItemControl, Component, FIELD(NormalStateObject, "Normal"), FIELD(DisableObject, "Disabled"),
         FIELD(SelectedObject, "Selected"), FIELD(LabelText, "Label", Optional));

void ChapterListItemControl::OnStart() {
    // The selected look gets no handler, so a tap on the chapter in play does not load it again.
    for (Ref<Object> look : {NormalStateObject, DisableObject}) look->Get<Button>()->Bind(this, &Self::OnTap);
}

void ChapterListItemControl::OnTap() {
    if (ClickFunc) ClickFunc();
}

void ChapterListItemControl::ExplainClosed() const {
    if (AnotherTwoData) AnotherTwoMissionManager::ExplainClosed(*AnotherTwoData);
    else MissionManager::ExplainClosed(*Data);
}

long ChapterListItemControl::ChapterIndex() const { return AnotherTwoData ? AnotherTwoData->Index : Data->Index; }

int ChapterListItemControl::ChapterNumber() const { return int(AnotherTwoData ? AnotherTwoData->Chapter_No : Data->Chapter_No); }

// Returns the components on the look's shown objects. The list around the row may be folded away meanwhile.
template <class T> static std::vector<Ref<T>> ShownIn(Ref<Object> look) {
    // The look's own components come first, whether or not the look is active.
    std::vector<Ref<T>> shown = look->All<T>();
    // A hidden child is skipped with everything below it. The test uses the child's own flag,
    // which a folded list further up does not change.
    for (Ref<Object> child : look->Children())
        if (child->IsActiveSelf())
            for (Ref<T> component : ShownIn<T>(child)) shown.push_back(component);
    return shown;
}

void ChapterListItemControl::SetState(ChapterItemState state) {
    // The order must match ChapterItemState, because the state's number is the index: NORMAL 0,
    // SELECTED 1, DISABLED 2. The fields are declared in another order.
    Ref<Object> looks[] = {NormalStateObject, SelectedObject, DisableObject};
    for (int look = 0; look < int(std::size(looks)); ++look) {
        looks[look]->SetActive(look == int(state));
        if (look == int(state)) ActiveObject = looks[look];
    }
    State = state;
    if (!ActiveObject) return;
    for (Ref<Text> text : ShownIn<Text>(ActiveObject)) FillText(*text);

    // Only a chapter from Data can belong to a member. For the others the icon is asked for with
    // member 0 and the chapter's number.
    bool isMemberStory = !AnotherTwoData && Data->IsMemberScenario();
    int member = isMemberStory ? int(Data->GetChapterMemberType()) : 0;
    for (Ref<Image> image : ShownIn<Image>(ActiveObject))
        if (image->GetObject().GetName() == "CircleImage") CardImages::GetChapterIcon(image, isMemberStory, member, ChapterNumber());
}

static std::string IntimacyNeeded(const AnotherTwoChapterData& chapter) {
    // Member 0 means that the intimacy level is asked of all members, so the text names them
    // together instead of one member.
    std::string whose = chapter.Chapter_Intimacy_Member == 0
                            ? GetString("Common_Info_AllMember")
                            : CMemberManager::ConvertToMemberName(MEMBER_TYPE(chapter.Chapter_Intimacy_Member), MemberNameType::Title);
    return GetStringFormat("Another_S2_UI_Intimacy_Need_LV_Mem", chapter.Chapter_IntimacyLV, whose);
}

// Picks the text by the name of its object, and leaves texts with other names as they are.
void ChapterListItemControl::FillText(Text& text) const {
    const std::string& name = text.GetObject().GetName();
    int level = AnotherTwoData ? AnotherTwoData->Chapter_IntimacyLV : Data->Chapter_Open;
    if (name == "Num") {
        text.SetText(GetStringFormat("QueltStory_Title_002", ChapterNumber()));
    } else if (name == "UserLevelText") {
        text.SetText(GetStringFormat("Common_LEVEL_Title", level));
    } else if (name == "StarCountText") {
        text.SetText(AnotherTwoData ? IntimacyNeeded(*AnotherTwoData) : std::to_string(level));
        // Outside the second season the star count's parent is hidden as soon as its text is set.
        // SetState has collected its texts by then, so the remaining ones are still filled.
        if (!AnotherTwoData) text.GetObject().Parent().SetActive(false);
    }
}

// Sets the visibility of each hint outright, so it doesn't depend on what the row showed before. A
// first-season chapter with Chapter_Open 12 shows its level text with 12 and no star count.
void ChapterListItemControl::SetUserLevelNotEnough() {
    // There, a row of the second season says what intimacy its chapter asks for.
    DisableObject->Find("Info/StarCount")->SetActive(AnotherTwoData != nullptr);
    DisableObject->Find("FriendlyLevel")->SetActive(false);
    Ref<Text> level = DisableObject->Find("Info/UserLevelText")->Get<Text>();
    level->SetActive(!AnotherTwoData);
    if (!AnotherTwoData) level->SetText(GetStringFormat("Common_LEVEL_Title", Data->Chapter_Open));
}

// Swaps the star count for the friendship hint. The needed intimacy is written only for a member's
// chapter in Data; otherwise the text stays as it is.
void ChapterListItemControl::SetIntimacyNotEnough() {
    Ref<Object> friendship = DisableObject->Find("FriendlyLevel");
    friendship->SetActive(true);
    DisableObject->Find("Info/StarCount")->SetActive(false);
    if (Data && Data->IsMemberScenario())
        friendship->InChildren<RichText>(true)->SetText(std::to_string(Data->GetMemberScenarioChapter()->ScenarioC_Intimacy));
}

// Hides both hints, since neither a level nor intimacy is what keeps this chapter closed.
void ChapterListItemControl::SetNotYetArrive() {
    DisableObject->Find("FriendlyLevel")->SetActive(false);
    DisableObject->Find("Info")->SetActive(false);
}

} // namespace game
