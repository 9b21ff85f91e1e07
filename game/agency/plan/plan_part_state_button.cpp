/*
 * Shows one of four faces for a department's study state and, while a study runs, writes the
 * remaining time onto it. SetData picks the face, ShowFace moves label, colour and tap binding
 * over to it, and StartCountdown hooks OnTick to a global time stream. When that stream ends,
 * OnTick writes a finished record back into the department, whose state binding in the row then
 * leads to the next face.
 */
#include "game/agency/plan/plan_part_state_button.h"
#include "engine/core/object.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/agency/plan/plan_manager.h"
#include "game/app/helpers/time_texts.h"
#include "game/app/system/global_timer.h"
#include "game/data/resources/strings.h"

namespace game {

DESCRIBE(PlanPartStateButton, Component, FIELD(DoStudy, "", Optional), FIELD(Studying, "", Optional), FIELD(StudyComplete, "", Optional),
         FIELD(MaxLevel, "", Optional), FIELD(DoStudyBtnColorList), FIELD(MaxLevelColorList), FIELD(MaxLevelLeft), FIELD(MaxLevelCenter),
         FIELD(MaxLevelRight));

void PlanPartStateButton::SetData(Ref<PlanPart> part) {
    Part = part;
    switch (part->GetStudyState()) {
        using enum PlanPart::StudyState;
        case NONE: return;
        case STANDBY: return ShowFace(DoStudy, GetString("Agency_Depart_Support"));
        case COMPLETE: return ShowFace(StudyComplete, "00 : 00");
        case MAX: return ShowFace(MaxLevel, GetString("Common_Info_Max"));
        case ONGOING:
            // ShowFace must run first, because it fills BtnText, which OnTick writes to.
            ShowFace(Studying, "");
            if (Studying) StartCountdown();
    }
}

void PlanPartStateButton::ShowFace(Ref<Object> face, const std::string& label) {
    for (Ref<Object> other : {DoStudy, Studying, StudyComplete, MaxLevel})
        if (other) other->SetActive(other == face);
    // A null face has hidden all the others by now, and BtnText and Btn keep their old values.
    if (!face) return;
    BtnText = face->InChildren<Text>(true);
    BtnText->SetText(label);
    int position = PositionOf(Part->GetPartType());
    if (face == MaxLevel) {
        for (Ref<Image> image : {MaxLevelLeft, MaxLevelCenter, MaxLevelRight}) image->SetColor(MaxLevelColorList.at(position));
    } else {
        face->Find("Deco/Image")->Get<Image>()->SetColor(DoStudyBtnColorList.at(position));
    }
    // Unbind knows only the current Btn, so the old face's button must lose its handler before Btn
    // moves on.
    Unbind();
    Btn = face->Get<Button>();
    Btn->Bind(this, &Self::OnTap, ShortRest);
}

void PlanPartStateButton::StartCountdown() {
    OnTimeStream = GlobalTimer::GetTimeStream(StudyCountdownName(Part->GetPartType()));
    OnTimeStream->SetTime(Part->GetPartData()->last, 0, TimeStreamType::DECREASE)->OnTimeStreamObservable.Bind(this, &Self::OnTick);
}

// A study that was cancelled meanwhile has another face, which its countdown must neither overwrite nor complete.
void PlanPartStateButton::OnTick(TimeStreamData time) {
    if (!BtnText || Part->GetStudyState() != PlanPart::StudyState::ONGOING) return OnTimeStream->Remove();
    BtnText->SetText(TimeTexts::GetMMSSTime(time.IsEnd ? 0 : time.CurrentTime));
    if (!time.IsEnd) return;
    Unbind();
    // Works on a copy, since GetPartData gives only a const view. With last 0 and finish 1,
    // PlanPart::SetData derives COMPLETE, or MAX at the top level.
    PlanPartData data = *Part->GetPartData();
    data.last = 0;
    data.finish = 1;
    Part->SetData(data);
}

void PlanPartStateButton::Unbind() {
    if (Btn) Btn->onClick = {};
}

void PlanPartStateButton::Remove() {
    Part = {};
    Unbind();
    if (OnTimeStream) OnTimeStream->Remove();
    OnTimeStream = {};
}

void PlanPartStateButton::OnDestroy() {
    if (!Stage::IsQuitting()) Remove();
}

void PlanPartStateButton::OnTap() { RunWhileAlive(CheckStudy()); }

Async<> PlanPartStateButton::CheckStudy() { co_await CPlanManager::LoadStudyForceCheck(Part); }

} // namespace game
