// The numbers that the mission pages and the mission tutorial share.
#pragma once

namespace game {

// Returns the block of a step or sub-step: the hundred in which it lies.
constexpr int MissionTutorialBlockOf(int step) { return step - step % 100; }

// The sub-steps, besides the first of each block, at which the tutorial's overlay is opened.
namespace MissionTutorialEntry {
constexpr int Rewards = 305;
constexpr int CardSelection = 315;
constexpr int Gauge = 405;
constexpr int Score = 406;
constexpr int Result = 407;
constexpr int CompleteSelection = 616;
} // namespace MissionTutorialEntry

// The slots in which a page leaves widgets for the overlay to show.
namespace MissionTutorialWidget {
constexpr int NextButton = 304;
constexpr int Keyword = 305;
constexpr int Rewards = 307;
constexpr int StartButton = 310;
constexpr int CardLanding = 320;
constexpr int FirstCard = 401;
constexpr int FirstSlot = 402;
constexpr int CompleteButtonAndPassMark = 403;
constexpr int SkipButtonAndGauge = 405;
constexpr int SkipButton = 406;
constexpr int ResultPanel = 407;
constexpr int OkButton = 409;
constexpr int Keywords = 602;
constexpr int WeightedAbility = 603;
constexpr int Cards = 604;
constexpr int FirstSlotAndScore = 605;
constexpr int UnweightedAbility = 608;
constexpr int Tabs = 609;
constexpr int CompleteButton = 616;
constexpr int CardShortcut = 903;
} // namespace MissionTutorialWidget

// The slots in which a page leaves actions for the overlay to run.
namespace MissionTutorialAction {
constexpr int StartMission = 300;
constexpr int RecheckTutorial = 315;
constexpr int NextCardSelection = 319;
constexpr int RegisterFirstCard = 320;
constexpr int RegisterCards = 604;
constexpr int RegisterFirstSlot = 605;
constexpr int EmptyTheTeam = 609;
constexpr int PlaceFirstCard = 616;
} // namespace MissionTutorialAction

} // namespace game
