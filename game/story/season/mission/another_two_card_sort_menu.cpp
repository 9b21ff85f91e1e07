/*
 * Runs two drop-down lists, one for the part to sort by and its direction, the other for the card
 * grade. A tapped entry is first stored in SortPart and IsReverse or in SortCardGrade, then shown
 * on the button, and finally announced through Changed, so the listener reads finished values.
 * Reset goes back to the defaults silently, without calling Changed, and leaves it to the caller
 * to rebuild the list.
 */
#include "game/story/season/mission/another_two_card_sort_menu.h"
#include "engine/ui/button.h"
#include "engine/ui/graphic.h"
#include "engine/ui/text.h"
#include "game/media/sound_manager.h"
#include "game/story/missions/mission_concept_data.h"

namespace game {

DESCRIBE(AnotherTwoCardSortMenu, Component, FIELD(ButtonParaTab, "PartButton"), FIELD(ButtonStarTab, "GradeButton"),
         FIELD(ButtonDropBoxBG, "Backdrop"), FIELD(ButtonParaTabList, "Parts"), FIELD(ButtonStarTabList, "Grades"),
         FIELD(objParaIconList, "PartButton/Icons"), FIELD(objParaArrowIcon, "PartButton/Direction"),
         FIELD(TextStarGrade, "GradeButton/Grade"));

// An index outside the list leaves no check mark.
static void CheckEntry(const std::vector<Ref<Button>>& entries, int checked) {
    for (int entry = 0; entry < int(entries.size()); ++entry) entries[entry]->GetObject().Find("Check")->SetActive(entry == checked);
}

void AnotherTwoCardSortMenu::OnWake() {
    ButtonDropBoxBG->Bind(this, &Self::OnBackdrop, LongRest);
    ButtonParaTab->Bind(this, [this] { OnDropButton(ButtonParaTab); }, LongRest);
    ButtonStarTab->Bind(this, [this] { OnDropButton(ButtonStarTab); }, LongRest);
    // Each handler keeps its own copy of entry, because the loop variable is gone by the time of a
    // tap.
    for (int entry = 0; entry < int(ButtonParaTabList.size()); ++entry)
        ButtonParaTabList[entry]->Bind(this, [this, entry] { OnPartEntry(entry); });
    for (int entry = 0; entry < int(ButtonStarTabList.size()); ++entry)
        ButtonStarTabList[entry]->Bind(this, [this, entry] { OnGradeEntry(entry); });
}

void AnotherTwoCardSortMenu::Reset() {
    SortPart = AllParts;
    IsReverse = false;
    SortCardGrade = AllGrades;
    CloseDropDowns();
    SetParaIcon();
    SetStarIcon();
}

// Opening and closing.

Object& AnotherTwoCardSortMenu::PanelOf(Ref<Button> button) const {
    // A panel is found as the parent of its first entry, so both lists need at least one.
    return (button == ButtonParaTab ? ButtonParaTabList : ButtonStarTabList).at(0)->GetObject().Parent();
}

void AnotherTwoCardSortMenu::SetDropTabOpen(Ref<Button> button, bool open) {
    PanelOf(button).SetActive(open);
    button->GetObject().Find("Open")->SetActive(open);
    button->GetObject().Find("Close")->SetActive(!open);
}

void AnotherTwoCardSortMenu::CloseDropDowns() {
    SetDropTabOpen(ButtonParaTab, false);
    SetDropTabOpen(ButtonStarTab, false);
    ButtonDropBoxBG->SetActive(false);
}

void AnotherTwoCardSortMenu::OnDropButton(Ref<Button> button) {
    ButtonDropBoxBG->SetActive(true);
    // The panel's own active state decides, so tapping the same button again closes its list.
    SetDropTabOpen(button, !PanelOf(button).IsActiveSelf());
}

void AnotherTwoCardSortMenu::OnBackdrop() {
    CSoundManager::PlayTouchSound();
    CloseDropDowns();
}

// Choosing.

void AnotherTwoCardSortMenu::OnPartEntry(int entry) {
    // The list holds every part twice, first in normal and then in reverse order. Entry 1 is part
    // 1 in normal order, and entry PartCount + 1 is the same part reversed.
    SortPart = entry % PartCount;
    IsReverse = entry >= PartCount;
    SetParaIcon();
    FinishChoice();
}

void AnotherTwoCardSortMenu::OnGradeEntry(int entry) {
    // Grades count from 1, so the third entry, with index 2, stands for grade 3.
    SortCardGrade = entry + 1;
    SetStarIcon();
    FinishChoice();
}

void AnotherTwoCardSortMenu::FinishChoice() {
    CSoundManager::PlayTouchSound();
    // The lists are closed before the listener runs, so it finds the menu already settled.
    CloseDropDowns();
    Changed();
}

void AnotherTwoCardSortMenu::SetParaIcon() {
    // This undoes the split made in OnPartEntry: a reversed part has its check mark PartCount
    // entries further down.
    CheckEntry(ButtonParaTabList, IsReverse ? SortPart + PartCount : SortPart);
    // With no part chosen all icons are lit, otherwise only the chosen one. The arrow needs a
    // chosen part, as a direction means nothing without one.
    for (int part = 0; part < PartCount; ++part) objParaIconList.at(part)->SetActive(SortPart == AllParts || SortPart == part);
    objParaArrowIcon->SetActive(SortPart != AllParts);
    objParaArrowIcon->Find("Arrow")->SetActive(!IsReverse);
    objParaArrowIcon->Find("Arrow2")->SetActive(IsReverse);
}

void AnotherTwoCardSortMenu::SetStarIcon() {
    // Grade 3 checks the entry with index 2, the reverse of the step in OnGradeEntry.
    CheckEntry(ButtonStarTabList, SortCardGrade - 1);
    TextStarGrade->SetActive(SortCardGrade != AllGrades);
    TextStarGrade->SetNumber(SortCardGrade);
}

} // namespace game
