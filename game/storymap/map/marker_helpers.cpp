/*
 * Helps the markers of a story map to draw themselves, and prepares what happens around a story:
 * its files, its title card and the effect at a chapter's end. For the files, SceneTags builds the
 * tags, and HasFilesOrDownload turns them into a list of what is missing and, if need be, offers
 * the download under a title from the background download table. Expected download failures end
 * there as a plain false, while other exceptions pass on to the caller.
 */
#include "game/storymap/map/marker_helpers.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "game/app/helpers/game_object_helper_utils.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/fx_path.h"
#include "game/media/sound_manager.h"
#include "game/missions/widgets/mission_ui.h"
#include "game/net/packet/packet_exception.h"
#include "game/patch/lists/download_data.h"
#include "game/patch/lists/resource_updater.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/queue/background_download_data_manager.h"
#include "game/patch/queue/background_download_manager.h"
#include "game/patch/screens/foreground_download.h"
#include "game/settings/music_volume.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/storymap/main_stream_manager.h"
#include "game/storymap/map_helpers.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

// Counts 0 to 3 give 0, 0.35, 0.65 and 1. Anything outside that range, such as -1 or 4, gives an
// empty gauge.
float GaugeFill(int count) {
    constexpr float MissionStarOne = 0.35f, MissionStarTwo = 0.65f, MissionStarThree = 1;
    constexpr float Fills[] = {0, MissionStarOne, MissionStarTwo, MissionStarThree};
    return count >= 0 && count < int(std::size(Fills)) ? Fills[count] : 0;
}

void KeepUpright(Object& marker) { GameObjectHelperUtils::SetGameObjectAngle_Z(&marker, 0); }

// Each decoration turns less than the one before it, by delta / 2, delta / 4, delta / 6 and so on.
// Dividing by the length of (0.2, 1), about 1.02, makes the axis a unit one: a delta of 10 adds
// about 4.9 degrees to the first one's z and 0.98 to its y.
void TurnDecorations(const std::vector<Ref<Object>>& decorations, float delta) {
    constexpr float AxisY = 0.2f, AxisZ = 1;
    int count = 0;
    for (Ref<Object> decoration : decorations) {
        const float degrees = delta / float(2 * ++count) / std::hypot(AxisY, AxisZ);
        const Vec3 angles = decoration->GetPlacement().angles;
        decoration->SetAngles({angles.x, angles.y + AxisY * degrees, angles.z + AxisZ * degrees});
    }
}

class ChapterEndEffect : public Component {
    COMPONENT(ChapterEndEffect)
  public:
    Callback Dismissed;

  private:
    void OnWake() override { Find<Button>("FX_BG")->Bind(this, &Self::OnTap); }

    void OnTap() {
        GetObject().Destroy();
        // The field is emptied before the action runs, so the action can't be run twice.
        std::exchange(Dismissed, {})();
    }
};

DESCRIBE(ChapterEndEffect, Component);

Ref<Object> ShowChapterEndEffect(long chapterNumber, Callback onDismissed) {
    Ref<Object> effect = AddTemplate(CStaticCanvas::Instance()->PopupLayer, FxPath::LAST_MISSION_EFFECT);
    CSoundManager::PlayEffect(effect_chapter_clear);
    effect->Find("chapter/Top/TextNumber")->Get<Text>()->SetText(Format("#{0}", chapterNumber));
    effect->GetOrAdd<ChapterEndEffect>()->Dismissed = onDismissed;
    return effect;
}

// A story and its files.

std::vector<std::string> SceneTags(std::string chapterTag, const std::string& scene) {
    // The chapter's tag always comes first, and HasFilesOrDownload relies on that when it passes
    // on the front one. A blank scene or "0" adds no second tag.
    std::vector<std::string> tags{std::move(chapterTag)};
    if (scene.find_first_not_of(" \t\r\n") != scene.npos && scene != "0") tags.push_back(scene);
    return tags;
}

// If several rows match, the last one in the table wins. Without a match the title is empty.
std::string GetDownloadTitle(const std::vector<std::string>& tags) {
    std::string title;
    for (const BackgroundDownloadDataManager::Data& row : BackgroundDownloadDataManager::Instance()->Table)
        if (std::ranges::count(tags, row.GroupID)) title = row.SubCategoryString;
    return title;
}

// Returns the files of the tags that the device lacks, which may be none.
static DownloadList MissingFiles(const std::vector<std::string>& tags) {
    ResourceUpdater& updater = UpdaterFactory::GetResourceFileUpdater();
    try {
        return updater.HasLocalResourceByTag(tags) ? DownloadList() : updater.GetResourcesListByTag(tags);
    } catch (const NotFoundUpdateFileException&) {
        // Tags without an update file count as complete, so HasFilesOrDownload answers true for
        // them.
        return {};
    }
}

Async<bool> HasFilesOrDownload(std::vector<std::string> tags) {
    DownloadList files = MissingFiles(tags);
    if (files.empty()) co_return true;
    // The foreground download takes over these tags, so their queued background downloads are
    // dropped first.
    for (const std::string& tag : tags)
        if (BackgroundDownloadManager::IsTagInQueue(tag)) BackgroundDownloadManager::Cancel(tag);
    try {
        co_await AskAndDownload(GetDownloadTitle(tags), tags.front(), files);
    } catch (const NotEnoughFreeSpaceException&) {
        CPopupManager::NotEnoughFreeSpace();
    } catch (const ForegroundDownloadException&) {
        CPopupManager::Alert("Download_UI_015");
    } catch (const FileDownloadCancelException&) {
    } catch (const UserCancelException&) {
    } catch (const PacketException&) {}
    // True is returned only if nothing was missing at the start; a finished download also ends
    // here.
    co_return false;
}

void MakeRoomForTitleCard(MAIN_STREAM_TYPE story) {
    if (Ref<HUDManager> hud = HUDManager::Instance()) hud->Hide();
    CMainStreamManager::HideMapUI(false, story);
    LowerMusic();
}

} // namespace game
