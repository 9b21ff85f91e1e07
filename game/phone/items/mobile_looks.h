// The pictures, names and music that the phone's screens share.
#pragma once
#include "engine/core/ref.h"
#include "game/common/types/member_type.h"
#include <string>

namespace engine {
class Image;
} // namespace engine

namespace game {
using namespace engine;

// Returns a member's name or the player's nickname, ready to stand in a text with markup.
std::string MobileMemberName(MEMBER_TYPE member);
void ShowPlayerPicture(Ref<Image> picture, Ref<Image> background);
// Returns the text of a title's key, or the key itself if that text is empty.
std::string EventTitle(const std::string& key);
// Returns an option's text without the colour tags that its row cannot show.
std::string WithoutChoiceColors(std::string text);

} // namespace game
