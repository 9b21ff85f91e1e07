// The rewards for the stars earned in a chapter: one row for each threshold. The second season's chapters have a fourth row,
// whose reward is a film that can be watched from here.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/story/map/chapters/star_rewards.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Text;
} // namespace engine

namespace game {

class CResourceData;
class MissionRewardItemControl;
class VideoPlayer_Common;
struct AnotherTwoChapterData;

class Popup_ChapterReward : public Popup {
    POPUP(Popup_ChapterReward)
  public:
    // One of these two fills the popup, once.
    void Init();
    void AnotherTwoInit();
    // Claims the reward of a row, counted from 0. After a refusal the row's button stays off.
    Async<> ReceiveReward(int row);
    void OnBackKeyPress() override;

    // Runs after each claimed reward.
    Callback UpdateAction;

  private:
    static constexpr int FilmRow = 3;

    void OnDestroy() override;
    void ShowStarRewards(StarRewards chapterRewards);
    void FillRow(int row);
    void ShowTaken(int row, bool isTaken);
    std::vector<Ref<MissionRewardItemControl>> SlotsOf(int row) const;
    void OnReceiveTapped(int row);
    void Celebrate(int row);

    // The film; defined in popup_chapter_reward_film.cpp.
    Async<> PlayVideo();
    static bool CheckDownloadFile(const CResourceData* film);
    Async<bool> DownloadResources();
    Async<> CheckResources(std::string tag, std::string title);
    void PlayRewardMovie();
    void OnBackPlayer();
    void DestroyVideoObject();

    Ref<Button> CloseButton;
    // Each row has Stars/Text, Rewards with its slots, and Buttons/Receive and Buttons/Received.
    std::vector<Ref<Object>> rows;
    Ref<Text> NumberTotalText, NumberCurrentText, Text_SpecialVideTitle;
    Ref<Button> Obj_Video_On;
    Ref<Object> Obj_Video_Off;
    // The path of the video player's template.
    std::string PlayerObject = "UI/Common/Prefabs/VideoPlayer";

    StarRewards rewards;
    // Null but in the second season.
    std::shared_ptr<const AnotherTwoChapterData> secondSeasonChapter;
    std::shared_ptr<const CResourceData> Res;
    // Set while the film is shown.
    Ref<VideoPlayer_Common> VideoPlayer;
};

} // namespace game
