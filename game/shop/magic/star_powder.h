// The star powders, each of which belongs to one member and one ability.
#pragma once
#include "game/player/items/item_attr.h"

namespace game {
using namespace engine;

// Returns whether the item is a star powder of the highest rarity, which second evolutions need.
bool IsTranscendPowder(const CNormalItemAttr& item);
// Returns the key's text with the powder's member and ability filled in. A number outside their range gives an empty name.
std::string PowderText(const std::string& key, const CNormalItemAttr& powder);
// Returns the name of a member, or an empty text for a number that is none.
std::string MemberNameOf(int member);

} // namespace game
