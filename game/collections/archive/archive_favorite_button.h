// The star that adds a video to the favourites or removes it, on a list slot and in the video popup.
#pragma once
#include "engine/core/object.h"
#include "game/collections/archive/archive_records.h"

namespace engine {
class Animator;
} // namespace engine

namespace game {

class ArchiveFavoriteButton : public Component {
    COMPONENT(ArchiveFavoriteButton)
  public:
    // Shows a video's state, without an effect.
    void SetData(ArchiveEntry video);

    // Raised with the video once the server has agreed and its `favorite` has been written.
    Event<ArchiveEntry> Changed;

  private:
    void OnWake() override;

    void OnDisable() override { HideEffects(); }

    Async<> ClickFavoriteBtn();
    void HideEffects();
    void SetFavorite();
    void PlayEffect();

    ArchiveEntry InfoData;
    Ref<Object> btnOffObj, btnOnObj;
    Ref<Animator> aniBtnOff, aniBtnOn;
};

} // namespace game
