/*
 * Checks that files in the answers folder replace or extend the built ones, and that lists and
 * versions follow. One Cdn object lives through the whole test while files are written under it,
 * so it has to notice changes without being made anew.
 */
#include "server/cdn.h"
#include "engine/data/files.h"
#include "engine/data/hash.h"
#include "engine/data/json.h"
#include "tests/temp_folder.h"
#include <gtest/gtest.h>

namespace server {
namespace {

using engine::Json;
using engine::WriteFile;

struct SecondVersion : testing::Test, TempFolder {
    Response Get(const std::string& path) const { return cdn.Serve({.method = "GET", .path = "/cdn/" + path}); }

    // The folder comes from a base class, which is constructed before this member.
    Cdn cdn{folder + "/built", folder + "/answers"};
};

TEST_F(SecondVersion, ListsAndVersionsFollowTheFilesLaidOver) {
    WriteFile(folder + "/built/gd/table_list.cn", R"([{"CRC":1,"Filename":"items","Size":1}])");
    WriteFile(folder + "/built/resources/android/resources_list.json",
              R"([{"Hash":"old","Filename":"a","Size":1,"IsAssetBundle":true,"Tags":["kept"]},{"Filename":"dropped"}])");
    std::string tables = cdn.TableVersion(), resources = cdn.ResourceVersion();

    WriteFile(folder + "/answers/cdn/resources/android/a.ab", "new");
    WriteFile(folder + "/answers/cdn/resources/android/b/c", "");
    // Null takes an entry out of the list, while an object adds to the entry of that name.
    WriteFile(folder + "/answers/cdn/resources.json", R"({"dropped": null, "b/c": {"Tags": ["added"]}})");
    EXPECT_EQ(cdn.TableVersion(), tables);
    EXPECT_NE(cdn.ResourceVersion(), resources);
    Json list = Json::Parse(Get("resources/2/android/resources_list.json").body);
    ASSERT_EQ(list.Size(), 2);
    EXPECT_EQ(list[0].Print(), R"({"Hash":")" + engine::Md5("new") + R"(","Filename":"a","Size":3,"IsAssetBundle":true,"Tags":["kept"]})");
    EXPECT_EQ(list[1]["Tags"].Print(), R"(["added"])");
    EXPECT_EQ(engine::ReadFile(Get("resources/2/android/a.ab").file), "new");

    WriteFile(folder + "/answers/cdn/gd/items.bytes", "123456789");
    // The expected CRC is above 4294967295, so it would not fit into 32 bits.
    EXPECT_EQ(Get("gd/2/table_list.cn").body, R"([{"CRC":5168154329,"Filename":"items","Size":9}])");
}

} // namespace
} // namespace server
