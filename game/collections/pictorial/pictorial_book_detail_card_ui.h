// One collected card over the whole screen. Its thumbnail shows while the full picture is fetched.
#pragma once
#include "engine/core/object.h"
#include "game/app/core/callback.h"
#include "game/collections/pictorial/pictorial_book_manager.h"
#include "game/media/music_guards.h"
#include <optional>

namespace engine {
class Image;
class MediaPlayer;
class Sprite;
class Text;
} // namespace engine

namespace game {

class PictorialBookDetailCardUI : public Component {
    COMPONENT(PictorialBookDetailCardUI)
  public:
    // The callback runs each time the view closes.
    void Initialize(Callback onClosing);
    // Opens with the information bars away, and brings them in a moment later.
    void Open();
    // The position in the member's grid counts from 1.
    void SetData(const CollectionData& entry, int position, int cardCount);
    void Close();

  private:
    void OnPause(bool isPaused) override;
    Async<> Invoke_AutoBar();
    void OnClickChangeView();
    void MoveBars();
    void SetImageStar(int grade);
    void ShowThumbnail(long thumbnailId);
    void ChangeImageSize();
    // Returns false if the movie's file is not on the device.
    bool SetMovieCardFromDisk(long resourceId);
    Async<> SetImage(long resourceId);
    void ShowFullPicture(const Sprite& picture);

    Ref<Image> _cardImage;
    Ref<MediaPlayer> _mediaPlayer;
    Ref<Object> _goInfoTop, _goInfoBottom;
    Ref<Text> _title, _number, _pageNum;
    // A movie brings its own music.
    std::optional<MusicPaused> musicPause;
    // True while the information bars are away.
    bool _isFullScreen = true;
    bool _isMovie = false;
    Callback closing;
    Routine autoBar, pictureLoad;
};

} // namespace game
