// A new account with the seven cards of the tutorial, on the demo's tables, for tests that call the server's rules directly.
#pragma once
#include "server/account.h"
#include "server/cdn.h"
#include "server/feature.h"
#include "server/goods.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

namespace server {

struct AccountFixture : testing::Test, TempFolder {
    static constexpr long Noon = 1767268800; // 2026-01-01, 12:00 UTC

    static constexpr long LastTutorialCard = 1400;

    AccountFixture() {
        CreateAccount(call, "Dawn");
        GiveTutorialCards(call, LastTutorialCard);
    }

    // Runs the packet's handler, and returns the answer's data. Throws Refused.
    Json Send(PacketId id, Json members = Json::Object()) {
        request = std::move(members);
        call.data = Json::Object();
        call.common = Json::Object();
        CollectHandlers(AllFeatures()).at(id)(call);
        return call.data;
    }

    template <class F> static ErrorCode RefusalOf(F action) {
        try {
            action();
        } catch (const Refused& refused) {
            return refused.code;
        }
        return SUCCESS;
    }

    Tables tables{DEMO_TABLES};
    Players players{folder};
    Cdn cdn{"", ""};
    Json request;
    Call call{request, players.EditAccount("P1"), players, tables, cdn, Noon, 1};
};

} // namespace server
