/*
 * Draws one photo set in the layout that its record names, and runs the set's reward from the
 * completion effect to the request. SetData copies the server's record into _top, rebuilds the
 * layout if needed, fills the photos and settles the reward button; the slot shows newer state
 * only when SetData runs again. The completion effect consists of a routine and a copied object,
 * which StopCompletionEffect ends together before the slot is refilled or released.
 */
#include "game/collections/album/photo_set_slot.h"
#include "engine/anim/animator.h"
#include "engine/anim/clip_player.h"
#include "engine/core/describe.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/app/helpers/resource_lookups.h"
#include "game/collections/album/album_rewards.h"
#include "game/collections/album/photo_view_object_ui.h"
#include "game/collections/collection_widgets.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/ui/openers/collection_popups.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/widget_steps.h"

namespace game {
using Album = CPhotoAlbumManager;

DESCRIBE(uiPhoto, Component, FIELD(image, "Image"), FIELD(goBlur, "Blur"), FIELD(goPhotoBtn, "BtnPhoto"), FIELD(goIndicator, "Indicator"),
         FIELD(percent, "Indicator/Text"), FIELD(slider, "Indicator/Slider"), FIELD(goNewIcon, "Reddot"));
DESCRIBE(PhotoSetSlot, Component, FIELD(_fxSetReward));

constexpr float LongestEffectSeconds = 10;

void uiPhoto::Show(const PhotoAlbumData& photo, int state) {
    ResourceLookups::GetSprite(photo.ImageThum, image, false);
    bool isTaken = state >= PhotoTaken;
    // CollectRate can be negative, so it is raised to 0 for the bar and the percentage. A taken
    // photo skips the inventory work.
    float rate = isTaken ? 0 : std::max(Album::CollectRate(photo), 0.f);
    goNewIcon->SetActive(state == PhotoTaken);
    goBlur->SetActive(!isTaken);
    goPhotoBtn->SetActive(!isTaken && rate >= 1);
    goIndicator->SetActive(!isTaken && rate < 1);
    ShowShare(*slider, rate);
    percent->SetText(Format("{0}%", WholePercent(rate)));
}

void PhotoSetSlot::SetData(Album::Set set) {
    // Has to come first: a running effect would otherwise go on to show the reward button for the
    // set that is stored next.
    StopCompletionEffect();
    _setData = set;
    _top = Album::GetAlbumTopSetData(set->Index);
    // Release puts _curGridLayout to -1, so the next SetData looks up the objects again and
    // refills _photoList even for the same grid.
    if (set->GridLayout != _curGridLayout) BuildLayout();
    ShowPhotos();
    UpdateRewardButton();
}

void PhotoSetSlot::BuildLayout() {
    _curGridLayout = _setData->GridLayout;
    // The layouts are children of this object and one is shown at a time, for example PhotoSet03
    // for grid 3.
    for (Ref<Object> child : GetObject().Children()) child->SetActive(false);
    _photoList.clear();
    Ref<Object> layout = GetObject().Find(Format("PhotoSet{0:00}", _curGridLayout));
    layout->SetActive(true);

    _goLogo = layout->Find("Fx_PotoBtn_Info");
    _goNewReward = layout->Find("BtnNew");
    _goRedDot = layout->Find("BtnNew/Reddot");
    _goRedDot->SetActive(false);
    _goLogo->Get<Button>()->Bind(this, [] { CPopupManager::Alert("PhotoAlbum_Popup_info_Make_Set"); });
    _goNewReward->Get<Button>()->Bind(this, &Self::OnBtnReward, LongRest);

    Ref<Object> places = layout->Find("Photo");
    for (int index = 0; index < places->ChildCount(); ++index) {
        Ref<Object> place = places->Find(Format("Photo{0:00}", index + 1));
        place->Find("Reddot")->SetActive(false);
        // index counts from 0, as the places in PhotoID do, while the objects' names start at
        // Photo01.
        place->Get<Button>()->Bind(this, [this, index] { OnBtnPhoto(index); });
        _photoList.push_back(place->Get<uiPhoto>());
    }
}

// Until the tutorial is over, every photo shows as not taken.
void PhotoSetSlot::ShowPhotos() {
    for (size_t place = 0; place < std::min(_photoList.size(), _setData->PhotoID.size()); ++place) {
        long id = _setData->PhotoID[place];
        _photoList[place]->SetActive(id > 0);
        Album::Photo photo = id > 0 ? Album::GetAlbumData(id) : nullptr;
        if (!photo) continue;
        const AlbumTopStatus* state = _top.Find(id);
        _photoList[place]->Show(*photo, state && !IsAlbumTutorialAhead() ? state->status : PhotoNotTaken);
    }
}

void PhotoSetSlot::OnBtnPhoto(int place) {
    CSoundManager::PlayTouchSound();
    if (!_setData) return;
    long id = _setData->PhotoID.at(place);
    // A taken photo returns before _onTutorial, which therefore runs only after the needed cards
    // have been opened.
    if (const AlbumTopStatus* state = _top.Find(id); state && state->status >= PhotoTaken) {
        CollectionPopups::AlbumBigScreen(_setData->Index, id, false);
        return;
    }
    CollectionPopups::AlbumNeedCard(_setData->Index, id);
    _onTutorial();
}

void PhotoSetSlot::ActionSnapShot() {
    if (Ref<PhotoViewObjectUI> view = PhotoViewObjectUI::Instance()) view->UpdateUI();
}

void PhotoSetSlot::Release() {
    StopCompletionEffect();
    _photoList.clear();
    _setData = nullptr;
    _curGridLayout = -1;
}

// The set's reward.

void PhotoSetSlot::UpdateRewardButton() {
    // The test on gdid leaves out a record that stands for no set, such as the default one for an
    // unlisted set.
    bool isComplete = _top.gdid > 0 && _top.IsComplete();
    _goLogo->SetActive(!isComplete);
    _goNewReward->SetActive(false);
    if (!isComplete) return;
    // The question uses up the pending effect, so it plays once. The button stays hidden until the
    // effect has ended.
    if (Album::IsShowFxSetReward(_setData->Index)) completion = PlayCompletionEffect();
    else ShowRewardButton();
}

Async<> PhotoSetSlot::PlayCompletionEffect() {
    CSoundManager::PlayEffect(UI_photo_Album);
    completionEffect = _fxSetReward->Copy(&_goNewReward->Parent());
    completionEffect->Place(_goNewReward->GetPlacement());
    completionEffect->SetActive(true);
    Ref<Animator> animator = completionEffect->Get<Animator>();
    animator->Play(RewardAnimatorState(_setData->RewardType, "Fx_Play03"));
    // Tests animator first, since the copy can be destroyed during the wait. A normalized time of
    // 1 means one full pass.
    auto isPlaying = [animator] { return animator && animator->GetObject().IsActive() && animator->NormalizedTime() < 1; };
    // The limit of 10 seconds keeps a stuck animation from holding back the reward button for
    // good.
    for (float waited = 0; isPlaying() && waited < LongestEffectSeconds; waited += Time::RealFrame()) co_await NextFrame();
    if (completionEffect) completionEffect->Destroy();
    ShowRewardButton();
}

void PhotoSetSlot::StopCompletionEffect() {
    completion.Stop();
    // A stopped routine does not reach its own Destroy, so the copy has to be removed here.
    if (completionEffect) completionEffect->Destroy();
}

void PhotoSetSlot::ShowRewardButton() {
    _goNewReward->SetActive(true);
    // A claimed reward keeps its button, without the dot, so that it can be played again.
    _goRedDot->SetActive(_top.rewarded == 0);
    ShowRewardIcon(*_goNewReward, _setData->RewardType);
    std::string icon = RewardIconName(_setData->RewardType);
    if (Ref<ClipPlayer> clips = _goNewReward->Get<ClipPlayer>(); clips && !icon.empty()) clips->Play("FX_PhotoSet_icon_" + icon);
}

static Async<> PlaySetReward(long setId, bool isFirstTime) {
    if (long film = co_await PresentReward(setId, RewardOfSet, isFirstTime)) CollectionPopups::AlbumBigScreen(film);
}

// The manager runs the chain, so that it goes on after the screen has closed.
void PhotoSetSlot::OnBtnReward() {
    if (!_setData) return;
    Album& album = Album::Instance();
    bool isFirstTime = _top.rewarded == 0;
    // exchange tests and sets the flag in one step, so a second tap during a request ends here.
    // For a reward already claimed, && stops before the exchange and the flag is left alone.
    if (isFirstTime && std::exchange(album.IsWaitPacket, true)) return;
    album.RunWhileAlive(PlaySetReward(_setData->Index, isFirstTime));
}

} // namespace game
