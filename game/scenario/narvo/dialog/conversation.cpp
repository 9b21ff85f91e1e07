/*
 * Plays a text of several lines as a dialogue. Parsing turns each line into an item: the words
 * before the colon are taken out one by one as switches, speaker, portrait and position, and what
 * follows is spoken. The coroutine then goes through the items in order, picks a dialog, updates
 * the stage and waits for each line to be said. Speakers are found only among the cached
 * characters, so the cache must be filled before a conversation starts.
 */
#include "game/scenario/narvo/dialog/conversation.h"
#include "engine/data/words.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "game/scenario/narvo/core/command.h"
#include "game/scenario/narvo/core/variable.h"
#include "game/scenario/narvo/dialog/custom_say_dialog.h"
#include "game/scenario/narvo/stage/stage.h"
#include <algorithm>

namespace game::Narvo {

using WordList = std::vector<std::string>;

// Letters of any script, blanks, quotes, and the ASCII range from the apostrophe to the underscore.
static bool CanStandInParameters(unsigned char c) {
    // One character outside this set makes the whole line speech. "Wait! Look: there" is spoken in
    // full because of the exclamation mark, while "Note: run" treats "Note" as a parameter. Bytes
    // from 0x80 up are the parts of UTF-8 letters.
    return c >= 0x80 || std::isalpha(c) || c == ' ' || c == '"' || (c >= '\'' && c <= '_');
}

// Splits at white space outside double quotes.
static WordList SplitParameters(std::string_view text) {
    // Starting with one empty word keeps back() valid from the first character. Runs of blanks
    // leave empty words, which are erased at the end. The quotes themselves are dropped, so "Old
    // Man" happy, with the name in quotes, gives the two words Old Man and happy.
    WordList words(1);
    bool isQuoted = false;
    for (char c : text) {
        if (c == '"') isQuoted = !isQuoted;
        else if (c == ' ' && !isQuoted) words.emplace_back();
        else words.back() += c;
    }
    std::erase(words, "");
    return words;
}

// Removes the first word for which `find` gives something, and returns that.
template <class F> static auto TakeFirst(WordList& words, F find) -> decltype(find(words.front())) {
    // Erasing invalidates the iterator, so the loop must return right after it. An empty list is
    // fine: front() appears only in decltype, which does not evaluate it, and the result is an
    // empty value.
    for (auto word = words.begin(); word != words.end(); ++word)
        if (auto found = find(*word)) {
            words.erase(word);
            return found;
        }
    return {};
}

static bool TakeWord(WordList& words, std::string_view wanted) {
    return TakeFirst(words, [wanted](const std::string& word) { return EqualsIgnoreCase(word, wanted); });
}

// The negative form is tested last, so it wins if a line has both "wait" and "nowait". With
// neither, the default stays.
static void TakeSwitch(WordList& words, const std::string& name, bool& value) {
    if (TakeWord(words, name)) value = true;
    if (TakeWord(words, "no" + name)) value = false;
}

void ConversationManager::PopulateCharacterCache() { characters = engine::Stage::FindAll<Character>(); }

std::vector<ConversationItem> ConversationManager::Parse(std::string_view conversation) const {
    std::vector<ConversationItem> items;
    for (std::string_view line : Split(conversation, "\n")) {
        // Only the first colon separates, so later ones belong to the spoken text.
        size_t colon = line.find(':');
        bool hasParameters = colon != line.npos && std::ranges::all_of(line.substr(0, colon), CanStandInParameters);
        WordList words = hasParameters ? SplitParameters(line.substr(0, colon)) : WordList();
        std::string text(Trimmed(hasParameters ? line.substr(colon + 1) : line));
        // A line with parameters but no text is kept, since it can still change the stage. The
        // dashes are looked for after the parameters are cut off, so "guard: -- hm" is skipped
        // too.
        if ((text.empty() && words.empty()) || text.starts_with("--")) continue;
        // A line without a speaker inherits the one of the last item kept; skipped lines do not
        // break this chain.
        items.push_back(CreateItem(std::move(words), std::move(text), items.empty() ? nullptr : items.back().Character));
    }
    return items;
}

Ref<Character> ConversationManager::TakeSpeaker(WordList& words) const {
    return TakeFirst(words, [this](const std::string& word) {
        // A word may be just the beginning of a name, and the first match in the cache's order
        // wins. Empty references in the cache are passed over.
        auto found =
            std::ranges::find_if(characters, [&](const Ref<Character>& character) { return character && character->NameStartsWith(word); });
        return found == characters.end() ? Ref<Character>() : *found;
    });
}

ConversationItem ConversationManager::CreateItem(WordList words, std::string text, Ref<Character> previousSpeaker) const {
    ConversationItem item{.Text = std::move(text), .ClearPrev = ClearPrev, .WaitForInput = WaitForInput, .FadeDone = FadeDone};
    if (WaitForSeconds > 0) item.Text += "{w=" + Format("{0}", WaitForSeconds) + "}";
    // The switches are taken before the speaker, so that a word such as "fade" is not tried as the
    // start of a name.
    TakeSwitch(words, "clear", item.ClearPrev);
    TakeSwitch(words, "fade", item.FadeDone);
    TakeSwitch(words, "wait", item.WaitForInput);
    item.Character = TakeSpeaker(words);
    if (!item.Character) item.Character = previousSpeaker;
    // The portrait lookup below needs a character. Without one the remaining words are dropped.
    if (!item.Character) return item;

    item.Hide = TakeWord(words, "hide");
    if (TakeWord(words, ">>>")) item.FacingDirection = FacingDirection::Right;
    else if (TakeWord(words, "<<<")) item.FacingDirection = FacingDirection::Left;
    item.Flip = item.FacingDirection != FacingDirection::None;
    // Portraits go before positions, so a word that fits both counts as the portrait.
    item.Portrait = TakeFirst(words, [&](const std::string& word) { return item.Character->GetPortrait(word); });
    if (Ref<Stage> stage = Stage::GetActiveStage())
        item.Position = TakeFirst(words, [&](const std::string& word) { return stage->GetPosition(word); });
    return item;
}

void ConversationManager::ShowOnStage(Stage& stage, const ConversationItem& item) {
    const PortraitState& state = item.Character->State;
    // Flip and hide must get past this check, because they can ask for a change while portrait and
    // position stay the same.
    if (item.Portrait == state.portrait && item.Position == state.position && !item.Hide && !item.Flip) return;
    // A character who is off screen and gets no portrait counts as hidden. Neither call below is
    // then made, so such a speaker talks without appearing.
    bool hides = item.Hide || (!state.onScreen && !item.Portrait);
    PortraitOptions options{.character = item.Character,
                            .portrait = item.Portrait,
                            .display = hides ? DisplayType::Hide : DisplayType::Show,
                            .fromPosition = state.position,
                            .toPosition = item.Position,
                            .facing = item.FacingDirection,
                            .move = state.onScreen && item.Position && item.Position != state.position};
    if (!hides) stage.Show(options);
    else if (state.onScreen) stage.Hide(options);
}

void ConversationManager::Stop() {
    isStopped = true;
    if (Ref<SayDialog> dialog = SayDialog::GetSayDialog()) dialog->Stop();
}

// The text is taken by value because the coroutine outlives the call that starts it.
Async<> ConversationManager::DoConversation(std::string conversation) {
    // Clears the mark of an earlier Stop, so the same manager can play again.
    isStopped = false;
    Ref<Character> speaker;
    for (const ConversationItem& item : Parse(conversation)) {
        Ref<SayDialog> dialog = item.Character && item.Character->setSayDialog ? item.Character->setSayDialog : SayDialog::GetSayDialog();
        if (!dialog) co_return;
        SayDialog::SetActiveSayDialog(dialog);
        if (auto* custom = dynamic_cast<CustomSayDialog*>(dialog.Get())) {
            // SetDialogType also ends a running fade-out. A line without a speaker keeps the
            // current look, so it must end the fade itself.
            if (item.Character) custom->SetDialogType(item.Character->characterType, EmotionType::DEFAULT, false, false);
            else custom->EndOverlap();
        }
        dialog->SetActive(true);
        // The exchange stores the new speaker and yields the old one, so the dialog is told only
        // when the speaker changes.
        if (std::exchange(speaker, item.Character) != item.Character) dialog->SetCharacter(speaker);

        Ref<Stage> stage = Stage::GetActiveStage();
        if (stage && speaker) ShowOnStage(*stage, item);
        // The dialog shows the portrait only when no stage is there to do so.
        if (!stage && item.Portrait) dialog->SetCharacterImage(item.Portrait);
        if (!item.Text.empty()) co_await dialog->DoSay(item.Text, {item.ClearPrev, item.WaitForInput, item.FadeDone});
        if (isStopped) co_return;
    }
}

namespace {

class Conversation : public Command {
    COMPONENT(Conversation)
    StringDataMulti conversationText;
    BooleanData clearPrevious = true, waitForInput = true, fadeWhenDone = true;
    FloatData waitForSeconds;
    ConversationManager conversationManager;
    Routine conversation;

    Step OnEnter() override {
        // The cache and the defaults must be in place before the conversation starts, since
        // parsing reads both.
        conversationManager.PopulateCharacterCache();
        conversationManager.ClearPrev = clearPrevious;
        conversationManager.WaitForInput = waitForInput;
        conversationManager.FadeDone = fadeWhenDone;
        conversationManager.WaitForSeconds = waitForSeconds;
        conversation = conversationManager.DoConversation(Substitute(conversationText));
        while (conversation.IsRunning()) co_await NextFrame();
        co_return Continue();
    }

    // This lets the loop end by its flag, whereas OnDisable stops the routine itself.
    void OnStopExecuting() override { conversationManager.Stop(); }

    // Its next line would show the dialog of a story that the player has left.
    void OnDisable() override { conversation.Stop(); }

    std::string GetSummary() const override { return conversationText; }

    Color GetButtonColor() const override { return NarvoConstants::DialogColor; }
};

DESCRIBE(Conversation, Command, FIELD(conversationText), FIELD(clearPrevious), FIELD(waitForInput), FIELD(fadeWhenDone),
         FIELD(waitForSeconds));

} // namespace

} // namespace game::Narvo
