/*
 * Shows the hidden challenges as a scrolling list whose rows open a detail popup. Open binds the
 * row callback and starts the request; once that succeeds, RequestAndShow turns the page's parts
 * on and fills the list from CChallengeManager, which OnUpdate reads again for each row. Close
 * turns the page's parts off.
 */
#include "game/collections/challenges/challenge_ui.h"
#include "engine/core/describe.h"
#include "engine/ui/button.h"
#include "engine/ui/list_view.h"
#include "engine/ui/text.h"
#include "game/collections/challenges/collections_canvas_manager.h"
#include "game/collections/collection_widgets.h"
#include "game/data/resources/strings.h"
#include "game/net/packet/packet_exception.h"
#include "game/ui/openers/collection_popups.h"

namespace game {

DESCRIBE(ChallengeListItem, Component, FIELD(_iconNew, "icon_New"), FIELD(_titleText, "InfoText/TitleText"),
         FIELD(_conditionText, "InfoText/Condition/Text"), FIELD(_contentsText, "InfoText/Text"),
         FIELD(_numberText, "ChallengeNumber/Text"), FIELD(_btn, "ChallengeNumber/BTN"));
DESCRIBE(ChallengeUI, Component, FIELD(_bg, "BackGround"), FIELD(_challengeList, "ChallengeList"),
         FIELD(_emptyList, "ChallengeList/EmptyList"), FIELD(_listview, "ChallengeList/ScrollView"),
         FIELD(_gradationImg, "ChallengeList/ScrollView/GradationImg"));

constexpr float FadeFromOffset = 30;

void ChallengeListItem::OnWake() {
    _iconNew->SetActive(false);
    // The lambda reads _info when tapped, so this one binding follows whatever SetUp has put into
    // the row last.
    _btn->Bind(this, [this] { CollectionPopups::ShowChallengeDetail(_info); });
}

void ChallengeListItem::SetUp(const ChallengeInfo& info) {
    _info = info;
    const ChallengeData& row = info.ChallengeAttr;
    _numberText->SetText(std::to_string(row.Hidden_Num));
    _titleText->SetText(GetString(row.Hidden_Name));
    _conditionText->SetText(GetString(row.Hidden_Con));
    _contentsText->SetText(GetString(row.Hidden_Text));
}

void ChallengeUI::Open() {
    _listview->Bind(this, &Self::OnUpdate);
    RunWhileAlive(RequestAndShow());
}

Async<> ChallengeUI::RequestAndShow() {
    try {
        // An answer without a list, like a PacketException, leaves the page as it was.
        if (!co_await CChallengeManager::Instance().SendPacket_GetChallengeList()) co_return;
    } catch (const PacketException&) {
        co_return;
    }
    int count = CChallengeManager::Instance().AchieveChallengeList().Size();
    _bg->SetActive(true);
    _challengeList->SetActive(true);
    _emptyList->SetActive(count == 0);
    _listview->SetActive(count > 0);
    // One row more than there are challenges, for the spacer: 3 challenges make rows 0 to 3.
    if (count > 0) RefillFromStart(*_listview, count + 1);
    _gradationImg->ToFront();
    CCollectionsCanvasManager::Instance()->_BackEvent = {};
}

// Row 0 is a spacer.
Component* ChallengeUI::OnUpdate(int row) {
    const auto& challenges = CChallengeManager::Instance().AchieveChallengeList();
    if (row > challenges.Size()) return nullptr;
    if (row == 0) return _listview->Take("Spacer");
    auto* item = _listview->Take<ChallengeListItem>("ChallengeList");
    // Row 1 shows challenge 0. With 3 challenges, row 3 is the last, and row 4 has got null above.
    item->SetUp(challenges.begin()[row - 1].second);
    return item;
}

// Checked every frame, because the fade depends on how far the list is scrolled: it shows from an
// offset of 30.
void ChallengeUI::OnFrame() { _gradationImg->SetActive(_listview->GetOffset().y >= FadeFromOffset); }

void ChallengeUI::Close() {
    for (Ref<Object> part : {_bg, _challengeList, _emptyList}) part->SetActive(false);
    _listview->SetActive(false);
}

} // namespace game
