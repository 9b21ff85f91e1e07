// The player's record: how it begins, how levels rise, and how action points come back.
#pragma once
#include "server/call.h"

namespace server {

// Gives the sender a record with this nickname, and lets every feature add what a new player starts with.
void CreateAccount(Call& call, const std::string& nick);
// Creates the sender's account from a saved player's file; tests/players/README.md describes it.
void CreateSavedAccount(Call& call, const Json& file);
// Gives the first copy of each card that the tutorial hands out up to this step, for an account that has not played it.
void GiveTutorialCards(Call& call, long step);

// A higher level also fills up the action points.
void GainExperience(Call& call, long amount);
void GainIntimacy(Call& call, long member, long amount);

// Returns whether the account is an adult's. A child's has no friends and no adverts.
bool IsAdult(const Call& call);

// Adds the action points that have come back since the last packet.
void RefillActionPoints(Call& call);
// Returns the player's record as an answer carries it, with the seconds to the next action point.
Json InfoRecord(const Call& call);
// Returns whether a nickname is neither too short nor too long.
bool HasNickLength(const std::string& nick);
// Returns whether a player's text holds a forbidden word. The demo's filter knows one.
bool IsRude(const std::string& text);

} // namespace server
