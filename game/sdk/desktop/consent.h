// The age question and the terms of service. Each is asked until it has been answered, and then never again.
#pragma once
#include "engine/core/stage.h"

namespace CorvaneS::Desktop {

class Consent : public engine::Singleton<Consent> {
  public:
    enum Location { Terms = 11001, LocationInfo = 11002, Age = 11003 };

    enum CoppaStatus { NotAsked = 1, Adult = 2, ChildAllowed = 4 };

    static int Status();
    // A child goes on only with a guardian's consent, and can always return to the question.
    engine::Async<> AskAge();
    engine::Async<> AskTerms();
    // Answers both questions in advance, for a saved player.
    static void AgreeAsAdult();
    // Forgets both answers, for the next player.
    static void Forget();
    static void Provide();

  private:
    int listener = 0;
    // A second request waits for the first instead of asking twice.
    engine::Value<int> questionsOpen;
};

} // namespace CorvaneS::Desktop
