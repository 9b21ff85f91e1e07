// One owned card over the whole screen. Its full picture, an image or a movie, is a download; until it is on the device,
// the popup shows the small card and offers to fetch it.
#pragma once
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class MediaPlayer;
class Sprite;
class Text;
enum class MediaError;
struct MediaNews;
} // namespace engine

namespace game {
using namespace engine;

class BigScreenInputController;
class CharacterCardItemUI;
class CMemberCardItem;
class CResourceData;
struct DownloadData;

class PopupCardBigScreen : public Popup {
    POPUP(PopupCardBigScreen)
  public:
    // With `isAll`, the popup offers the grid of all cards, but only on the card screen.
    void Init(bool isAll);
    // These show a card in the best quality that is on the device. The id of a card that is not owned changes nothing.
    void SetData(long cardId);
    void SetData(Ref<CMemberCardItem> card);
    // The white cover hides a picture while it loads.
    void SetWhiteDimActive(bool on);
    // Closes the download choice if that is open, and else the popup.
    void GoBack();
    // Does so with the sound of a tap.
    void OnBackKeyPress() override;

    Ref<CMemberCardItem> CurCardData() const { return _cardData; }

    // Returns whether a film is open. A film that has not been downloaded shows as a small card.
    bool IsMovie() const;

    Ref<MediaPlayer> GetMediaPlayer() const { return _mediaPlayer; }

    // The gacha tutorial highlights these two.
    Ref<Object> TutorialTopInfo() const { return _goTop; }

    Ref<Object> TutorialDownButton() const { return _goBtnDownload; }

    // Returns how far the middle of an object lies above the edge that it is anchored to.
    static float GetOffsetYForCenter(const Object& object);

    // Tells whether the card shown before this one was a movie.
    bool IsPreMovie = false;

  private:
    using Resource = std::shared_ptr<const CResourceData>;
    enum class View { LowQuality, HighQuality, Movie };

    void InitDownloadChoice();
    bool CheckDownloadFile() const;
    void ShowView(View view);
    void ShowFullPicture();
    void SetLowCardImage();
    void SetImageHighBG(const Sprite& picture);
    void SetMovieCardFromDisk(const CResourceData& record);
    void SetTemporaryResourceSave(Resource record);
    void CloseMovie();
    static void PlayBGSound();

    Async<> CheckResources(Resource record, std::string title);
    Async<> DownloadResources();
    Async<> HaveCardAllDownloadResources();
    Async<> DownloadAll(std::string title, std::string tag, std::vector<DownloadData> list);
    Async<> DeleteResources();

    bool IsProfilePicture() const;
    void DimProfileButton(bool isDimmed);
    Async<> OnBtnProfile();
    void OnBtnPlayTween();
    void OnBtnBackScale();
    void OnMediaPlayerEvent(MediaNews news);
    Async<> UncoverMovie();
    Async<> ShowErrorPopup(MediaError error);
    void ReturnToDetail();

    Ref<Image> _cardImage, profileIcon;
    Ref<MediaPlayer> _mediaPlayer;
    Ref<CharacterCardItemUI> _uiCard;
    Ref<BigScreenInputController> _input;
    Ref<Object> _goHigh, _goLow, _goBtnDownload, _goTop, _goHighCardDownPopup, _goWhiteDim;
    Ref<Button> _goBtnDelect, _goProfile, _goBackScale, _goCardAll, _btnBG, backButton, downloadButton;
    Ref<Button> downloadThisButton, downloadAllButton, downloadCancelButton;
    Ref<Text> _title;
    Ref<CMemberCardItem> _cardData;
    Resource _res;
    Routine uncovering;
    bool _isMovie = false;
    bool _isShowTopInfo = true;
};

} // namespace game
