// What a sensible player does with the time of a visit: collects what waits, answers the phone, reads on, trains, and then repeats
// missions.
#pragma once
#include "tools/economy/client.h"
#include "tools/economy/stories.h"
#include <map>
#include <set>

namespace economy {

// The item that buys cards and draw tickets.
constexpr long Hearts = 101602001;

// Cards as a request names them, with the score that they reach together with the agency.
struct Team {
    std::string cards;
    long score = 0;
};

class Player {
  public:
    Player(server::Tables& tables, const std::string& content, const std::string& folder, long now, unsigned seed);

    void FinishTutorial();
    // Opens the game, plays until the time is used up or nothing is left to do, and lets the clock run on.
    void Visit(long seconds);

    // Returns what has opened since the last call, each with a word of its kind.
    std::vector<std::string> TakeNews();

    const Node& Saved() { return client.Saved(); }

    Client client;

  private:
    // An owned card, with what it would add to a mission's score.
    struct Candidate {
        std::string idx;
        long member, score;
    };

    // Lets time pass. Returns false once the visit's time is used up.
    bool Spend(long seconds);

    void Log(const std::string& what) { news.push_back(what); }

    void Collect();
    void CollectMail();
    void ClaimRewards();
    void ClaimCardRewards();
    bool AnswerPhone();
    void PlayPhoneEvent(const server::Row& event);
    bool ContinueStories();
    // Returns whether the second season can be played.
    bool OpenSecondSeason();
    // Returns whether the mission has been won.
    bool Play(const Mission& mission);
    // Returns the cards whose score comes closest to the goal or, without one, is highest.
    Team ChooseTeam(const Mission& mission);
    long AgencyScore(const Mission& mission);
    std::vector<Candidate> CandidatesFor(const Mission& mission);
    void EvolveCards();
    // The practice books go to the best card of each member, and the lowest level comes first.
    void TrainCards();
    // Returns each member's card of the highest grade.
    std::map<long, const Node*> BestCards();
    // Returns null if all of them have reached their level's cap.
    const Node* CardToTrain();
    void RunAgency();
    // Returns the cards of the highest levels, as a request names them.
    std::string FestivalTeam(size_t size);
    void PlayFestival();
    bool Sweep();
    bool CanImprove(const Mission& mission);
    void DrawCards();
    void SpendHearts();
    void SpendKeys();

    long Stars(long mission);

    long Have(const char* currency) { return Saved()["uinfo"][currency].Int(); }

    long Items(long id);

    server::Tables& tables;
    std::vector<std::vector<Mission>> stories;
    long visitEnds = 0;
    std::vector<std::string> news;
    // The missions that were too hard today.
    std::set<long> lost;
    // The missions that were played again today for their missing stars.
    std::set<long> repeated;
};

} // namespace economy
