// Chooses among the targets on the screen so that random play goes deep: it prefers what it has seldom used, and what has led to such
// targets before, and it leaves a screen late.
#pragma once
#include "host/monkey/targets.h"
#include <map>
#include <set>

namespace host {

class Explorer {
  public:
    // Takes what is on the screen now, which must not be empty. What is new on it counts as the result of the last choice.
    Target Choose(const std::vector<Target>& targets);

    // Says that what comes next is not the result of the last choice.
    void ForgetLastChoice() { lastChoice = nullptr; }

  private:
    struct Record {
        float appeal = 1;
        int uses = 0;
        // Holds the targets that have appeared after this one was used.
        std::vector<const Record*> leadsTo;

        float Novelty() const;
        // Returns the highest novelty within so many further steps, each of which discounts it.
        float Promise(int steps) const;
    };

    Record& RecordOf(const Target& target);
    void NoteResults(const std::vector<Target>& targets);

    // Maps the key of a tap's target to its record.
    std::map<std::string, Record> records;
    std::set<const Record*> lastScreen;
    Record* lastChoice = nullptr;
};

} // namespace host
