// Describes a chapter, or introduces a member and lists the episodes of that member's story.
#pragma once
#include "engine/core/object.h"
#include "game/common/types/member_type.h"
#include "game/ui/popup/popup.h"
#include <memory>

namespace engine {
class Button;
class Image;
class Text;
} // namespace engine

namespace game {

class TabControl;
struct AnotherTwoChapterData;
struct ChapterData;
struct MemberHistoryData;

class Popup_MemberIntroduce : public Component {
    COMPONENT(Popup_MemberIntroduce)
  public:
    // What is no member empties the three texts.
    void SetData(MEMBER_TYPE member);

  private:
    Ref<Text> Title, FamousLine, Introduce;
};

class PopupStoryDesc : public Popup {
    POPUP(PopupStoryDesc)
  public:
    // Neither does anything for the chapter that is shown already.
    void SetData(std::shared_ptr<const ChapterData> chapter);
    void SetData(std::shared_ptr<const AnotherTwoChapterData> chapter);
    // The object, if there is one, is hidden until the popup closes.
    void SetMemeberHistory(MEMBER_TYPE member, Ref<Object> back);
    void ChangeContent(bool showsIntroduction);

  private:
    void OnStart() override;
    void OnDestroy() override;
    void ShowChapter(const std::string& labelKey, const std::string& titleKey, const std::string& textKey);
    void InitMemberScenarioTab();
    void OnMemberTabSelected(int index);
    void ShowMember(MEMBER_TYPE member);
    void BindPageTabs();
    void OnPageTab(bool showsIntroduction);
    void AddHistoryItem(const MemberHistoryData& episode, bool isOpen);

    Ref<Button> CloseButton;

    // The page of a chapter.
    Ref<Object> ChapterPage;
    Ref<Text> MainStreamOrScenarioLabel, ChapterTitleText, ChapterStoryText;
    Ref<Image> ChapterImage, Image_Another_Two_BG;
    Ref<TabControl> Tab;

    // The page of a member. Each list has an entry for each of the seven.
    Ref<Object> MemberPage;
    std::vector<Ref<Object>> Member_BG, Member_Image;
    std::vector<Ref<Text>> Member_Intimacy;
    Ref<Button> IntroduceTab, HistoryTab;
    Ref<Object> IntroduceTabOn, IntroduceTabOff, HistoryTabOn, HistoryTabOff, IntroduceContent, HistoryContent;
    Ref<Object> HistoryScrollContent, HistoryListObject;
    Ref<Popup_MemberIntroduce> MemberIntroduce;

    std::shared_ptr<const ChapterData> chapterData;
    std::shared_ptr<const AnotherTwoChapterData> anotherTwoChapterData;
    Ref<Object> BackObject;
};

} // namespace game
