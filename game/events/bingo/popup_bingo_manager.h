// The board of the bingo challenge: one tab with its 25 days, and one with the rewards for completed lines.
#pragma once
#include "engine/core/component.h"
#include "game/common/records/reward_db.h"
#include "game/events/packets.h"
#include "game/ui/popup/popup.h"

namespace engine {
class Button;
class Image;
class ListView;
class Text;
} // namespace engine

namespace game {
using namespace engine;

class BingoSlotItem;
class RemainTimeText;

class PopupBingoManager : public Popup {
    POPUP(PopupBingoManager)
  public:
    // The marks of the two tabs.
    enum class BINGO_REWARD_TYPE { Daily = 1, Line = 2 };
    // The kinds of line: row, column and diagonal.
    enum class BINGO_COMPLETE_TYPE { Width, Height, Complete };

    // Returns the open board, or null.
    static Ref<PopupBingoManager> FindOpen();
    // Switches the lobby's dot as the server's badge counters say.
    static void ShowLobbyDotByBadges();
    // Returns the board positions of a line, which is numbered from 1. An unknown line has none.
    static std::vector<int> PositionsOfLine(BINGO_COMPLETE_TYPE kind, int number);

    void Init(const SC_BINGO_TOP_DATA& board);
    // Gives the day's slot a new record, without redrawing it.
    void SetSelectSlot(const BingoSlotInfo& slot);
    // Stamps the day's slot.
    void SetRewardState(const BingoSlotInfo& slot);
    // Plays the effect of the completed lines that the day's slot belongs to.
    void HighlightLinesThrough(const BingoSlotInfo& slot, const CompleteBingoList& completed);
    // Switches a tab's mark, and the lobby's dot with it.
    void SetNewIcon(BINGO_REWARD_TYPE type, bool isShown);
    static void RewardEffect(const RewardDB& reward);
    // Plays the reward, keeps the record, and celebrates if it was the last one.
    void OnLineRewardClaimed(const BingoRewardInfo& claimed, const RewardDB& reward);
    void UpdateListView();

  private:
    enum Tab { BoardTab = 1, RewardTab = 2 };

    void OnWake() override;
    Async<> OnClickTab(Tab index);
    Async<> SendBingoTop(Tab tab);
    void ShowTab(Tab tab);
    void SetSlots(const SC_BINGO_TOP_DATA& board);
    static std::vector<std::vector<int>> PositionsOfLines(const CompleteBingoList& completed);
    void HighlightLine(const std::vector<int>& positions);
    Ref<BingoSlotItem> SlotOf(const BingoSlotInfo& slot) const;
    void SetRewardToSlot(const BingoRewardInfo& reward, int position);
    void CheckLineReward();
    Component* RewardRowAt(int position);
    Async<> BingoPerfectComplete();
    void ShowHelp();

    Ref<Text> m_Text_Tab_Pan, m_Text_Tab_Reward;
    Ref<RemainTimeText> m_Text_TimeValue;
    Ref<Button> m_Button_Close, m_button_Help, boardTabButton, rewardTabButton;
    Ref<Image> m_Image_Member, m_Image_Tab_Pan, m_Image_Tab_Reward;
    std::vector<Ref<BingoSlotItem>> m_BingoSlotList;
    Ref<Object> m_obj_BingoPan, m_obj_Reward, m_obj_DailyNewIcon, m_obj_OneLineNewIcon, m_ani_CompleteBingo;
    Ref<ListView> m_ListView;

    Tab m_CurrentTabIndex = BoardTab;
    int m_MemberIndex = -1;
    // The answer to the last tab switch.
    SC_BINGO_TOP_DATA m_Bingodata;
};

} // namespace game
