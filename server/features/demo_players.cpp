// A few other players, from the table "DemoPlayers", so that a new player is not alone. Their state has the member "demo".
#include "server/account.h"
#include "server/feature.h"

namespace server {

// Gives the profile something to show: friendships that grow with the level, and differ from member to member.
static void AddProgress(Call& call, const Row& row) {
    constexpr long IntimacyPerLevel = 7;
    for (long member = 1; member <= MemberCount; ++member)
        GainIntimacy(call, member, row.Int("Lv") * IntimacyPerLevel * (1 + (member * 3 + row.Id()) % MemberCount));
    GainExperience(call, call.Info()["exp_max"].Int() / (2 + row.Id() % 3));
}

static void CreateDemoPlayers(Call& call) {
    if (call.player["demo"].Exists()) return;
    for (const Row& row : call.Table("DemoPlayers").Rows()) {
        if (call.all.HasNick(row.Text("Nick"))) continue;
        Node& player = call.all.EditAccount("demo-" + row.Text("ID"));
        player["demo"] = true;
        player["agency_name"] = row.Text("Agency");
        player["away"] = row.Int("Away");
        Call signUp{call.request, player, call.all, call.gameTables, call.content, call.now, call.seed};
        Json info = Json::Object({{"nick", row.Text("Nick")}, {"lv", row.Int("Lv")}, {"comment", row.Text("Comment")}});
        info.Set("pic", row.Int("Picture"));
        info.Set("tutorial", call.SettingValue("MAX_TUTORIAL_STEP"));
        CreateSavedAccount(signUp, Json::Object({{"uinfo", info}}));
        AddProgress(signUp, row);
    }
}

static const RegisteredFeature demoPlayers({.onNewAccount = CreateDemoPlayers});

} // namespace server
