/*
 * Shows download figures and moves the bar between its hidden and its raised place. Slide starts a
 * tween that feeds SetShownFraction, and that one fraction sets the height, the opacity and Rise
 * together. Watchers of Rise can therefore move in step with the bar.
 */
#include "game/patch/queue/download_bar.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/patch/queue/background_download_progress.h"
#include "game/patch/queue/download_texts.h"
#include "game/settings/option_parameter.h"

namespace game {

DESCRIBE(DownloadBar, Component, FIELD(gauge, "Bar/Progress/Gauge"), FIELD(percent, "Bar/Progress/Percent"),
         FIELD(network, "Bar/Status/Network"), FIELD(message, "Bar/Status/Message"));

void DownloadBar::OnWake() {
    // The hidden place has to be read before the first slide, because every later position is
    // counted from it.
    origin = GetObject().GetPlacement().position;
    COptionParameter::Instance().CanUseLte.Bind(this, &Self::ShowNetwork);
}

void DownloadBar::ShowProgress(float fraction) {
    gauge->SetValue(fraction);
    percent->SetText(DownloadPercentText(fraction));
}

void DownloadBar::ShowStatus(const std::string& state, int files, int totalFiles, double bytes, double totalBytes) {
    message->SetText(DownloadStatusLine(state, files, totalFiles, bytes, totalBytes));
}

void DownloadBar::ClearProgress() {
    gauge->SetValue(0);
    percent->SetText("");
}

void DownloadBar::ShowNetwork(bool canUseLte) { network->SetText(BackgroundDownloadProgress::GetNetworkStateString(canUseLte)); }

Tween DownloadBar::Slide(bool isShown, double seconds) {
    if (isShown) ShowNetwork(COptionParameter::Instance().CanUseLte); // The language may have changed since the last showing.
    // Two running tweens would both write the position, so the old one ends first.
    slide.Stop();
    slide = Tween::Of(this, isShown ? 0 : 1, isShown ? 1 : 0, seconds, &Self::SetShownFraction, Ease::InQuint);
    return slide.InRealTime();
}

void DownloadBar::SetShownFraction(double fraction) {
    // With a bar 120 units high, a fraction of 0.25 gives a Rise of 30, an alpha of 0.25 and a
    // position 30 above the origin.
    Rise = GetObject().GetSize().y * float(fraction);
    GetObject().Get<Group>()->SetAlpha(float(fraction));
    GetObject().SetPosition({origin.x, origin.y + Rise, 0});
}

} // namespace game
