// The steps of the main tutorial, and the ids of the side tutorials, as the server stores them.
#pragma once

namespace game {

// A saved step names the last block that the player has completed.
namespace TutorialSteps {
constexpr int NewPlayer = 0;
constexpr int FirstStory = 100;
constexpr int StoryMap = 200;
constexpr int FirstMission = 300;
constexpr int FirstMissionResult = 400;
constexpr int PelunCard = 500;
constexpr int SecondMission = 600;
constexpr int PhoneTalk = 700;
constexpr int PhoneHome = 800;
constexpr int CardLevelUpBegun = 900;
constexpr int CardLevelUp = 1000;
constexpr int DravoCard = 1100;
constexpr int DravoCardClosed = 1101;
constexpr int BexoCard = 1200;
constexpr int GavroCard = 1300;
constexpr int FenroAndElvoCards = 1400;
constexpr int Lobby = 1500;
constexpr int Gacha = 1600;
constexpr int AgencyIntro = 1700;
constexpr int AgencySchedule = 1710;
constexpr int Agency = 1720;
constexpr int MemberStory = 1800;
constexpr int MemberSelect = 1810;
constexpr int MemberStoryScene = 1850;
constexpr int AlbumIntro = 1900;
constexpr int AlbumPhoto = 2000;
constexpr int Finished = 2100;
} // namespace TutorialSteps

namespace SideTutorials {
constexpr int SecondSeasonOpening = 40;
constexpr int SecondSeasonIntro = 49;
constexpr int SecondSeasonMission = 50;
constexpr int MagicShopOpening = 60;
constexpr int MagicShopInfo = 70;
} // namespace SideTutorials

} // namespace game
