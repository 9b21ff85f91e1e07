// Holds the server's handlers against the client's source code.
#include "server/feature.h"
#include "tests/source_tree.h"
#include <gtest/gtest.h>
#include <regex>

namespace server {
namespace {

// Returns the numbers of an enumeration that a file lists one a line, by their names.
std::map<std::string, int> NumbersIn(const std::vector<SourceLine>& source, const std::string& file, const std::string& enumeration) {
    static const std::regex enumerator(R"( +(\w+) = (\d+),.*)");
    std::regex start("enum (class )?" + enumeration + R"(\b.*\{)");
    std::map<std::string, int> numbers;
    bool isInside = false;
    for (const SourceLine& line : source) {
        if (!line.file.ends_with(file)) continue;
        std::smatch found;
        if (std::regex_match(line.text, start)) isInside = true;
        else if (line.text.starts_with('}')) isInside = false;
        else if (isInside && std::regex_match(line.text, found, enumerator)) numbers[found[1]] = std::stoi(found[2]);
    }
    return numbers;
}

// Returns the packets that the client names as PACKET_ID::X, or whose request record it uses, each with one such place.
std::map<std::string, SourceLine> PacketsSent(const std::vector<SourceLine>& client) {
    // The struct, its PACKET line and its list of fields mention a record without using it.
    constexpr int MentionsThatDefineARecord = 3;
    static const std::regex direct(R"(PACKET_ID::([A-Z_]+))"), record(R"(PACKET\((\w+), (\w+))");
    std::map<std::string, int> mentions = CountWords(client);
    std::map<std::string, SourceLine> sent;
    for (const SourceLine& line : client) {
        if (line.text.find("PACKET") == std::string::npos || line.text.starts_with('#')) continue;
        for (std::sregex_iterator use(line.text.begin(), line.text.end(), direct), end; use != end; ++use) sent.emplace((*use)[1], line);
        std::smatch found;
        if (std::regex_search(line.text, found, record) && mentions.at(found[1]) > MentionsThatDefineARecord) sent.emplace(found[2], line);
    }
    return sent;
}

TEST(ServerFeatures, EveryPacketThatTheClientSendsHasAHandler) {
    std::vector<SourceLine> client = LinesBelow("game");
    std::map<std::string, int> numbers = NumbersIn(client, "/packet_id.h", "PACKET_ID");
    std::map<std::string, SourceLine> sent = PacketsSent(client);
    ASSERT_TRUE(sent.contains("SHOP_BUY")) << "the search no longer recognises the client's requests";

    std::map<PacketId, Handler> handlers = CollectHandlers(AllFeatures());
    for (const auto& [name, place] : sent)
        if (!handlers.contains(PacketId(numbers.at(name)))) ADD_FAILURE_AT(place.file.c_str(), place.number) << name << " has no handler";
}

TEST(ServerFeatures, BothEndsOfTheProtocolGiveANameTheSameNumber) {
    struct {
        std::string ours, file, theirs;
    } enumerations[] = {{"PacketId", "/packet_id.h", "PACKET_ID"},
                        {"ErrorCode", "/error_code.h", "ERROR_CODE"},
                        {"GoodsType", "/reward_type.h", "REWARD_TYPE"}};

    std::vector<SourceLine> client = LinesBelow("game"), server = LinesBelow("server");
    for (const auto& [ours, file, theirs] : enumerations) {
        std::map<std::string, int> clientNumbers = NumbersIn(client, file, theirs);
        std::map<std::string, int> serverNumbers = NumbersIn(server, "/protocol.h", ours);
        serverNumbers.erase("TOUR_GIVE"); // Only tours send it.
        EXPECT_FALSE(serverNumbers.empty()) << "the search no longer finds " << ours;
        for (const auto& [name, number] : serverNumbers) {
            ASSERT_TRUE(clientNumbers.contains(name)) << theirs << " has no " << name;
            EXPECT_EQ(number, clientNumbers.at(name)) << name;
        }
    }
}

} // namespace
} // namespace server
