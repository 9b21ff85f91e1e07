/*
 * Plays a film on a fresh copy of the stage's hidden player and holds the story until the film
 * reports its end or the copy disappears. OnEnter makes the copy, Play fills in the request and
 * starts it, and the OnFinish callback sets isFinished, which OnEnter polls every frame. Without a
 * path or a player on the active stage the command continues at once.
 */
#include "game/scenario/narvo/stage/play_video.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/common/base_path.h"
#include "game/media/video_player_common.h"
#include "game/publisher/corvane_log.h"
#include "game/scenario/narvo/stage/stage.h"
#include "game/scenario/scenario_controller.h"

namespace game::Narvo {

DESCRIBE(PlayVideo, Command, FIELD(videoPath), FIELD(useSimpleBack), FIELD(useEndUI));

std::string PlayVideo::MoviePath(const std::string& storyName, const std::string& videoPath) {
    // Only the file name is kept. Without a slash find_last_of gives npos, and npos + 1 wraps to
    // 0, so the whole text stays.
    std::string file = videoPath.substr(videoPath.find_last_of("/\\") + 1), folder = BasePath::RelativeResourcesPath;
    if (storyName.starts_with("photo_albums")) return Format("{0}/photo_albums/rewards/scenarios/movies/{1}", folder, file);
    std::vector<std::string> parts = Split(storyName, "_");
    // A story "a_b_c" leads to mission/a/b. The resize also makes parts[1] exist, as an empty
    // text, when the name has no underscore.
    parts.resize(2);
    return Format("{0}/mission/{1}/{2}/scenario_resource/{3}", folder, parts[0], parts[1], file);
}

Step PlayVideo::OnEnter() {
    Ref<Object> original = videoPath.empty() ? nullptr : Stage::FindOnActiveStage("Screen/VideoPlayerUI");
    if (!original || !original->Get<VideoPlayer_Common>()) co_return Continue();
    original->SetActive(false);
    videoPath = ToLower(videoPath);

    Object& screen = original->Parent();
    Ref<Object> view = original->Copy(&screen);
    view->SetActive(true);
    if (Ref<Object> ground = view->Find("bg")) ground->Get<Image>()->SetColor(0x000000);
    VideoPlayer = view->Get<VideoPlayer_Common>();
    Play(screen.GetSize());
    while (view && !isFinished) co_await NextFrame();

    // Nothing is logged if the view was destroyed before the film finished.
    if (isFinished) CorvaneLog::SendCorvaneLog_PlayerEnd(videoPath);
    if (view) view->DetachAndDestroy();
    co_return Continue();
}

void PlayVideo::Play(Vec2 screenSize) {
    Ref<ScenarioController> story = ScenarioController::Instance();
    VideoPlayer_Common::Data request{.VideoPath = MoviePath(story ? story->GetObject().GetName() : "", videoPath),
                                     .UseController = true,
                                     .UseSimpleBack = useSimpleBack,
                                     .UseSkipUI = false,
                                     .ScreenSize = screenSize,
                                     .FileLocation = MediaPlace::Data,
                                     .IsScenario = true};
    if (story) request.OnBack = {story.Get(), &ScenarioController::OnBackKeyPress};
    request.OnFinish = {this, [this] { isFinished = true; }};
    // Cleared before Play, because an earlier run of this command leaves it true and the wait
    // would end at once.
    isFinished = false;
    VideoPlayer->Play(request);
}

} // namespace game::Narvo
