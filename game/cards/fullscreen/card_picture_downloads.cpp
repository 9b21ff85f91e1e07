// How the full-screen card fetches and deletes its pictures.
#include "engine/core/time.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "game/app/helpers/extensions.h"
#include "game/cards/fullscreen/popup_card_big_screen.h"
#include "game/common/errors/download_exceptions.h"
#include "game/data/resources/resource_data.h"
#include "game/data/resources/strings.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/patch/lists/updater_factory.h"
#include "game/patch/screens/foreground_download.h"
#include "game/player/items/inventory_manager.h"
#include "game/player/items/item_attr.h"
#include "game/player/items/member_card_item.h"
#include "game/ui/canvas/network_loading.h"
#include "game/ui/openers/download_popups.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_exception.h"
#include "game/ui/popup/popup_manager.h"

namespace game {

constexpr const char* AllCardsTag = "cards/have/all";
constexpr double IndicatorAppearsSeconds = 0.1;

static ResourceUpdater& Updater() { return UpdaterFactory::GetResourceFileUpdater(); }

void PopupCardBigScreen::InitDownloadChoice() {
    // The choice starts hidden. The download buttons below close it before they start their work,
    // so it does not cover the question that follows.
    _goHighCardDownPopup->SetActive(false);
    downloadButton->Bind(this, [this] { _goHighCardDownPopup->SetActive(true); });
    downloadCancelButton->Bind(this, [this] { _goHighCardDownPopup->SetActive(false); });
    downloadThisButton->Bind(this, [this] {
        _goHighCardDownPopup->SetActive(false);
        return DownloadResources();
    });
    downloadAllButton->Bind(this, [this] {
        _goHighCardDownPopup->SetActive(false);
        return HaveCardAllDownloadResources();
    });
}

// A null record counts as not downloaded. SetData relies on this when it reads the record after
// this test.
bool PopupCardBigScreen::CheckDownloadFile() const { return _res && Updater().HasLocalResourceByTag(_res->ToDownlodTag()); }

// This card.
Async<> PopupCardBigScreen::CheckResources(Resource record, std::string title) {
    // The record comes in as a parameter, so the tag belongs to the requested card even if another
    // one is shown during the waits. Files that are already present end the work without a
    // question.
    std::string tag = record->ToDownlodTag();
    if (co_await Updater().HasLocalResourceByTagAsObservable(tag)) co_return;
    DownloadList list = co_await Updater().GetResourcesListByTagAsObservable(tag);
    co_await AskAndDownload(title, tag, list);
}

Async<> PopupCardBigScreen::DownloadResources() {
    if (!_res) co_return;
    try {
        co_await CheckResources(_res, GetString(_cardData->ItemAttr->Name_ID));
        // Success leaves the method here, so the low-quality card below is shown only after a
        // reported failure.
        co_return ShowFullPicture();
    } catch (const std::runtime_error&) {
        ReportDownloadFailure(std::current_exception());
    }
    SetLowCardImage();
}

// All owned cards.

Async<> PopupCardBigScreen::HaveCardAllDownloadResources() {
    // Declared outside the block because the list must outlive the indicator, which ends with the
    // block, before a popup opens.
    DownloadList list;
    {
        // With many cards the listing takes a moment, so the indicator is given time to appear first.
        NetworkLoading indicator;
        co_await RealSeconds(IndicatorAppearsSeconds);
        if (!_res) co_return;
        list = co_await Updater().GetResourcesListByResourcesIdAsObservable(CInventoryManager::GetMemberCardResIDs());
    }
    // With nothing to fetch, the player gets a notice instead of a question about a download of no
    // size.
    if (list.empty()) {
        CPopupManager::Alert("Download_Alreadydownload");
        co_return;
    }
    try {
        // The total size is confirmed before the first file is fetched. A refusal arrives as an
        // exception and skips the download.
        co_await ConfirmDownload(GetListSize(list));
        co_await DownloadAll(GetString("Popup_Download_All_Card"), AllCardsTag, list);
    } catch (const NotEnoughFreeSpaceException&) {
        DownloadPopups::NotEnoughFreeSpace();
    } catch (const UserCancelException&) {
        // The player has declined the download, or another try.
    }
}

// After a cancel, what has arrived counts.
Async<> PopupCardBigScreen::DownloadAll(std::string title, std::string tag, std::vector<DownloadData> list) {
    co_await DownloadWithRetries(title, tag, list);
    // The list can cover many cards, so the shown card's own files decide whether its view
    // changes.
    if (CheckDownloadFile()) ShowFullPicture();
}

// Deleting.

Async<> PopupCardBigScreen::DeleteResources() {
    // The tag is taken before the wait, so the size in the question and the later deletion concern
    // the same files.
    std::string tag = _res->ToDownlodTag();
    long bytes = 0;
    for (const auto& file : Updater().GetResourcesListInLocalByTag(tag)) bytes += file->Size;
    std::string message = Format("{0}\n\n({1})", GetString("Card_UI_08"), Extensions::ToFileSize(double(bytes)));
    Ref<BasePopup> question =
        CPopupManager::ShowTitleNotice("Card_UI_07", message, ButtonLayOutType::TWO, "Common_Cancel", "Common_Delete");
    // A refusal returns before anything is closed or deleted.
    if (!co_await question->Confirmed()) co_return;
    // The movie is closed before its files go, and the music that it had stopped comes back.
    CloseMovie();
    if (_isMovie) PlayBGSound();
    Updater().Delete(tag);
    CSoundManager::PlayEffect(SE_Card_Del);
    // With the files gone, the low-quality view is what remains, and it offers the download again.
    SetLowCardImage();
}

} // namespace game
