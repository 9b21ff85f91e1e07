// A few other players, from the table "DemoPlayers", so that a new player is not alone. Their state has the member "demo".
#include "server/account.h"
#include "server/feature.h"

namespace server {

namespace {

void CreateDemoPlayers(Call& call) {
    if (call.Player["demo"].Exists()) return;
    for (const Row& row : call.Table("DemoPlayers").Rows()) {
        if (call.All.HasNick(row.Text("Nick"))) continue;
        Node& player = call.All.EditAccount("demo-" + row.Text("ID"));
        player["demo"] = true;
        Call signUp{call.Request, player, call.All, call.GameTables, call.Content, call.Now, call.Seed};
        Json info = Json::Object({{"nick", row.Text("Nick")}, {"lv", row.Int("Lv")}, {"comment", row.Text("Comment")}});
        info.Set("tutorial", call.Setting("MAX_TUTORIAL_STEP").Int("value_ID"));
        CreateSavedAccount(signUp, Json::Object({{"uinfo", info}}));
    }
}

const RegisteredFeature demoPlayers({.OnNewAccount = CreateDemoPlayers});

} // namespace

} // namespace server
