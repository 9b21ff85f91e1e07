// What the markers of the story's, the second season's and the event's map have in common.
#pragma once
#include "engine/core/object.h"

namespace engine {
class Button;
class ClipPlayer;
class Image;
class Text;
} // namespace engine

namespace game {
using namespace engine;

// One mission on a map's wheel: an open and a locked icon, a number, and gauges for its stars and its plays.
class MapMarker : public Component {
    COMPONENT(MapMarker)
  public:
    // The kinds of marker, by the values that the tables give a mission's kind.
    enum SlotState : int { None = -1, CutScene = 0, Movie = 1, Mission = 2 };

    // Moves the marker to one of the places of its wheel item. A place that does not exist gives way to the nearest.
    void PlaceIn(const Object& wheelItem, long place);

    bool IsLocked() const { return bLockState; }

    // Only the counts 1 to 3 fill a gauge.
    void SetStarScore(int stars);
    void SetUseMisstionCount(int playsLeft);

    // Shows the plays that the mission's log leaves today. The wheel's template, which has no mission, ignores it.
    virtual void ShowPlaysLeft() {}

    // Both need a Group on the marker. Without one, whoever awaits the fade is cancelled.
    void Hide();
    Async<> FadeIn();

  protected:
    // Keeps the marker upright while the wheel turns.
    void OnLate() override;
    void HideIcons();
    // Shows the open or the locked icon. A locked marker is never new.
    void SetOpen(bool isOpen);
    void ShowBadge(bool show);
    // Returns whether a fade lies over the screen. No marker reacts to a tap then.
    static bool IsScreenFading();

    Ref<Image> SlotOnImage, SlotOffImage, MissionStar, MissionPlayCount;
    Ref<Object> MissionStarObjOn, m_objMissionPlayCount, FxPos;
    Ref<Button> ButtonSlot;
    Ref<Text> MissionNumberText;
    Ref<ClipPlayer> SlotAni;

    bool bLockState = false, isNew = false;
    // The effect of the new mark has begun to play and has not come to its loop yet.
    bool isNewEffect = false;
};

// A marker of the story or of an event. A planet effect marks it as new, and it can play the ending of a member's story.
class PlanetMarker : public MapMarker {
    COMPONENT(PlanetMarker)
  public:
    // Stops and destroys the effect of the new mark.
    void Remove();

  protected:
    void OnDisable() override;
    // These play a clip of the planet effect together with the marker's own opening, and with its loop.
    void PlayOpeningClips(const char* planetClip);
    void PlayLoopClips(const char* planetClip);
    // Plays the ending on the popup layer, where it stays until EffectClose.
    Async<> PlayEnding();
    void EffectClose();

    Routine m_coroutineSlotEffect;
    Ref<Object> m_SlotPlanetEffect;
    Ref<ClipPlayer> m_SlotPlanetEffectAni;
    // The ending effect, while it runs.
    Ref<Object> m_Obj;
};

} // namespace game
