/*
 * Shows one photo as a list row with title, thumbnail and progress, and an inner list that asks
 * CardAt for each needed card. SetData stores the photo first, because State, CardAt and the
 * helper methods read it from _albumData. A taken photo hides the progress part, and OnBtnPhoto
 * uses that hidden part as its sign that the photo is taken.
 */
#include "game/collections/album/photo_list_slot.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/album/photo_album_manager.h"
#include "game/collections/album/photo_card_slot.h"
#include "game/collections/collection_widgets.h"
#include "game/data/resources/strings.h"
#include "game/data/shared_parameter.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {

DESCRIBE(PhotoListSlot, Component, FIELD(_loopListView, "ScrollView"), FIELD(_cardImage, "PhotoReward/Thumbnail/Img"),
         FIELD(_slider, "PhotoReward/Info/Slider"), FIELD(_title, "Title"), FIELD(_goCollectInfo, "PhotoReward/Info"),
         FIELD(_goBlur, "PhotoReward/Thumbnail/Blur"), FIELD(_goSnapShot, "PhotoReward/Info/Btn"),
         FIELD(_goNewIcon, "PhotoReward/Thumbnail/Reddot"), FIELD(_percent, "PhotoReward/Info/Text"));

constexpr Vec2 ThumbnailFrame{160, 240};

void PhotoListSlot::SetData(const ListedPhoto& photo) {
    _albumData = photo;
    Find<Button>("PhotoReward")->Bind(this, &Self::OnBtnPhoto);
    _loopListView->Bind(this, &Self::CardAt);
    RefillFromStart(*_loopListView, int(photo.data->NeedItem.size()));
    _title->SetText(GetString(photo.data->Name));
    ShowThumbnail();

    bool isTaken = State() >= PhotoTaken;
    // Only PhotoTaken itself shows the dot; a higher state has neither dot nor blur.
    _goNewIcon->SetActive(State() == PhotoTaken);
    _goBlur->SetActive(!isTaken);
    _goCollectInfo->SetActive(!isTaken);
    if (!isTaken) ShowProgress();
}

int PhotoListSlot::State() const { return CPhotoAlbumManager::GetAlbumTopData(_albumData.setIndex, _albumData.data->Index); }

void PhotoListSlot::ShowThumbnail() {
    if (!ResourceLookups::GetSprite(_albumData.data->ImageThum, _cardImage)) return;
    Vec2 size = _cardImage->GetObject().GetPlacement().size;
    // The smaller ratio keeps the whole picture inside the frame with its proportions: 320 by 400
    // gives 0.5 and 0.6, so it is drawn at 160 by 200.
    float scale = std::min(DivideOrZero(ThumbnailFrame.x, size.x), DivideOrZero(ThumbnailFrame.y, size.y));
    _cardImage->GetObject().SetScale({scale, scale, 1});
}

void PhotoListSlot::ShowProgress() {
    float rate = CPhotoAlbumManager::CollectRate(*_albumData.data);
    _goSnapShot->SetActive(rate >= 1);
    _slider->SetActive(rate < 1);
    _percent->SetActive(rate < 1);
    ShowShare(*_slider, rate);
    _percent->SetText(Format("{0}%", WholePercent(rate)));
}

Component* PhotoListSlot::CardAt(int index) {
    // The row template goes by one of two names, depending on the list in use. With neither, or
    // with an index past the needs, no row is given.
    const char* name = HasRowTemplate(*_loopListView, "PhotoCardSlot") ? "PhotoCardSlot" : "Popup_PhotoCardSlot";
    const PhotoAlbumData& photo = *_albumData.data;
    if (!HasRowTemplate(*_loopListView, name) || index >= int(photo.NeedItem.size())) return nullptr;
    auto* card = _loopListView->Take<PhotoCardSlot>(name);
    card->SetData(photo.NeedItem[index], State(), photo.Index);
    return card;
}

void PhotoListSlot::OnBtnPhoto() {
    long id = _albumData.data->Index;
    // In card management a tap goes to ActButton alone. Elsewhere a taken photo opens its big view
    // and returns before ActButton, while an untaken one opens the needed cards and then calls it.
    if (CSharedParameter::Instance().CurrentContents != CONTENTS_TYPE::CARD_MANAGERMENT) {
        if (!_goCollectInfo->IsActiveSelf()) {
            CollectionPopups::AlbumBigScreen(_albumData.setIndex, id, false);
            return;
        }
        CollectionPopups::AlbumNeedCard(_albumData.setIndex, id);
    }
    ActButton(id);
}

void PhotoListSlot::RefreshAllItem() {
    // The check allows a call on a slot whose inner list is not set up.
    if (_loopListView->IsSetUp()) _loopListView->Refresh();
}

void PhotoListSlot::Release() {
    if (_loopListView->IsSetUp()) _loopListView->Reset();
}

} // namespace game
