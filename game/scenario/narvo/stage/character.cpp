/*
 * Keeps the list of enabled story characters and looks up their portraits, masks and names.
 * Characters join a shared list when enabled and leave it when disabled, so the list is in the
 * order of enabling. The name to show comes from the player's nickname or from the text behind
 * stringKey, and either way ends up in nameText, which NameStartsWith searches too.
 */
#include "game/scenario/narvo/stage/character.h"
#include "engine/core/describe.h"
#include "engine/data/words.h"
#include "game/common/singleton.h"
#include "game/scenario/narvo/commands/text_commands.h"
#include "game/scenario/narvo/dialog/say_dialog.h"
#include "game/scenario/scenario_controller.h"
#include "game/scenario/scenario_string_manager.h"

namespace game::Narvo {

NAMES(CharacterType, NARRATION, MAIN, SUB, PLAYER);
NAMES(FacingDirection, None, Left, Right);
NAMES(DisplayType, None, Show, Hide, Replace, MoveToFront);
DESCRIBE(Character, Component, FIELD(stringKey), FIELD(nameText), FIELD(nameColor), FIELD(characterType), FIELD(soundEffect),
         FIELD(portraits), FIELD(portraitMasks), FIELD(portraitsFace), FIELD(setSayDialog), FIELD(description), FIELD(ProfileSprite),
         METHOD(SetTextAsKey), METHOD(SetStringText));

namespace {
struct Cast : Singleton<Cast, Forgets::Nothing> {
    std::vector<Ref<Character>> active;
};
} // namespace

// A name without a slash comes back whole, because npos + 1 wraps to 0.
std::string SpriteName(const Sprite& sprite) { return sprite.Name().substr(sprite.Name().rfind('/') + 1); }

const std::vector<Ref<Character>>& Character::ActiveCharacters() { return Cast::Instance().active; }

void Character::OnEnable() { Cast::Instance().active.push_back(this); }

void Character::OnDisable() { std::erase(Cast::Instance().active, Ref(this)); }

bool Character::NameStartsWith(std::string_view text) const {
    // A name shorter than the text stays short after the cut and so cannot match. An empty text
    // matches any character.
    auto starts = [text](std::string_view name) { return EqualsIgnoreCase(name.substr(0, text.size()), text); };
    return starts(GetObjectName()) || starts(nameText);
}

Sprite Character::GetPortrait(std::string_view name) const {
    for (const Sprite& portrait : portraits)
        if (!name.empty() && EqualsIgnoreCase(SpriteName(portrait), name)) return portrait;
    return {};
}

Sprite Character::GetPortraitMask(std::string_view name) const {
    // Case matters here, unlike in GetPortrait. An empty name is refused, since any mask name
    // would contain it.
    for (const Sprite& mask : portraitMasks)
        if (!name.empty() && SpriteName(mask).find(name) != std::string::npos) return mask;
    return {};
}

void Character::SetStandardText() {
    if (characterType == CharacterType::PLAYER) {
        Ref<ScenarioController> story = ScenarioController::Instance();
        nameText = story && !story->GetNickName().empty() ? story->GetNickName() : "Player";
    } else {
        SetStringText();
    }
}

void Character::SetTextAsKey() { stringKey = StringKeyOf(nameText, 0); }

void Character::SetStringText() {
    // Without a key, the name text stays as it is.
    if (!stringKey.empty()) nameText = CScenarioStringManager::GetString(stringKey);
}

} // namespace game::Narvo
