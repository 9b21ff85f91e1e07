/*
 * Drives the archive's screen through two requests. Initialize hides the parts and starts Enter,
 * which shows the tabs and the first list once the server agrees, or else the closed notice.
 * ClickChannel leads through OpenChannel to a channel's page, and SetShowChannel swaps that page
 * with the default list. Whether ChannelObj is active decides the HUD title, the notice and what
 * the back key does.
 */
#include "game/collections/archive/archive_canvas_manager.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/app/core/core_services.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/archive/archive_data_manager.h"
#include "game/collections/archive/archive_ui.h"
#include "game/collections/archive/popup_archive.h"
#include "game/data/assets/asset_service.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/shared_ui/hud/hud_manager.h"
#include "game/shared_ui/widgets/closed_notice.h"
#include "game/ui/popup/shown_popup.h"

namespace game {

DESCRIBE(CArchiveCanvasManager, ICanvasManager, FIELD(SafeAreaObj, "SafeArea"), FIELD(CategoryTab, "SafeArea/CategoryTab"),
         FIELD(TitleObj, "SafeArea/Tltle"), FIELD(DefaultObj, "SafeArea/Scroll View"), FIELD(ChannelObj, "SafeArea/Channel"),
         FIELD(LoadingObj, "SafeArea/Loading"), FIELD(objRefreshIcon, "SafeArea/Loading/Img/Refresh"),
         FIELD(objNoticeIcon, "SafeArea/Loading/Img/Notice"), FIELD(textNotice, "SafeArea/Loading/text"),
         FIELD(textTitle, "SafeArea/Tltle/Text"), FIELD(imgChannelBanner, "SafeArea/Channel/BannerBox/Image"), FIELD(archiveUI, "."),
         FIELD(closedNotice, "Closed"));

void CArchiveCanvasManager::Initialize() {
    CSoundManager::PlayBGMSound(SoundLocationType::ARCHIVE);
    // Hidden before SetHudInfo runs, because an active channel page would make it choose the
    // channel's title.
    for (Ref<Object> part : {CategoryTab, TitleObj, DefaultObj, ChannelObj, LoadingObj}) part->SetActive(false);
    SetHudInfo();
    RunWhileAlive(Enter());
}

Async<> CArchiveCanvasManager::Enter() {
    closedNotice->SetActive(false);
    if (!co_await IsGranted(CArchiveDataManager::SendArchiveTop())) co_return closedNotice->Show(*this);
    CategoryTab->SetActive(true);
    TitleObj->SetActive(true);
    SetShowChannel(false);
    archiveUI->Show();
    archiveUI->InitObserve();
    // Sets curTab, which the two calls below pass on.
    SetTabData(ArchiveTab::RANDOM);
    archiveUI->SelectTab(curTab);
    archiveUI->InitScroll(curTab);
}

void CArchiveCanvasManager::SetTabData(ArchiveTab tab) {
    curTab = tab;
    // The enum's value is part of the key: RANDOM is 1 and gives "Common_Info_Archive_TapName1".
    textTitle->SetText(GetString(Format("Common_Info_Archive_TapName{0}", int(tab))));
}

// The notice stands in for the default list, so it waits with that list while a channel's page is open.
void CArchiveCanvasManager::ShowNotice(bool isShown) {
    // Remembered even while a channel's page hides the notice, so that SetShowChannel can bring it
    // back.
    hasNotice = isShown;
    objRefreshIcon->SetActive(false);
    objNoticeIcon->SetActive(true);
    textNotice->SetActive(true);
    LoadingObj->SetActive(isShown && !ChannelObj->IsActiveSelf());
}

void CArchiveCanvasManager::ShowLoading(bool isShown) {
    objRefreshIcon->SetActive(isShown);
    objNoticeIcon->SetActive(false);
    textNotice->SetActive(false);
    LoadingObj->SetActive(isShown);
}

void CArchiveCanvasManager::ClickChannel(const ChannelDataInfo& channel) {
    ResourceLookups::GetSprite(channel.Channel_Banner_Id, imgChannelBanner, false);
    RunWhileAlive(OpenChannel(channel.Channel_GroupID, channel.Channel_Title));
}

// Takes its arguments by value, because it goes on after the request, when the caller's channel
// record may be gone.
Async<> CArchiveCanvasManager::OpenChannel(int groupId, std::string title) {
    if (!co_await IsGranted(CArchiveDataManager::SendChannlList(groupId))) co_return;
    // The title and the page must both be in place before SetHudInfo, which reads them.
    curChannelTitle = title;
    SetShowChannel(true);
    SetHudInfo();
    archiveUI->ShowChannelList();
}

void CArchiveCanvasManager::SetShowChannel(bool isShown) {
    ChannelObj->SetActive(isShown);
    DefaultObj->SetActive(!isShown);
    // Works out the notice anew, now that ChannelObj has changed.
    ShowNotice(hasNotice);
    if (!isShown) curChannelTitle.clear();
}

void CArchiveCanvasManager::SetFavoriteUpdate(ArchiveEntry video) { archiveUI->UpdateScroll(video); }

void CArchiveCanvasManager::SetHudInfo() {
    if (Ref<HUDManager> hud = HUDManager::Instance())
        hud->Show(HUD_TYPE::SUB, ChannelObj->IsActive() ? curChannelTitle : "Archive_UI_Title");
}

void CArchiveCanvasManager::BackEventProcess() {
    // The innermost view is closed first: a playing video, then a channel's page, and only then
    // the archive itself.
    if (isPlayingMovie) {
        Ref<PopupArchive> popup = ShownPopup<PopupArchive>();
        if (popup && !popup->GetObject().IsActive()) popup->OnBackPlayer();
        return SetActiveArchive(true);
    }
    if (ChannelObj->IsActive()) {
        SetShowChannel(false);
        return SetHudInfo();
    }
    ICanvasManager::BackEventProcess();
}

// Can run twice for one screen, from Remove and from OnDestroy, so anything added here must bear
// repeating.
void CArchiveCanvasManager::Release() { CCoreServices::GetAssetService().RemoveAllDynamicResourcePool(); }

// A video's shortcut leaves the archive without the back key.
void CArchiveCanvasManager::OnDestroy() {
    if (!Stage::IsQuitting()) Release();
}

} // namespace game
