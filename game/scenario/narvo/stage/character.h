// The cast of a story.
#pragma once
#include "engine/core/host.h"
#include "engine/core/object.h"
#include "engine/media/sound.h"
#include "engine/tween/tween.h"
#include "engine/ui/image.h"
#include "game/scenario/narvo/core/constants.h"
#include "game/scenario/narvo/core/localizable.h"

namespace game::Narvo {

class SayDialog;

enum class CharacterType { NARRATION, MAIN, SUB, PLAYER };
enum class FacingDirection { None, Left, Right };
enum class DisplayType { None, Show, Hide, Replace, MoveToFront };
const EnumName* NamesOf(CharacterType);
const EnumName* NamesOf(FacingDirection);
const EnumName* NamesOf(DisplayType);

// Returns the name by which stories know a sprite: the last segment of its path.
std::string SpriteName(const Sprite& sprite);

struct PortraitState {
    bool onScreen = false, dimmed = false, useDim = false;
    DisplayType display = DisplayType::None;
    Sprite portrait;
    Ref<Object> position;
    FacingDirection facing = FacingDirection::None;
    // Null until the character is first shown, and again once it has faded out.
    Ref<Image> portraitImage;
    Tween fadeOut, slide, resize;
    Routine bounce;
};

class Character : public Component, public ILocalizable {
    COMPONENT(Character)
  public:
    // Returns the characters that are enabled.
    static const std::vector<Ref<Character>>& ActiveCharacters();

    const std::string& GetObjectName() const { return GetObject().GetName(); }

    // Tells whether the object's name or the name text starts with the text, ignoring case.
    bool NameStartsWith(std::string_view text) const;
    // Returns the portrait of that name, ignoring case, or null.
    Sprite GetPortrait(std::string_view name) const;
    // Returns the first mask whose name contains the text, or null.
    Sprite GetPortraitMask(std::string_view name) const;

    std::string GetStandardText() const override { return nameText; }

    void SetStandardText() override;

    std::string GetDescription() const override { return description; }

    std::string GetStringId() const override { return "CHARACTER." + GetObjectName(); }

    // For authoring: look up the key of the name text, and the reverse.
    void SetTextAsKey();
    void SetStringText();

    std::string stringKey, nameText, description;
    Color nameColor;
    CharacterType characterType = CharacterType::NARRATION;
    Sound soundEffect;
    std::vector<Sprite> portraits, portraitMasks;
    FacingDirection portraitsFace = FacingDirection::None;
    Ref<SayDialog> setSayDialog;
    Sprite ProfileSprite;
    PortraitState State;

  private:
    void OnEnable() override;
    void OnDisable() override;
};

} // namespace game::Narvo
