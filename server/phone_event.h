// One conversation, call or post of a player: its rows in the tables "Mobile" and "MobileLine", and how far the player has come.
#pragma once
#include "server/call.h"

namespace server {

enum class PhoneEventType { Sms = 1, VoiceCall = 2, VideoCall = 3, Post = 4 };

class PhoneEvent {
  public:
    // The member type of the player.
    static constexpr long Player = 9;

    // The state is an item of the player's list of events.
    PhoneEvent(const Call& call, Node& state);

    long Id() const { return row->Id(); }

    PhoneEventType Type() const { return PhoneEventType(row->Int("Mobile_Type")); }

    long Member() const { return row->Int("Member"); }

    bool IsCall() const { return Type() == PhoneEventType::VoiceCall || Type() == PhoneEventType::VideoCall; }

    bool IsDone() const { return Saved("done") != 0; }

    bool IsOpened() const { return Saved("opened") != 0; }

    bool IsAnnounced() const { return Saved("announced") != 0; }

    // Returns whether this is a post of the player's that has not been published.
    bool IsDraft() const { return Type() == PhoneEventType::Post && Member() == Player && !IsOpened(); }

    // Returns whether it has not been played to its end, ever.
    bool IsNew() const { return !IsDone() && Saved("resets") == 0; }

    void MarkOpened() { (*state)["opened"] = 1; }

    void MarkAnnounced() { (*state)["announced"] = 1; }

    // Takes an option of the choice at this line, counted from 1, and returns its row. The same option may be sent twice;
    // anything else but the pending choice refuses the packet.
    const Row& Choose(long seq, long branch);
    // Marks the lines up to this one as read, or all that can be reached.
    void ReadUpTo(long seq);
    void ReadAll();
    // Completes the event if all its lines have been read, and gives the friendship that it has not given before.
    void CompleteIfRead(Call& call);
    void Reset();

    // The records of the protocol. Lines before `fromSeq` are left out.
    Json GroupRecord() const;
    Json ThreadRecord() const;
    Json TalkRecord(long fromSeq = 0) const;
    Json PostRecord() const;
    Json ArticleRecord() const;

  private:
    // The lines that follow from the player's choices, and the choice at which they stop, or null at the end.
    struct Path {
        std::vector<const Row*> lines;
        const Row* choice = nullptr;
    };

    long Saved(std::string_view member) const;
    Path Walk() const;
    void LogChoices(Call& call, const Path& path) const;
    std::vector<const Row*> OptionsOf(long choiceSeq) const;
    bool IsListed(std::string_view list, const Row& option) const;
    long CountChoices() const;
    Json LineRecord(const Row& line) const;
    Json ChoiceRecord(const Row* choice) const;

    Node* state;
    const Row* row;
    // Ordered by Seq, which counts from 1.
    std::vector<const Row*> lines;
};

// Moves the events that this packet has given from the common data, which would announce them at once, into the packet's own data.
// The client then downloads their files first.
void AnswerWithGivenEvents(Call& call);

} // namespace server
