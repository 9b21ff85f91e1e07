// Shows, hides, moves and dims the portraits of a stage.
#pragma once
#include "engine/script/lua.h"
#include "game/scenario/narvo/stage/character.h"

namespace game::Narvo {

class Stage;

enum class PositionOffset { None, OffsetLeft, OffsetRight };
const EnumName* NamesOf(PositionOffset);

// A tween of no duration still lasts until the next step.
inline float PositiveDuration(float seconds) { return seconds > 0 ? seconds : 1e-6f; }

// One operation on a portrait. What is left null is taken from the character's state.
struct PortraitOptions {
    Ref<Character> character, replacedCharacter;
    Sprite portrait;
    DisplayType display = DisplayType::None;
    PositionOffset offset = PositionOffset::None;
    Ref<Object> fromPosition, toPosition;
    FacingDirection facing = FacingDirection::None;
    // If it is set, the two durations and the shift come from the stage.
    bool useDefaultSettings = true;
    float fadeDuration = 0.5f, moveDuration = 1;
    Vec2 shiftOffset;
    bool move = false, bounce = false;
    int bounceCount = 0;
    float bounceHeight = 0;
    bool shiftIntoPlace = false, waitUntilFinished = false;
    bool useChangeColor = false;
    Color changeFromColor, changeToColor;
    float changeColorDuration = 0;
    bool useDim = true;
};

struct PortraitUtil {
    static PortraitOptions ConvertTableToPortraitOptions(const Lua& lua, const LuaPart& table, const Stage& stage);
};

class PortraitController : public Component {
    COMPONENT(PortraitController)
  public:
    // Does the work inside the call. The result is what a command waits for.
    Async<> RunPortraitCommand(PortraitOptions options);

    void Show(PortraitOptions options);
    void Show(Ref<Character> character, const std::string& position);
    void Show(Ref<Character> character, const std::string& portrait, const std::string& fromPosition, const std::string& toPosition);
    void ShowPortrait(Ref<Character> character, const std::string& portrait);
    void Hide(PortraitOptions options);
    void Hide(Ref<Character> character);
    void Hide(Ref<Character> character, const std::string& toPosition);
    void MoveToFront(PortraitOptions options);
    void MoveToFront(Ref<Character> character);
    void DoMoveTween(PortraitOptions options);
    void DoMoveTween(Ref<Character> character, Ref<Object> fromPosition, Ref<Object> toPosition, float moveDuration,
                     bool waitUntilFinished);
    void SetDimmed(Character& character, bool dimmed);

    // For scripts, with a table of options. Hide also takes a character.
    void Show(const LuaValue& table);
    void Hide(const LuaValue& characterOrTable);

  protected:
    void OnWake() override;

  private:
    void CleanPortraitOptions(PortraitOptions& options);
    void CreatePortraitObject(Character& character, float fadeDuration);
    void SetupPortrait(const PortraitOptions& options);
    bool CoverWithOldPicture(const Character& character, float seconds);
    void FadeIn(const PortraitOptions& options, float seconds);
    Async<> FinishCommand(const PortraitOptions& options);
    Async<> WaitUntilFinished(float seconds);
    Async<> MoveWithBounce(Ref<Object> object, Vec2 target, int count, float height, float seconds);
    PortraitOptions OptionsFrom(const LuaValue& table) const;

    Ref<Stage> stage;
};

} // namespace game::Narvo
