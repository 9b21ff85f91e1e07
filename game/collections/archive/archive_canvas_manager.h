// The video archive's screen: the frame around the lists, and the switch between them and a channel's page.
#pragma once
#include "engine/core/stage.h"
#include "game/app/navigation/canvas_manager.h"
#include "game/collections/archive/archive_records.h"

namespace engine {
class Image;
class Text;
} // namespace engine

namespace game {

class ArchiveUI;
class ClosedNotice;

enum class ArchiveTab { NONE = -1, RANDOM = 1, CHANNEL, BOOKMARK };

class CArchiveCanvasManager : public ICanvasManager {
    COMPONENT(CArchiveCanvasManager)
  public:
    // Returns the screen, or null while the archive is not loaded.
    static Ref<CArchiveCanvasManager> Instance() { return Stage::Find<CArchiveCanvasManager>(true); }

    CONTENTS_TYPE GetContents() const override { return CONTENTS_TYPE::ARCHIVE; }

    void Initialize() override;
    // Stops a playing video, or closes a channel's page, or leaves the archive.
    void BackEventProcess() override;
    // Sets the current tab and its title.
    void SetTabData(ArchiveTab tab);
    // These two show the area below the tabs: with the notice that there are no favourites, or with the refresh icon.
    void ShowNotice(bool isShown);
    void ShowLoading(bool isShown);
    // Requests a channel's videos and opens its page.
    void ClickChannel(const ChannelDataInfo& channel);
    // Shows the channel's page, or else the list of the current tab.
    void SetShowChannel(bool isShown);

    void SetActiveArchive(bool isShown) { SafeAreaObj->SetActive(isShown); }

    // Brings the lists up to date with a changed favourite.
    void SetFavoriteUpdate(ArchiveEntry video);
    // Shows the HUD with the title of the archive or of the open channel.
    void SetHudInfo();
    // Frees the pictures that only the archive has used.
    void Release();

    void Remove() override { Release(); }

    ArchiveTab curTab = ArchiveTab::NONE;
    Value<bool> isPlayingMovie;

  private:
    void OnDestroy() override;
    Async<> Enter();
    Async<> OpenChannel(int groupId, std::string title);

    Ref<Object> SafeAreaObj, CategoryTab, TitleObj, DefaultObj, ChannelObj, LoadingObj, objRefreshIcon, objNoticeIcon;
    Ref<Text> textNotice, textTitle;
    Ref<Image> imgChannelBanner;
    Ref<ArchiveUI> archiveUI;
    Ref<ClosedNotice> closedNotice;
    std::string curChannelTitle;
    bool hasNotice = false;
};

} // namespace game
