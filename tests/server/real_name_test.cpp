/*
 * Asks for the account check before and after a name is confirmed: china_name_check is 0 at first
 * and 1 once flag 1 was accepted, while a flag of 7 is refused.
 */
#include "tests/server/account_fixture.h"

namespace server {
namespace {

using RealName = AccountFixture;

TEST_F(RealName, TheAccountCheckReportsAConfirmedName) {
    EXPECT_EQ(Send(PacketId::CHECK)["chk"]["china_name_check"].Int(), 0);
    EXPECT_EQ(RefusalOf([this] { Send(PacketId::CHINA_RNAUTH_CHECK, Json::Object({{"flag", 7}})); }), INVALID_ARGUMENT);
    Send(PacketId::CHINA_RNAUTH_CHECK, Json::Object({{"flag", 1}}));
    EXPECT_EQ(Send(PacketId::CHECK)["chk"]["china_name_check"].Int(), 1);
}

} // namespace
} // namespace server
