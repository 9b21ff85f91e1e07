/*
 * Holds the mailbox's list, totals and last rewards, and changes them as the server answers.
 * Listing, receiving one mail and receiving all follow one path: send, take over the totals and
 * the limit, update the list, and let CheckGetMore tell whether more can be loaded. AddPage and
 * DeleteMailData also keep `pages` in step with the server's paging. A list answer counts only if
 * listVersion has not moved since its request. The reward functions at the end sort and merge what
 * was received for display.
 */
#include "game/social/mail/mail_manager.h"
#include "engine/text/format.h"
#include "game/app/system/defines.h"
#include "game/common/records/gacha_records.h"
#include "game/common/types/shop_data.h"
#include "game/data/resources/strings.h"
#include "game/gacha/popup_gacha_result.h"
#include "game/mainpage/main_page_canvas_manager.h"
#include "game/mainpage/main_page_data_manager.h"
#include "game/net/packet/is_granted.h"
#include "game/net/packet/packet_id.h"
#include "game/net/packet/send.h"
#include "game/net/records/account.h"
#include "game/player/items/item_manager.h"
#include "game/publisher/corvane_log.h"
#include "game/shared_ui/helpers/reward_entries.h"
#include "game/social/mail/mail_string.h"
#include "game/ui/openers/gacha_popups.h"
#include <algorithm>

namespace game {

FIELDS(CMailManager::MailReceiveLimit, receive_limit, remain_ts);
DESCRIBE(CMailManager::MailReadBaseDB, CMailManager::MailReceiveLimit, FIELD(total_cnt), FIELD(total_page));
DESCRIBE(CMailManager::MailReadDB, CMailManager::MailReadBaseDB, FIELD(cur));
DESCRIBE(CMailManager::MailReadAllDB, CMailManager::MailReadBaseDB, FIELD(receive_cnt), FIELD(list));

// The list.

CMailManager::Mail CMailManager::GetMailData(int position) {
    const auto& mails = GetMailDataList();
    return position >= 0 && position < int(mails.size()) ? mails[position] : nullptr;
}

bool CMailManager::DeleteMailData(long idx) {
    auto& mails = Instance().mailDBs;
    auto found = std::ranges::find(mails, idx, [](const auto& mail) { return mail->idx; });
    if (found == mails.end()) return false;
    mails.erase(found);
    // A removal moves the server's later mails up by one place. Without this call, NextPage could
    // skip the mail that has moved onto a page already loaded.
    Instance().pages.OnEntryGone();
    return true;
}

void CMailManager::SetMailTimeData(const MailDB& mail, long seconds) {
    // A row on screen has worked out its own moment of expiry, so it takes the new seconds only
    // with its next SetData.
    for (const auto& listed : GetMailDataList())
        if (listed->idx == mail.idx) listed->expired_in_secs = seconds;
}

void CMailManager::SetTotals(int count, int pages) {
    total_cnt = count;
    total_page = pages;
    // The casts keep the fraction: 45 mails with a maximum of 60 give 75.
    MailPer = DivideOrZero(float(count), float(CDefines::GetConfigureValue(CONFIGURE_TYPE::MAILBOX_MAX_COUNT))) * 100;
}

void CMailManager::AddPage(int page, const std::vector<MailDB>& mails) {
    lastPage = page;
    // This takes the size of the answer and not the number of mails added below, since the mails
    // left out fill places in the server's pages too.
    pages.OnPageLoaded(page, mails.size());
    for (const MailDB& mail : mails) {
        // Pages can overlap once mails have moved up, so a mail may arrive a second time.
        bool isListed = std::ranges::count(mailDBs, mail.idx, [](const auto& listed) { return listed->idx; }) > 0;
        // CheckInvaild comes last, so that it warns only of mails that are really added. The clock
        // is read here because expired_in_secs counts from now.
        if (!isListed && mail.expired_in_secs > 0 && CheckInvaild(mail))
            mailDBs.push_back(std::make_shared<MailDBClient>(MailDBClient{mail, Time::Utc()}));
    }
}

bool CMailManager::CheckInvaild(const MailDB& mail) {
    using enum REWARD_TYPE;
    auto type = REWARD_TYPE(mail.att_type);
    if ((type == ITEM || type == MEMBER_CARD || type == COSTUME) && !CItemManager::GetItemInfo(type, mail.att_id))
        Log(LogLevel::Warning, Format("The attachment {0} of mail {1} is in no table.", mail.att_id, mail.idx));
    return true;
}

void CMailManager::CheckGetMore() {
    // This never clears the flag, even when the list is complete.
    if (int(mailDBs.size()) < total_cnt) IsEnbleGetMore = true;
}

// Requests.

Async<bool> CMailManager::SendPacket_GetMailList(int page, MailTab tab) {
    co_await Outlive();
    int version = ++listVersion;
    IsFirstPage = page < 1;
    CS_MAIL_LIST request{.page = page, .tab = int(tab)};
    auto answer = co_await Send(request);
    // If request 4 is still under way when request 5 starts, the answer to 4 finds version 5 and
    // is dropped before it can touch the list.
    if (version != listVersion) co_return false;

    const ST_Mail& listed = *answer;
    // The flag still belongs to this request, because both requests that set it also raise
    // listVersion.
    if (IsFirstPage) mailDBs.clear();
    receive_cnt = 0;
    // An answer without advert states keeps the earlier ones.
    if (Json states = answer.Data[AnswerKeys::STR_RESP_ADREWARD]) AdStateList = states.As<ADStateDataList>();
    SetTotals(listed.total_cnt, listed.total_page);
    // The limit describes the last receive, so a new listing forgets it.
    ReciveLimit = {};
    AddPage(page, listed.list);
    CheckGetMore();
    co_return true;
}

// Item draws are shown one by one from the list in the answer, and other draws from the reward as
// a whole. `isChosen` goes only into the log.
static void PresentDraw(const MailDB& mail, const RewardDB& reward, const Json& itemDraws, bool isChosen) {
    CorvaneLog::SendCorvaneLog_Shop_Gacha(&reward, CASH_TYPE::NULL_, mail.att_id, isChosen, false, 0, false);
    if (CItemManager::IsNormalGachaItem(mail)) {
        std::vector<GachaReward> draws;
        for (int i = 0; i < itemDraws.Size(); ++i) draws.push_back(itemDraws[i].As<GachaReward>());
        GachaPopups::ShowGachaItem(draws);
    } else if (Ref<PopupGachaResult> result = GachaPopups::ShowPopupGachaResult()) {
        result->SetData(reward, CASH_TYPE::GEM, false, {});
    }
}

// The mail is taken by value, which keeps it alive: DeleteMailData may drop the list's pointer,
// and the attachment is still read after that.
Async<CMailManager::Receipt> CMailManager::SendPacket_MailRead(MailTab tab, Mail mail, int gachaGdid) {
    co_await Outlive();
    CS_MAIL_READ request{.idx = mail->idx, .gacha_gdid = gachaGdid, .tab = int(tab)};
    auto answer = co_await Send<MailReadDB>(CS_MAIL_READ::Id, request);
    const MailDB& current = answer->cur;
    bool hasExpired = current.expired_in_secs <= 0;
    receive_cnt = 0;
    SetTotals(answer->total_cnt, answer->total_page);
    // Copies only the limit part of the answer.
    ReciveLimit = *answer;
    // A mail that is neither read nor expired, as after a stop at the limit, stays listed.
    if (current.read == 1 || hasExpired) DeleteMailData(current.idx);
    CheckGetMore();

    Receipt receipt{.reward = answer.Reward};
    // Expiry is tested first, so an expired mail yields only its notice. A costume yields a notice
    // only if the reward holds none, which means that the player owns it already. Neither case is
    // logged or presented as a draw.
    if (hasExpired) {
        receipt.message = GetString(MailString::STR_DELETE_MAIL);
    } else if (REWARD_TYPE(mail->att_type) == REWARD_TYPE::COSTUME) {
        if (answer.Reward.costums.empty()) receipt.message = GetString(MailString::STR_GOT_AREADY);
    } else {
        CorvaneLog::SendCorvaneLog_Mail(&answer.Reward, false);
        receipt.isGacha = CItemManager::IsNormalGachaItem(*mail) || CItemManager::IsCardGachaItem(*mail);
        // The single draws are not part of MailReadDB, so they are read from the raw answer.
        if (receipt.isGacha) PresentDraw(*mail, answer.Reward, answer.Data[MailReadDB::Place][AnswerKeys::STR_RESP_RW], gachaGdid > 0);
    }
    co_return receipt;
}

Async<RewardDB> CMailManager::SendPacket_MailReadAll(MailTab tab) {
    co_await Outlive();
    CS_MAIL_READ_ALL request{.tab = int(tab)};
    auto answer = co_await Send<MailReadAllDB>(CS_MAIL_READ_ALL::Id, request);
    receive_cnt = answer->receive_cnt;
    SetTotals(answer->total_cnt, answer->total_page);
    SortRewardList(answer.Reward);
    ReciveLimit = *answer;
    // A list request still under way may have been answered before the receive-all, and its page
    // would bring received mails back.
    ++listVersion;
    IsFirstPage = true;
    mailDBs.clear();
    // The answer carries the first page of what is left, so paging starts over at 0.
    AddPage(0, answer->list);
    CheckGetMore();
    co_return answer.Reward;
}

Async<> CMailManager::CloseMailbox() {
    // If the close is not granted, the badges stay as they are.
    if (!co_await IsGranted(Send(PACKET_ID::MAIL_CLOSE))) co_return;
    if (Ref<CMainPageCanvasManager> lobby = CMainPageCanvasManager::Instance()) lobby->SetBadgeInfo(CMainPageDataManager::Instance().Badge);
}

// Reward pages.

static MailRewardPage PageOfItem(long id) {
    using enum MailRewardPage;
    constexpr int Material = 2, ConditionItem = 3;
    constexpr std::pair<int, MailRewardPage> PagesOfMaterials[] = {
        {1, Level_Item}, {3, Evolution_Item}, {5, CardPiece_Item}, {7, Event_Currency}};

    auto item = CItemManager::GetNormalItemData(id);
    // The subtype counts only for materials. Type 2 with subtype 5 goes to CardPiece_Item, while
    // subtype 4, or an id that no table has, ends up in Etc_Item.
    if (item && item->Type == ConditionItem) return Condition_Item;
    for (auto [subType, page] : PagesOfMaterials)
        if (item && item->Type == Material && item->SubType == subType) return page;
    return Etc_Item;
}

void CMailManager::SortRewardList(const RewardDB& reward) {
    using enum REWARD_TYPE;
    CurrentRewardsPage = 0;
    listRewards.clear();
    // A page comes into being with its first entry, which is why none is empty. The map orders the
    // pages as the enum lists them.
    for (const CIntimacyReward& entry : RewardEntries(reward, {GOLD, GEM, AP})) listRewards[MailRewardPage::Currency].push_back(entry);
    for (const CIntimacyReward& entry : RewardEntries(reward, {GACHA_MILEAGE})) listRewards[MailRewardPage::Etc_Item].push_back(entry);
    // For items, IntimacyReward holds the item's id.
    for (const CIntimacyReward& entry : RewardEntries(reward, {ITEM})) listRewards[PageOfItem(entry.IntimacyReward)].push_back(entry);
}

// Orders card pieces by their cards: the higher grade first, and then the higher index. A piece without a card comes last.
static bool SortPice(const CIntimacyReward& left, const CIntimacyReward& right) {
    auto rankOf = [](const CIntimacyReward& piece) {
        auto item = CItemManager::GetNormalItemData(piece.IntimacyReward);
        auto card = item ? CItemManager::GetMemberCardData(item->LinkCard) : nullptr;
        return card ? std::pair(card->Grade, card->Index) : std::pair(0, 0L);
    };
    // Pairs compare the grade first and the index only on a tie: grade 5 with index 10 comes
    // before grade 4 with index 99.
    return rankOf(left) > rankOf(right);
}

std::vector<CIntimacyReward> MergeCardPieces(const std::vector<CIntimacyReward>& pieces) {
    auto pictureOf = [](const CIntimacyReward& piece) {
        auto item = CItemManager::GetNormalItemData(piece.IntimacyReward);
        return item ? item->ResourceID : 0;
    };
    std::vector<CIntimacyReward> merged;
    for (const CIntimacyReward& piece : pieces) {
        // The first piece with a picture stands for the later ones and keeps its id. Amounts of 3
        // and 2 become one entry of 5. Pieces without an item all count as picture 0 and merge
        // too.
        auto first = std::ranges::find(merged, pictureOf(piece), pictureOf);
        if (first == merged.end()) merged.push_back(piece);
        else first->IntimacyRewardVol += piece.IntimacyRewardVol;
    }
    // Pieces of equal rank keep the order in which they came.
    std::ranges::stable_sort(merged, SortPice);
    return merged;
}

} // namespace game
