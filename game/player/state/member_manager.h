// The seven members, their names, pictures and order on the screens.
#pragma once
#include "engine/core/stage.h"
#include "engine/render/sprite.h"
#include "game/player/state/member.h"
#include "game/player/state/player_db.h"
#include <array>

namespace game {

enum class MemberNameType { Title = 0, Origin = 1, Origin_Long = 2 };
const EnumName* NamesOf(MemberNameType);
enum class MEMBER_ICON_TYPE { DEFAULT = 0, FRIENDLY = 1 }; // a portrait, a heart
const EnumName* NamesOf(MEMBER_ICON_TYPE);

class CMemberManager : public Singleton<CMemberManager> {
  public:
    CMemberManager();
    static std::vector<Ref<CMember>> GetMemberDataList();

    static int GetMemeberCount() { return int(Instance().members.size()); }

    static Ref<CMember> GetMemberData(MEMBER_TYPE type); // none: no member, or the whole group

    static void IntimacyData(); // what is now becomes what was before
    static void SetIntimacyData(const PlayerDB& record, bool isLogin);

    static std::string ConvertToMemberName(MEMBER_TYPE type, MemberNameType style = MemberNameType::Title);
    static Sprite GetMemberIconIndex(MEMBER_TYPE type, bool hasBackground, MEMBER_ICON_TYPE kind); // none: there is no such icon

    // The order in which members stand on the screens; the whole group comes last.
    static int GetMemberIndex(MEMBER_TYPE type);
    static MEMBER_TYPE GetMemberType(int index);
    static int GetPackerIndexFromMemberType(MEMBER_TYPE type); // of the picture in the card screens' sheet

  private:
    // Both are defined in wiring/player.cpp.
    static void OnIntimacyChanged(MEMBER_TYPE member, long exp);
    static void OnIntimacyLevelUp(MEMBER_TYPE member, int level);

    std::array<CMember, 7> members;
};

} // namespace game
