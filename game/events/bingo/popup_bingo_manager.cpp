/*
 * Runs the bingo board popup, with a page of days in a square and a page of line rewards.
 * SendBingoTop loads a tab into m_Bingodata, and the answer decides the page: one with days
 * redraws the board, one without them shows the rewards or closes the popup. Reward rows and the
 * mission popup find the board through FindOpen and report their results to it. SetNewIcon then
 * keeps the tabs' marks, the lobby's dot and the badge counters in step. Days and lines are
 * numbered from 1, list positions from 0.
 */
#include "game/events/bingo/popup_bingo_manager.h"
#include "engine/core/describe.h"
#include "engine/core/object.h"
#include "engine/core/time.h"
#include "engine/render/sprite.h"
#include "engine/scene/styles.h"
#include "engine/text/format.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/app/helpers/sheet_sprite.h"
#include "game/app/system/sys_defines.h"
#include "game/common/types/check_types.h"
#include "game/common/types/member_type.h"
#include "game/data/resources/ui_packer_path.h"
#include "game/events/bingo/bingo_reward_item.h"
#include "game/events/bingo/bingo_slot_item.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/mainpage/main_page_manager.h"
#include "game/mainpage/main_page_records.h"
#include "game/media/sound_effect_type.h"
#include "game/media/sound_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/send.h"
#include "game/player/state/member_manager.h"
#include "game/shared_ui/helpers/data_expiry.h"
#include "game/shared_ui/helpers/event_helpers.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/shared_ui/widgets/remain_time_text.h"
#include "game/ui/canvas/static_canvas.h"
#include "game/ui/popup/popup_manager.h"
#include "game/ui/popup/popup_type.h"
#include <algorithm>

namespace game {

const POPUP_TYPE PopupBingoManager::Kind = POPUP_TYPE::BINGO_PAN;
DESCRIBE(PopupBingoManager, Popup, FIELD(m_Text_Tab_Pan, "Box/Tabs/Board/Text"), FIELD(m_Text_Tab_Reward, "Box/Tabs/Lines/Text"),
         FIELD(m_Text_TimeValue, "Box/Head/Time"), FIELD(m_Button_Close, "Box/CloseBtn"), FIELD(m_button_Help, "Box/Head/Help"),
         FIELD(boardTabButton, "Box/Tabs/Board"), FIELD(rewardTabButton, "Box/Tabs/Lines"), FIELD(m_Image_Member, "Box/Head/Member"),
         FIELD(m_Image_Tab_Pan, "Box/Tabs/Board/Ground"), FIELD(m_Image_Tab_Reward, "Box/Tabs/Lines/Ground"),
         FIELD(m_BingoSlotList, "Box/Pages/Board"), FIELD(m_obj_BingoPan, "Box/Pages/Board"), FIELD(m_obj_Reward, "Box/Pages/Rewards"),
         FIELD(m_ListView, "Box/Pages/Rewards"), FIELD(m_obj_DailyNewIcon, "Box/Tabs/Board/NewIcon"),
         FIELD(m_obj_OneLineNewIcon, "Box/Tabs/Lines/NewIcon"), FIELD(m_ani_CompleteBingo, "AllClear"));

// Positions run row by row, so a slot's position is its row times 5 plus its column, both counted
// from 0.
constexpr int BoardSide = 5;

static void ShowLobbyDot(bool isOn) {
    if (Ref<CMainPageManager> lobby = CMainPageManager::GetInstance()) lobby->MainPageRedDotManualControl(CHECK_TYPES::BINGO, isOn);
}

static Sprite MemberPicture(int member) {
    // Pictures are numbered from 1 with two digits: position 2 gives "24_Challenge_Member03". A
    // number that is no member falls back to the first picture.
    int position = IsMember(member) ? CMemberManager::GetMemberIndex(MEMBER_TYPE(member)) : 0;
    return SheetSprite(CUIPackerPath::BINGO_MEMBER, Format("24_Challenge_Member{0:D2}", position + 1));
}

static void ColorTab(Ref<Text> label, Ref<Image> ground, bool isCurrent) {
    constexpr float DimmedAlpha = 153 / 255.f;
    label->SetColor(StyleColor(isCurrent ? "bingo-tab" : "bingo-tab-off"));
    ground->SetAlpha(isCurrent ? 1 : DimmedAlpha);
}

Ref<PopupBingoManager> PopupBingoManager::FindOpen() {
    Ref<PopupBingoManager> board;
    // The search does not stop at the first match, so the last board in the stack wins. Empty
    // entries are skipped, and without a board the result is null.
    for (Ref<Popup> popup : CPopupManager::GetPopupStack())
        if (popup && popup->PopupType == Kind) board = popup->GetObject().Get<PopupBingoManager>();
    return board;
}

void PopupBingoManager::ShowLobbyDotByBadges() {
    MainPageBadgeInfo badges = CMainPageDataManager::CurrentBadges();
    ShowLobbyDot(badges.chall_d > 0 || badges.chall_l > 0);
}

void PopupBingoManager::OnWake() {
    m_Button_Close->Bind(this, [this] { Close(); });
    m_button_Help->Bind(this, &Self::ShowHelp, LongRest);
    boardTabButton->Bind(this, [this] { return OnClickTab(BoardTab); });
    rewardTabButton->Bind(this, [this] { return OnClickTab(RewardTab); });
    m_ListView->Bind(this, &Self::RewardRowAt);
    // A new day brings a new mission.
    DataExpiry::Count().BindChanges(this,
                                    [this] { return ReloadInPlace(m_ListView, UnlessRefused(*this, SendBingoTop(m_CurrentTabIndex))); });
}

// The board.

void PopupBingoManager::Init(const SC_BINGO_TOP_DATA& board) {
    // The board's page has to be visible before SetSlots, because a slot that is not active skips
    // its stamp, its marks and its tap.
    ShowTab(BoardTab);
    m_MemberIndex = board.btid;
    m_Text_TimeValue->Show(board.remain_time);
    m_Image_Member->SetSprite(MemberPicture(board.btid));
    SetSlots(board);
    MainPageBadgeInfo badges = CMainPageDataManager::CurrentBadges();
    // The marks are set directly, not through SetNewIcon. With counters of 0 for the day and 1 for
    // a line, its first call could find both marks off and clear the line's counter too.
    m_obj_DailyNewIcon->SetActive(badges.chall_d > 0);
    m_obj_OneLineNewIcon->SetActive(badges.chall_l > 0);
}

// A short board fills the first slots.
void PopupBingoManager::SetSlots(const SC_BINGO_TOP_DATA& board) {
    size_t days = std::min(board.list.size(), m_BingoSlotList.size());
    for (size_t day = 0; day < m_BingoSlotList.size(); ++day) {
        m_BingoSlotList[day]->SetActive(day < days);
        if (day < days) m_BingoSlotList[day]->SetSlot(board.list[day], board.btid, board.cur_seq);
    }
    // The lines wait until all slots are set, since SetSlot turns the highlight of a stamped day
    // off again.
    for (const std::vector<int>& line : PositionsOfLines(board.complete)) HighlightLine(line);
}

std::vector<int> PopupBingoManager::PositionsOfLine(BINGO_COMPLETE_TYPE kind, int number) {
    constexpr int Diagonals = 2;
    std::vector<int> positions;
    // Rows and columns go from 1 to 5, diagonals from 1 to 2. Another number gives an empty line,
    // which highlights nothing.
    if (number < 1 || number > (kind == BINGO_COMPLETE_TYPE::Complete ? Diagonals : BoardSide)) return positions;
    // Row 2 gives 5 to 9, and column 2 gives 1, 6, 11, 16 and 21. Diagonal 1 falls to the right
    // through 0, 6, 12, 18 and 24, and diagonal 2 to the left through 4, 8, 12, 16 and 20.
    for (int step = 0; step < BoardSide; ++step) {
        if (kind == BINGO_COMPLETE_TYPE::Width) positions.push_back((number - 1) * BoardSide + step);
        else if (kind == BINGO_COMPLETE_TYPE::Height) positions.push_back(step * BoardSide + number - 1);
        else positions.push_back(step * BoardSide + (number == 1 ? step : BoardSide - 1 - step));
    }
    return positions;
}

std::vector<std::vector<int>> PopupBingoManager::PositionsOfLines(const CompleteBingoList& completed) {
    std::vector<std::vector<int>> lines;
    for (int row : completed.w) lines.push_back(PositionsOfLine(BINGO_COMPLETE_TYPE::Width, row));
    for (int column : completed.h) lines.push_back(PositionsOfLine(BINGO_COMPLETE_TYPE::Height, column));
    for (int diagonal : completed.d) lines.push_back(PositionsOfLine(BINGO_COMPLETE_TYPE::Complete, diagonal));
    return lines;
}

void PopupBingoManager::HighlightLine(const std::vector<int>& positions) {
    // Positions go up to 24, so the popup needs 25 slots. With fewer, at() throws
    // std::out_of_range.
    for (int position : positions) m_BingoSlotList.at(position)->BIngoLineEfect(true);
}

void PopupBingoManager::HighlightLinesThrough(const BingoSlotInfo& slot, const CompleteBingoList& completed) {
    for (const std::vector<int>& line : PositionsOfLines(completed))
        if (std::ranges::count(line, slot.seq - 1) > 0) HighlightLine(line);
}

Ref<BingoSlotItem> PopupBingoManager::SlotOf(const BingoSlotInfo& slot) const {
    // A day outside the board gives null, and the callers then do nothing.
    return slot.seq >= 1 && slot.seq <= int(m_BingoSlotList.size()) ? m_BingoSlotList[slot.seq - 1] : nullptr;
}

void PopupBingoManager::SetSelectSlot(const BingoSlotInfo& slot) {
    if (Ref<BingoSlotItem> widget = SlotOf(slot)) widget->SetBingoSlotData(slot);
}

void PopupBingoManager::SetRewardState(const BingoSlotInfo& slot) {
    if (Ref<BingoSlotItem> widget = SlotOf(slot)) widget->SlotRewardState();
}

void PopupBingoManager::ShowHelp() {
    CPopupManager::Alert("challeng_main_UI_Guide", "Common_OK", "challeng_main_UI_Title", POPUP_TYPE::BASE_POPUP, false,
                         DayChangeText("challeng_main_UI_Guide2"));
}

// The tabs.

Async<> PopupBingoManager::OnClickTab(Tab index) {
    // The field changes before the answer arrives, so a second tap on the same tab is also ignored
    // while the first one loads.
    if (index == m_CurrentTabIndex) co_return;
    CSoundManager::PlayEffect(SE_BTN_Tab);
    m_CurrentTabIndex = index; // If the board expires before the answer, this is the tab to load again.
    co_await IsGranted(SendBingoTop(index));
    // The visible page decides, not the tapped tab, because an answer with days shows the board
    // even if the rewards were asked for.
    m_CurrentTabIndex = m_obj_Reward->IsActiveSelf() ? RewardTab : BoardTab; // After a refusal or an empty answer the old one stays.
}

Async<> PopupBingoManager::SendBingoTop(Tab tab) {
    CS_BINGO_TOP request;
    request.tab = tab - BoardTab; // The server counts the tabs from 0.
    auto answer = co_await Send(request);
    if (!answer) co_return;
    // The data is stored before anything is drawn, because RewardRowAt builds its rows from this
    // field.
    m_Bingodata = *answer;
    if (!m_Bingodata.list.empty()) co_return Init(m_Bingodata);
    if (tab == BoardTab) co_return Close(); // The challenge ended while its board was open.
    ShowTab(RewardTab);
    UpdateListView();
}

void PopupBingoManager::ShowTab(Tab tab) {
    m_CurrentTabIndex = tab;
    m_obj_BingoPan->SetActive(tab == BoardTab);
    m_obj_Reward->SetActive(tab == RewardTab);
    ColorTab(m_Text_Tab_Pan, m_Image_Tab_Pan, tab == BoardTab);
    ColorTab(m_Text_Tab_Reward, m_Image_Tab_Reward, tab == RewardTab);
}

// The counters are cleared only when both marks are off. If the day's mark goes while the line's
// stays, the dot stays on and both counters keep their values.
void PopupBingoManager::SetNewIcon(BINGO_REWARD_TYPE type, bool isShown) {
    (type == BINGO_REWARD_TYPE::Daily ? m_obj_DailyNewIcon : m_obj_OneLineNewIcon)->SetActive(isShown);
    bool hasNews = m_obj_DailyNewIcon->IsActiveSelf() || m_obj_OneLineNewIcon->IsActiveSelf();
    ShowLobbyDot(hasNews);
    auto& badges = CMainPageDataManager::Instance().Badge;
    if (hasNews || !badges) return;
    badges->chall_d = 0;
    badges->chall_l = 0;
}

// The line rewards.

void PopupBingoManager::RewardEffect(const RewardDB& reward) { PlayReward(reward, RewardOrder::ByGroup); }

void PopupBingoManager::UpdateListView() {
    // The numbers follow the list's stored order and have to be given anew after each load. A
    // claim sends this number, and the board finds the record again at the number less one.
    int number = 0;
    for (BingoRewardInfo& reward : m_Bingodata.reward) reward.index = ++number;
    m_ListView->SetCount(number);
    m_ListView->MoveTo(0);
}

// Received rewards come last.
Component* PopupBingoManager::RewardRowAt(int position) {
    // The sorting works on a copy, since the stored list must keep its order for that lookup. If
    // reward 1 is received and 2 and 3 are not, the rows show 2, 3, 1.
    std::vector<BingoRewardInfo> rewards = m_Bingodata.reward;
    if (position < 0 || position >= int(rewards.size())) return nullptr;
    std::ranges::stable_partition(rewards, [](const BingoRewardInfo& reward) { return reward.rewarded != BingoRewardInfo::Received; });
    auto isClaimable = [&rewards](int at) { return rewards[at].rewarded == BingoRewardInfo::Claimable; };
    auto* row = m_ListView->Take<BingoRewardItem>("BingoRewardItem");
    // The last reward is told by its number, not its row, so it keeps its title after it has been
    // sorted.
    row->SetData(rewards[position], m_MemberIndex, rewards[position].index == int(rewards.size()));
    // The guide appears on a claimable row right below another claimable one, so the first row has
    // none. The test of the position also keeps the look at the row above inside the list.
    row->SetNextRewardEffect(position > 0 && isClaimable(position) && isClaimable(position - 1));
    return row;
}

void PopupBingoManager::SetRewardToSlot(const BingoRewardInfo& reward, int position) {
    if (position >= 0 && position < int(m_Bingodata.reward.size())) m_Bingodata.reward[position] = reward;
}

void PopupBingoManager::CheckLineReward() {
    SetNewIcon(BINGO_REWARD_TYPE::Line, std::ranges::count(m_Bingodata.reward, BingoRewardInfo::Claimable, &BingoRewardInfo::rewarded) > 0);
}

void PopupBingoManager::OnLineRewardClaimed(const BingoRewardInfo& claimed, const RewardDB& reward) {
    RewardEffect(reward);
    // The record has to be replaced before CheckLineReward counts, or the claimed reward would
    // keep the mark on. The list itself is rebuilt later by the row, when its effect has ended.
    SetRewardToSlot(claimed, claimed.index - 1);
    CheckLineReward();
    if (claimed.index != CSysDefines::BINGO_LINE_REWARD_MAX) return;
    CPopupManager::Alert("challeng_Allclear", "Common_OK", "challeng_main_UI_Title", POPUP_TYPE::BASE_POPUP, false,
                         "Common_Popup_GachaCoupon_Get_MailBox");
    CSoundManager::PlayEffect(effect_bingo_allsuccess);
    // The overlay runs on its own, so the row that called can start its claim effect without
    // waiting for it.
    RunWhileAlive(BingoPerfectComplete());
}

// The guards take the overlay off the top canvas even if the board closes first.
Async<> PopupBingoManager::BingoPerfectComplete() {
    constexpr double OverlaySeconds = 3.5;
    Lifted lifted(m_ani_CompleteBingo, CStaticCanvas::Instance()->PopupLayer);
    // Locals are destroyed in reverse order, so the overlay is hidden before it leaves the top
    // canvas.
    Shown shown(m_ani_CompleteBingo);
    co_await Seconds(OverlaySeconds);
}

} // namespace game
