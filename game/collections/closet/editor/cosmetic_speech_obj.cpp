/*
 * Runs the two text entries of a speech bubble and breaks the story into lines. SetData fills the
 * fields and shows a plus button over an empty one. A tap on a plus or a field leads to
 * StartEditing, which needs an open sticker panel, and the end of typing brings the plus back over
 * a blank field. ActiveEnableButton follows the closet's state and relies on which plus buttons
 * are active, so these must be shown or hidden before it is called. Read collects the result.
 */
#include "game/collections/closet/editor/cosmetic_speech_obj.h"
#include "engine/input/pointer.h"
#include "engine/text/format.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "game/collections/closet/cosmetic_manager.h"
#include "game/collections/closet/editor/sticker_view_controller.h"
#include "game/media/sound_manager.h"
#include "game/ui/widgets/input_filters.h"
#include <algorithm>

namespace game {

DESCRIBE(CosmeticSpeechObj, Component, FIELD(Input_Name, "Name/InputField"), FIELD(Btn_NamePlus, "Name/Plus"),
         FIELD(Input_Story, "StoryText/InputField"), FIELD(Btn_StoryPlus, "StoryText/Plus"), FIELD(Btn_Del, "DeleteButton", Optional));

// With 2 lines, 50 units fit and 51 do not. With 0 lines, only an empty text fits.
static bool FitsInto(int lines, std::string_view text) {
    return Cut(text, lines * CosmeticSpeechObj::STORY_WORD_WARP).size() == text.size();
}

// Returns the part of the text that fills its first line. It ends with the blank at which the line breaks, so that the lines
// can be joined again. A word is split if it is longer than a line, or if the bubble would have too few lines left for the rest.
static std::string_view FirstLine(std::string_view text, int linesBelow) {
    std::string_view line = Cut(text, CosmeticSpeechObj::STORY_WORD_WARP);
    if (line.empty()) return text; // One composed character is longer than a line.
    // The search starts just behind the line, so it finds the end of the word that the line may
    // have cut.
    size_t wordEnd = std::min(text.find(' ', line.size()), text.size());
    // The line ends exactly with a word. The blank behind it goes along as a 26th unit, so the
    // next line does not start with it. At the end of the text, substr stops by itself.
    if (wordEnd == line.size()) return text.substr(0, wordEnd + 1);
    size_t wordStart = line.rfind(' ') + 1; // This is 0 in a line without a blank.
    std::string_view word = text.substr(wordStart, wordEnd - wordStart);
    // Take 20 letters, a blank and a word of 10. The line cuts the word after 4 letters, wordStart
    // is 21, and the word moves down if its 10 units fit below. With no lines below, nothing can
    // move and the word is split.
    bool canMoveDown = wordStart > 0 && FitsInto(1, word) && FitsInto(linesBelow, text.substr(wordStart));
    return canMoveDown ? text.substr(0, wordStart) : line;
}

std::string CosmeticSpeechObj::WrapStory(std::string story) {
    // Old breaks are removed before the cut, so they don't count towards the greatest length. As
    // each line keeps its blank, a wrapped story can be wrapped again without losing any.
    story = Replaced(story, "\n", "");
    std::string wrapped;
    int linesBelow = STORY_MAX_LINES;
    // The loop ends because FirstLine takes at least one character from a text that is not empty.
    for (std::string_view rest = Cut(story, STORY_MAX_CHAR); !rest.empty();) {
        // The first line has 4 below it. Composed characters can make lines shorter and so more
        // numerous, and the count then stays at 0.
        linesBelow = std::max(0, linesBelow - 1);
        std::string_view line = FirstLine(rest, linesBelow);
        if (!wrapped.empty()) wrapped += '\n';
        wrapped += line;
        rest.remove_prefix(line.size());
    }
    return wrapped;
}

void CosmeticSpeechObj::OnWake() {
    Input_Name->manyLines = false;
    Input_Name->limit = NAME_MAX_CHAR;
    Input_Name->SetFilter(this, &Self::OnValidateInput_Name);
    Input_Name->ended.Bind(this, &Self::OnNameEnded);
    Input_Story->manyLines = true;
    // The story's length is kept by OnValidateInput while typing and by WrapStory at the end.
    Input_Story->limit = 0;
    Input_Story->SetFilter(this, &Self::OnValidateInput);
    Input_Story->ended.Bind(this, &Self::OnStoryEnded);
    Input_Story->SetShownForm(WrapStory);
    BindEntry(NameEntry());
    BindEntry(StoryEntry());
    ShowDeleteButton(false);
    if (Btn_Del) Btn_Del->Bind(this, &Self::OnDeleteTapped, ShortRest);
    CCosmeticManager::Instance().CosmeticState.Bind(this, [this] { ActiveEnableButton(CCosmeticManager::Instance().IsDecorating()); });
}

void CosmeticSpeechObj::BindEntry(Entry entry) {
    // The entry is captured by value, since the handler outlives this call.
    entry.plus->Bind(this, [this, entry] { OnPlusTapped(entry); }, ShortRest);
    entry.field->GetObject().GetOrAdd<TapWatcher>()->tapped.Bind(this, [this, entry] {
        if (CCosmeticManager::Instance().IsDecorating()) StartEditing(entry);
    });
}

void CosmeticSpeechObj::SetData(const std::string& name, const std::string& story) {
    Btn_NamePlus->SetActive(name.empty());
    Input_Name->SetText(name);
    Btn_StoryPlus->SetActive(story.empty());
    Input_Story->SetText(story);
    ActiveEnableButton(CCosmeticManager::Instance().IsDecorating());
}

CosmeticSpeechData CosmeticSpeechObj::Read() const {
    const std::string& name = GetObject().GetName();
    // A name ending in "_3" gives 3. Without an underscore, rfind returns npos, which wraps to 0
    // when 1 is added, so the whole name is read as the number.
    int type = int(ToInteger(name.substr(name.rfind('_') + 1)).value_or(-1));
    return {.Type_ = type, .Nick = Input_Name->GetText(), .Txt = Input_Story->GetText()};
}

static void Enable(Ref<Control> control, bool isEnabled) {
    control->SetInteractable(isEnabled);
    // The plus lies over its field, so its graphic must stop taking touches too, or it could keep
    // them from the field.
    control->GetObject().Get<Graphic>()->SetTouchable(isEnabled);
}

// The invitation to type would spoil a photo, so it is visible only while it can be taken up.
static void EnablePlus(Ref<Button> plus, bool isEnabled) {
    Enable(plus, isEnabled);
    plus->GetObject().GetOrAdd<Group>()->SetAlpha(isEnabled ? 1 : 0);
}

void CosmeticSpeechObj::ActiveEnableButton(bool isEnabled) {
    for (Entry entry : {NameEntry(), StoryEntry()}) {
        bool showsPlus = entry.plus->GetObject().IsActiveSelf();
        if (!isEnabled || showsPlus) EnablePlus(entry.plus, isEnabled);
        // When enabling, the field under a visible plus is left as it was. OnPlusTapped enables it
        // later.
        if (!isEnabled || !showsPlus) Enable(entry.field, isEnabled);
    }
    // Enabling does not bring the delete button back. Only StartEditing shows it.
    if (!isEnabled) ShowDeleteButton(false);
}

void CosmeticSpeechObj::ShowDeleteButton(bool isShown) {
    if (Btn_Del) Btn_Del->SetActive(isShown);
}

// Editing.

void CosmeticSpeechObj::StartEditing(Entry entry) {
    Ref<StickerViewController> panel = StickerViewController::Current();
    if (!panel) return;
    CSoundManager::PlayTouchSound();
    StickerViewController::EnterEditMode();
    panel->AllStickerUndo();
    // From now on ActiveEnableButton sees a hidden plus and enables the field instead.
    entry.plus->SetActive(false);
    ShowDeleteButton(true);
}

void CosmeticSpeechObj::OnPlusTapped(Entry entry) {
    StartEditing(entry);
    // The field may still be disabled from the time when the plus lay over it, so it is enabled
    // before it gets the focus.
    Enable(entry.field, true);
    entry.field->Focus();
}

static char16_t FilterLanguage(Ref<InputField> field, const std::u16string& text, int place, char16_t added) {
    // Typed line breaks are refused, because WrapStory alone sets them.
    return added == u'\n' ? 0 : field->GetObject().GetOrAdd<PreventUnsupportLanguageScript>()->OnValidateInput(text, place, added);
}

char16_t CosmeticSpeechObj::OnValidateInput_Name(const std::u16string& text, int place, char16_t added) {
    return FilterLanguage(Input_Name, text, place, added);
}

char16_t CosmeticSpeechObj::OnValidateInput(const std::u16string& text, int place, char16_t added) {
    // At 99 units one more character can pass, at 100 none.
    return std::ssize(text) >= STORY_MAX_CHAR ? 0 : FilterLanguage(Input_Story, text, place, added);
}

void CosmeticSpeechObj::ShowPlusIfBlank(Ref<Button> plus, const std::string& text) {
    // A text of blanks counts as empty, so the plus returns. It was made active only now, so it
    // must be enabled again below.
    if (!Trimmed(text).empty()) return;
    plus->SetActive(true);
    ActiveEnableButton(CCosmeticManager::Instance().IsDecorating());
}

void CosmeticSpeechObj::OnNameEnded(std::string name) { ShowPlusIfBlank(Btn_NamePlus, name); }

void CosmeticSpeechObj::OnStoryEnded(std::string story) {
    ShowPlusIfBlank(Btn_StoryPlus, story);
    // The field then holds the wrapped story, and Read returns it with its line breaks.
    Input_Story->SetText(WrapStory(story));
}

void CosmeticSpeechObj::OnDeleteTapped() {
    if (Ref<StickerViewController> panel = StickerViewController::Current()) panel->DeleteSpeech();
}

} // namespace game
