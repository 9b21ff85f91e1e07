// Shows the cards of a presentation one after another: large if their picture or film is on the device, else as thumbnails.
// Its children are the templates "High" and "Low", and "CardContainer" for their copies. At most two copies exist.
#pragma once
#include "engine/core/object.h"
#include "engine/media/media_player.h"

namespace game {
using namespace engine;

class CMemberCardItem;
class CMemberCardItemAttr;
class CResourceData;

class MissionCardStage : public Component {
    COMPONENT(MissionCardStage)
  public:
    // Returns the id of the stage whose picture stands for the card.
    static long ShownCardId(const CMemberCardItem& card);

    // Lets the card before it fade out. Returns whether a still picture is shown.
    bool ShowCard(const CMemberCardItem& card);
    void Clear();

  private:
    void OnWake() override;
    void ShowPicture(const CMemberCardItemAttr& card, std::shared_ptr<const CResourceData> largePicture);
    bool SetMovieCardFromDisk(const CResourceData& film);
    void HideMovie();
    void OnMediaPlayerEvent(MediaNews news);
    // Only logs the error. The card stays on show.
    void IgnoreOnError(MediaError error);
    void OnPauseState(bool isPaused);

    Ref<Object> high, low, container, p_currentSlot, p_prevSlot;
    Ref<MediaPlayer> m_MediaPlayer;
};

} // namespace game
