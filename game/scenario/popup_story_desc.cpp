/*
 * Fills one popup class with a chapter's description or with a member's introduction and history.
 * Both chapter overloads of SetData pass their string keys to ShowChapter, and for member stories
 * a tab control loads the same chapter number of another member through SetData again.
 * SetMemeberHistory switches to the member page instead, builds the list of episodes from the
 * player's progress and hides the object behind the popup until it is destroyed.
 */
#include "game/scenario/popup_story_desc.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/data/resources/resource_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/player/state/member.h"
#include "game/player/state/member_manager.h"
#include "game/scenario/member_history_manager.h"
#include "game/story/missions/mission_data_manager.h"
#include "game/story/missions/widgets/dialogue_text_control.h"
#include "game/story/season/another_two_mission_manager.h"
#include "game/ui/popup/popup_type.h"
#include "game/ui/widgets/tab_control.h"

namespace game {

DESCRIBE(Popup_MemberIntroduce, Component, FIELD(Title, "Title"), FIELD(FamousLine, "FamousLine"), FIELD(Introduce, "Introduce"));
const POPUP_TYPE PopupStoryDesc::Kind = POPUP_TYPE::STORY_DESC_POPUP;
DESCRIBE(PopupStoryDesc, Popup, FIELD(CloseButton, "Box/CloseBtn"), FIELD(ChapterPage), FIELD(MainStreamOrScenarioLabel),
         FIELD(ChapterTitleText), FIELD(ChapterStoryText), FIELD(ChapterImage), FIELD(Image_Another_Two_BG), FIELD(Tab), FIELD(MemberPage),
         FIELD(Member_BG), FIELD(Member_Image), FIELD(Member_Intimacy), FIELD(IntroduceTab), FIELD(HistoryTab), FIELD(IntroduceTabOn),
         FIELD(IntroduceTabOff), FIELD(HistoryTabOn), FIELD(HistoryTabOff), FIELD(IntroduceContent), FIELD(HistoryContent),
         FIELD(HistoryScrollContent), FIELD(HistoryListObject), FIELD(MemberIntroduce));

static void ShowString(const Ref<Text>& widget, const std::string& key) {
    if (widget) widget->SetText(CResourceManager::GetString(key));
}

// The string keys of the introduction, by member type.
constexpr const char* TITLE_KEYS[] = {"",
                                      "anotherstory_bexo_01_intro_text_001",
                                      "anotherstory_pelun_01_intro_text_001",
                                      "anotherstory_dravo_01_intro_text_001",
                                      "anotherstory_tovik_01_intro_text_001",
                                      "anotherstory_elvo_01_intro_text_001",
                                      "anotherstory_fenro_01_intro_text_001",
                                      "anotherstory_gavro_01_intro_text_001"};
// The three key tables share one index, the member type, with entry 0 for a type that is not a
// member. A new member needs an entry at the same place in each of them.
constexpr const char* LINE_KEYS[] = {"",
                                     "anotherstory_bexo_01_intro_text_002",
                                     "anotherstory_pelun_01_intro_text_002",
                                     "anotherstory_dravo_01_intro_text_002",
                                     "anotherstory_tovik_01_intro_text_002",
                                     "anotherstory_elvo_01_intro_text_002",
                                     "anotherstory_fenro_01_intro_text_002",
                                     "anotherstory_gavro_01_intro_text_002"};
constexpr const char* INTRODUCE_KEYS[] = {"",
                                          "anotherstory_bexo_01_intro_text_003",
                                          "anotherstory_pelun_01_intro_text_003",
                                          "anotherstory_dravo_01_intro_text_003",
                                          "anotherstory_tovik_01_intro_text_003",
                                          "anotherstory_elvo_01_intro_text_003",
                                          "anotherstory_fenro_01_intro_text_003",
                                          "anotherstory_gavro_01_intro_text_003"};

void Popup_MemberIntroduce::SetData(MEMBER_TYPE member) {
    // Anything that IsMember rejects is mapped to entry 0, which keeps the lookups inside the
    // tables.
    int index = IsMember(member) ? int(member) : 0;
    ShowString(Title, TITLE_KEYS[index]);
    ShowString(FamousLine, LINE_KEYS[index]);
    ShowString(Introduce, INTRODUCE_KEYS[index]);
}

void PopupStoryDesc::OnStart() {
    CloseButton->Bind(this, [this] { Close(); });
}

// However the popup goes, what it has hidden comes back.
void PopupStoryDesc::OnDestroy() {
    if (BackObject) BackObject->SetActive(true);
}

void PopupStoryDesc::ShowChapter(const std::string& labelKey, const std::string& titleKey, const std::string& textKey) {
    ShowString(MainStreamOrScenarioLabel, labelKey);
    ShowString(ChapterTitleText, titleKey);
    // When the popup's object carries a DialogueTextControl, that control receives the story text
    // and ChapterStoryText is left alone.
    if (Ref<DialogueTextControl> dialogue = GetObject().Get<DialogueTextControl>()) dialogue->SetText(CResourceManager::GetString(textKey));
    else ShowString(ChapterStoryText, textKey);
}

void PopupStoryDesc::SetData(std::shared_ptr<const ChapterData> chapter) {
    // A chapter that is already shown is not loaded again. This also ends the circle through the
    // tabs: selecting the tab of the shown member would lead back here with the same Index.
    if (!chapter || (chapterData && chapterData->Index == chapter->Index)) return;
    // This has to be stored before the tabs are set up, because InitMemberScenarioTab reads the
    // member type from it.
    chapterData = chapter;
    bool isMemberStory = chapter->IsMemberScenario();
    ShowChapter(isMemberStory ? "QueltStory_BTN_002" : "QueltStory_Title_001", chapter->GetChapterPopupTitle(), chapter->GetChapterText());
    if (isMemberStory) ResourceLookups::GetSprite(chapter->GetChapterPopupImageId(), ChapterImage, false);
    if (Tab && isMemberStory) InitMemberScenarioTab();
    else if (Tab) Tab->SetActive(false);
}

void PopupStoryDesc::SetData(std::shared_ptr<const AnotherTwoChapterData> chapter) {
    // The last chapter of this kind is remembered apart from chapterData, so the two overloads do
    // not compare their indices with each other.
    if (!chapter || (anotherTwoChapterData && anotherTwoChapterData->Index == chapter->Index)) return;
    anotherTwoChapterData = chapter;
    ShowChapter(chapter->GetChapterTitle(), chapter->GetChapterPopupTitle(), chapter->GetChapterText());
    ResourceLookups::GetSprite(chapter->GetChapterPopupImageId(), Image_Another_Two_BG, false);
    if (Tab) Tab->SetActive(false);
}

void PopupStoryDesc::InitMemberScenarioTab() {
    Tab->HideNextPrevButton = true;
    Tab->Init();
    // Tabs count from 0 and members from 1, so member 3 is tab 2. The handler is bound after this,
    // so the first selection made here by code does not reach it.
    Tab->Select(int(chapterData->GetChapterMemberType()) - 1);
    Tab->OnSelectFunc.Bind(this, &Self::OnMemberTabSelected);
}

void PopupStoryDesc::OnMemberTabSelected(int index) {
    // Tab 2 stands for member 3, whose list is searched for the chapter number now shown. If that
    // member has no such chapter, the popup keeps its content.
    for (const auto& chapter : MissionDataManager::GetChapterList(SCENE_MISSION_MEMBERSCENARIO, MEMBER_TYPE(index + 1)))
        if (chapter->Chapter_No == chapterData->Chapter_No) return SetData(chapter);
}

void PopupStoryDesc::SetMemeberHistory(MEMBER_TYPE member, Ref<Object> back) {
    ChapterPage->SetActive(false);
    MemberPage->SetActive(true);
    // Without a member there is no intimacy level to look up and no picture to choose, so the
    // pictures stay as they are.
    if (member != MEMBER_TYPE::MEMBER_NONE) ShowMember(member);
    MemberIntroduce->SetData(member);
    ChangeContent(true);
    BindPageTabs();

    const std::optional<MainPageDB>& top = CMainPageDataManager::Instance().MainTopDB;
    // Without main page data or scenario progress, a default record stands in for the player's
    // progress.
    MS_MissionDB current = top && top->scenario ? top->scenario->GetMember(member) : MS_MissionDB();
    for (const MemberHistoryData& episode : CMemberHistoryManager::GetHistoryList(member))
        AddHistoryItem(episode, episode.ScenarioId < current.gdid || (episode.ScenarioId == current.gdid && current.stars_max >= 1));
    BackObject = back;
    if (BackObject) BackObject->SetActive(false);
}

void PopupStoryDesc::ShowMember(MEMBER_TYPE member) {
    // The three lists are read with one index, so Member_Image and Member_Intimacy must be at
    // least as long as Member_BG and in the same order, starting with member 1.
    for (size_t i = 0; i < Member_BG.size(); ++i) {
        bool isShown = MEMBER_TYPE(i + 1) == member;
        Member_BG[i]->SetActive(isShown);
        Member_Image[i]->SetActive(isShown);
        if (isShown) Member_Intimacy[i]->SetText(std::to_string(CMemberManager::GetMemberData(member)->IntimacyLevel));
    }
}

// Each tab has two looks, on and off, with a text of its own, so the label is written to both.
void PopupStoryDesc::BindPageTabs() {
    for (Ref<Object> look : {IntroduceTabOn, IntroduceTabOff})
        ShowString(look->Find("Text")->Get<Text>(), "anotherstory_member_ui_tab_001");
    for (Ref<Object> look : {HistoryTabOn, HistoryTabOff}) ShowString(look->Find("Text")->Get<Text>(), "anotherstory_member_ui_tab_002");
    IntroduceTab->Bind(this, [this] { OnPageTab(true); });
    HistoryTab->Bind(this, [this] { OnPageTab(false); });
}

void PopupStoryDesc::OnPageTab(bool showsIntroduction) {
    // The off look is active just while its tab is not chosen. A press on the tab that is already
    // open therefore ends here, without a sound.
    if (!(showsIntroduction ? IntroduceTabOff : HistoryTabOff)->IsActiveSelf()) return;
    CSoundManager::PlayEffect(SE_BTN_Touch);
    ChangeContent(showsIntroduction);
}

// The two groups are set to opposite states, so one tab and its content are on while the other tab
// shows its off look. OnPageTab relies on this to tell which tab is open.
void PopupStoryDesc::ChangeContent(bool showsIntroduction) {
    for (Ref<Object> part : {IntroduceTabOn, IntroduceContent, HistoryTabOff}) part->SetActive(showsIntroduction);
    for (Ref<Object> part : {HistoryTabOn, HistoryContent, IntroduceTabOff}) part->SetActive(!showsIntroduction);
}

// Copies the template row into the scroll content and shows one of its two faces. An open row
// shows the episode's title and a locked one the number of its mission; if that mission is not
// found, the number keeps the template's text.
void PopupStoryDesc::AddHistoryItem(const MemberHistoryData& episode, bool isOpen) {
    Ref<Object> item = HistoryListObject->Copy(HistoryScrollContent, "Episode");
    item->SetActive(true);
    Ref<Object> open = item->Find("Open"), locked = item->Find("Off");
    open->SetActive(isOpen);
    locked->SetActive(!isOpen);
    Ref<Image> face = (isOpen ? open : locked)->Get<Image>();
    face->SetTouchable(true);
    // The button goes on the row, but its target is the face that is visible, so that this face
    // reacts to the press. The press plays a sound and does nothing else.
    item->Add<Button>([face](Button& button) { button.target = face; })->Bind(this, [] { CSoundManager::PlayEffect(SE_BTN_Touch); });
    if (isOpen) ShowString(open->InChildren<Text>(true), episode.HistoryTitle);
    else if (auto mission = MissionDataManager::GetMissionData(episode.ScenarioId))
        locked->Find("ListNumber")->Get<Text>()->SetText(mission->GetMissionNumberTitle());
}

} // namespace game
