/*
 * Lets the player type a nickname, asks for confirmation, signs up with the server and leaves the
 * intro. OnSign goes to RefuseLength or AskToConfirm; the latter runs SignIn, which goes on to
 * CheckGameSign once it has an account. The confirmation popup is passed along, because its
 * closing is what tells AskToConfirm that the request went through. The effects share one holder
 * object, in which the closing effect replaces the background one.
 */
#include "game/launcher/intro/landing_intro_nick_name.h"
#include "engine/anim/animator.h"
#include "engine/data/preferences.h"
#include "engine/scene/template.h"
#include "engine/text/format.h"
#include "engine/text/markup.h"
#include "engine/text/utf.h"
#include "engine/ui/button.h"
#include "engine/ui/input_field.h"
#include "engine/ui/text.h"
#include "game/app/helpers/object_helpers.h"
#include "game/data/resources/strings.h"
#include "game/launcher/intro/launcher_landing_intro.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/patch/launcher/resource_download_canvas_manager.h"
#include "game/player/state/player.h"
#include "game/publisher/corvane_log.h"
#include "game/publisher/corvane_sdk.h"
#include "game/publisher/marketing_manager.h"
#include "game/ui/popup/base_popup.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/widgets/input_filters.h"
#include <algorithm>

namespace game {

DESCRIBE(LandingIntroNickName, LandingIntroBase, FIELD(background, "BG"), FIELD(effects, "Effect"),
         FIELD(nick_name_area_obj, "NickNameArea"), FIELD(nick_input_field, "NickNameArea/Input"),
         FIELD(btn_sign, "NickNameArea/Buttons/Ok"), FIELD(fx_SpaceBG1), FIELD(fx_SpafeFade01));

// Outer spaces do not help to reach the minimum but do count towards the maximum: three spaces and
// one letter count as 1 for the first test and as 4 for the second.
bool LandingIntroNickName::HasValidLength(std::string_view typed) {
    return CountCharacters(Trimmed(typed)) >= PreventUnsupportLanguageEmojiScript::MIN_CHAR &&
           CountCharacters(typed) <= PreventUnsupportLanguageEmojiScript::MAX_CHAR;
}

// The concert's web page takes any name.
static bool CanBeNickname(const std::string& name) {
    // One symbol is enough to reject the whole name; nothing is cut out of it.
    return LandingIntroNickName::HasValidLength(name) && std::ranges::none_of(ToUtf16(name), IsSymbol);
}

void LandingIntroNickName::SetUI() {
    _Intro->PlayBGSound(LANDING_INTRO_STEP::CHECK_SIGN);
    _Intro->GetCanvas()->StopBackGroundMovie();
    CorvaneLog::SendCorvaneLog_CreateNickNameStart(LogNicknameOrigin::FirstLaunch);
    ReplaceEffect(fx_SpaceBG1);

    btn_sign->SetInteractable(true);
    btn_sign->Bind(this, &Self::OnSign);
    // The name from the ticket is just the default beside a stored NICK_NAME, and an unfit one is
    // replaced by an empty field.
    nick_input_field->SetText(Preferences::Text("NICK_NAME", CanBeNickname(_Intro->NameOnTicket) ? _Intro->NameOnTicket : ""));
    // Hidden until AskForDownloadOrName has settled the question of the download.
    nick_name_area_obj->SetActive(false);
}

void LandingIntroNickName::OnDisable() {
    for (Ref<Object> effect : effects->Children()) effect->Destroy();
}

void LandingIntroNickName::Show() {
    SetActive(true);
    FadeIn({this, &Self::AskForDownloadOrName});
}

// Nobody can play without the download, so a player who declines it again sees the story from its beginning.
void LandingIntroNickName::AskForDownloadOrName() {
    Callback showNameArea{this, [this] { nick_name_area_obj->SetActive(true); }};
    Callback startOver{this, [this] { FadeOutTo(LANDING_INTRO_STEP::TITLE); }};
    Ref<CResourceDownloadCanvasManager> patch = _Intro->GetCanvas()->GetResourceDownloadPanel();
    if (patch->isNotDownload) patch->ReCheckBundleUpdate(showNameArea, startOver);
    else showNameArea();
}

Async<> LandingIntroNickName::OnSign() {
    constexpr double repeatPause = 1;
    PlayButtonSound();
    // The popup runs as a routine of its own, so this handler ends after its one-second pause,
    // however long the popup stays open.
    RunWhileAlive(HasValidLength(nick_input_field->GetText()) ? AskToConfirm() : RefuseLength());
    co_await RealSeconds(repeatPause);
}

// The intro answers a tap with its own sounds.
static Ref<BasePopup> WithoutTapSounds(Ref<BasePopup> popup) {
    for (Ref<Button> button : popup->GetObject().AllInChildren<Button>(true)) button->sound.clear();
    return popup;
}

Async<> LandingIntroNickName::RefuseLength() {
    co_await WithoutTapSounds(CPopupManager::ShowOneButton("Common_Launcher_Nickname_Length", "Common_OK"))->Answer();
    PlayButtonSound();
}

// The question stays open until the server has taken the name, so that the player can try again after a refusal.
Async<> LandingIntroNickName::AskToConfirm() {
    // Read once, so that the name in the question is also the name that is sent.
    std::string typed = nick_input_field->GetText();
    // Literal is for the player's own text, which must appear as typed and not act as markup in
    // the message.
    std::string message = Format(GetString("Common_Launcher_Confirm_Nickname"), Literal(typed));
    Ref<BasePopup> question = WithoutTapSounds(CPopupManager::ShowTwoButton(message, "Common_Cancel", "Common_OK"));
    // ThirdButton is the confirmation. Each press makes one attempt, and another answer leaves the
    // loop for the cancel sound and the closing below.
    while (co_await question->WaitForButton() == ThirdButton) {
        PlayButtonSound();
        co_await IsGranted(SignIn(std::string(Trimmed(typed)), question));
        // SignIn closes the question after its first request has returned. If it is still open,
        // the attempt did not get that far, and the loop waits for the next press.
        if (!CPopupManager::IsOpen(question)) co_return;
    }
    if (_Intro->sd_SE_BTN_002_002) CSoundManager::PlayEffect(_Intro->sd_SE_BTN_002_002);
    question->Close(SecondButton);
}

// The strings are taken by value, so that the coroutine owns them while it is suspended. The
// question can go away during the request and is therefore tested before it is closed.
Async<> LandingIntroNickName::SignIn(std::string nickname, Ref<BasePopup> question) {
    CS_AUTH_SIGNIN request{.pid = CCorvaneSDK::GetPlayerID(), .nick = nickname};
    auto account = co_await Send(request);
    if (question) question->Close(ThirdButton);
    if (account) co_await CheckGameSign(account->uid, account->secret, nickname);
}

// The nickname is stored after the second request has returned, not before. Other parts of the
// intro read a filled NICK as a player who has finished signing up: OnSkip and LeavePrologue then
// go to the title.
Async<> LandingIntroNickName::CheckGameSign(std::string uid, std::string secret, std::string nickname) {
    CS_AUTH_GAME_SIGNIN request{.uid = uid, .secret = secret};
    co_await Send(request);
    CorvaneLog::SendCorvaneLog_MakeNickNameEnd(LogNicknameOrigin::FirstLaunch);
    CCorvaneMarketingManager::SendEvents(MARKETING_KEY::NICKNAME_COMPLETE);
    CPlayer::SetStatusValue(PLAYER_STATUS::P_ID, CCorvaneSDK::GetPlayerID());
    CPlayer::SetStatusValue(PLAYER_STATUS::NICK, nickname);
    CorvaneLog::SendCorvaneLog_Account_Signin();
    CorvaneLog::SendCorvaneLog_Account_Login();

    // The end of the intro destroys this step, and with it the effect that would follow.
    if (_Intro->GetCanvas()->GetResourceDownloadPanel()->isCompleteBundleUpdate) co_return _Intro->ChangeStatusMainTitle();
    // The download is still running here, so the title is set up first and the closing effect
    // plays before the step hides.
    _Intro->WaitBundleDataDownload();
    co_await EnableSpaceFade();
    Hide();
}

// Clears the holder first, so that two effects do not overlap, and returns the new one so that the
// caller can search in it.
Ref<Object> LandingIntroNickName::ReplaceEffect(const std::string& layout) {
    ObjectHelpers::DestroyAllChild(effects);
    return ObjectHelpers::AddChild(effects, Template::Load(layout));
}

// Plays the closing effect in place of the step, and waits for its end.
Async<> LandingIntroNickName::EnableSpaceFade() {
    constexpr float secondsWithoutClip = 1;
    background->SetActive(false);
    nick_name_area_obj->SetActive(false);
    Ref<Animator> animator = ReplaceEffect(fx_SpafeFade01)->Find("Fx_LandingSpaceFade01")->Get<Animator>();
    std::vector<std::string> clips = animator->Names();
    // The last clip in the list sets the wait. Without clips it is one second, and the test also
    // keeps back() from being called on an empty vector.
    co_await Seconds(clips.empty() ? secondsWithoutClip : animator->Length(clips.back()));
}

} // namespace game
