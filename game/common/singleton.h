// A manager of which each stage has one, and what it forgets when the player's session ends. Every manager of the game says so
// where it is declared:
//     class CQuestManager : public Singleton<CQuestManager, Forgets::AtRestart> {
//       public:
//         void OnRestart(); // Forgets the player's quests.
#pragma once
#include "engine/core/stage.h"
#include "engine/core/value.h"

namespace game {
using namespace engine;

// A restart ends the session and signs in anew. What the server then tells again is forgotten there. The rest of what belongs to
// the player is forgotten when another account has signed in.
enum class Forgets { Nothing, AtRestart, AtAccountChange, AtBoth };

// Raised by wiring/restart.cpp, always with true.
struct SessionEnds : engine::Singleton<SessionEnds> {
    Event<bool> Restarted, AccountChanged;
};

// Calls the manager's OnRestart and OnAccountChange from now on, as far as it says that it forgets something then.
// It takes the base that calls it, since the manager itself may still be under construction.
template <class Manager, Forgets what, class Base> void ForgetWithSession(Base* base) {
    constexpr bool both = what == Forgets::AtBoth;
    if constexpr (both || what == Forgets::AtRestart)
        SessionEnds::Instance().Restarted.Bind(base, [base] { static_cast<Manager*>(base)->OnRestart(); });
    if constexpr (both || what == Forgets::AtAccountChange)
        SessionEnds::Instance().AccountChanged.Bind(base, [base] { static_cast<Manager*>(base)->OnAccountChange(); });
}

template <class T, Forgets what> class Singleton : public engine::Singleton<T> {
  protected:
    Singleton() { ForgetWithSession<T, what>(this); }
};

} // namespace game
