/*
 * Adds the player's picture, name, level and experience gauge to the header's currencies. OnWake
 * binds each part to the player's values. The gauge alone is animated: shown keeps the progress it
 * last headed for, and FillGauge moves from there to the player's current progress.
 */
#include "game/shared_ui/hud/hud_main.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/player/state/player.h"
#include "game/shared_ui/player/profile_image_control.h"
#include "game/ui/openers/player_popups.h"

namespace game {

DESCRIBE(HUDMain, HUDValues, FIELD(ProfileImage, "ProfileImage/Picture"), FIELD(ExpGauge, "ProfileImage/ProfileExpGaugeBG/ExpGauge"),
         FIELD(Level, "ProfileImage/Level/Text"), FIELD(NickName, "NickName"), FIELD(ProfileButton, "ProfileImage"), FIELD(aniTime));

void HUDMain::OnWake() {
    // The base class binds the maximum of action points and the charge time here.
    HUDValues::OnWake();
    const CPlayer& player = CPlayer::Instance();
    player.NickName.Bind(this, &Self::SetNickName);
    player.Level.Bind(this, &Self::SetLevel);
    player.ProfileImage.BindChanges(this, &Self::ShowPicture);
    player.Level.BindChanges(this, &Self::OnExp);
    player.EXP.BindChanges(this, &Self::OnExp);
    player.MAX_EXP.BindChanges(this, &Self::OnExp);
    ProfileButton->Bind(this, &Self::OpenProfile, ShortRest);
}

void HUDMain::SetLevel(long level) { Level->SetText(std::to_string(level)); }

void HUDMain::SetNickName(const std::string& name) { NickName->SetPlayerText(name); }

void HUDMain::ShowPicture() { ProfileImage->SetProfileImage(ProfileImageControl::CurrentPicture()); }

void HUDMain::OpenProfile() { PlayerPopups::UserInfoProfile(); }

// The experience gauge around the picture.

float HUDMain::Progress::Part() const { return maxExp > 0 ? float(exp) / float(maxExp) : 1; }

HUDMain::Progress HUDMain::Now() {
    const CPlayer& player = CPlayer::Instance();
    return {player.Level, player.EXP, player.MAX_EXP};
}

void HUDMain::OnEnable() {
    HUDValues::OnEnable();
    // Takes over the current progress without animation, since OnExp starts no fill while the
    // header is hidden.
    shown = Now();
    ExpGauge->SetFill(shown.Part());
}

void HUDMain::OnExp() {
    if (GetObject().IsActive()) filling = FillGauge();
}

Async<> HUDMain::FillGauge() {
    co_await EndOfFrame(); // An answer sets the level, the experience and its maximum one after another.
    Progress before = shown, now = Now();
    // Stored before the animation, so that the next change is measured from this target and not
    // from an older one.
    shown = now;
    float seconds = aniTime;
    // The time is shared out by experience. From 80 of 100 to 30 of 200 on the next level, rest is
    // 20 and total 50: with aniTime 1 the gauge fills up in 0.4 seconds, then goes from empty to
    // 0.15 in 0.6. Several levels at once still make one sweep.
    if (now.level > before.level) {
        float rest = float(before.maxExp - before.exp), total = rest + float(now.exp);
        co_await ExpGauge->FillTo(1, aniTime * DivideOrZero(rest, total), Ease::Linear);
        ExpGauge->SetFill(0);
        seconds = aniTime * DivideOrZero(float(now.exp), total);
    }
    co_await ExpGauge->FillTo(now.Part(), seconds);
}

} // namespace game
