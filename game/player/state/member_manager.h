// The seven members, with their names, icons and order on the screens.
#pragma once
#include "engine/render/sprite.h"
#include "game/common/singleton.h"
#include "game/player/state/member.h"
#include "game/player/state/player_db.h"
#include <array>

namespace game {

enum class MemberNameType { Title = 0, Origin = 1, Origin_Long = 2 };
const EnumName* NamesOf(MemberNameType);
// A default icon is a portrait, and a friendly one a heart.
enum class MEMBER_ICON_TYPE { DEFAULT = 0, FRIENDLY = 1 };
const EnumName* NamesOf(MEMBER_ICON_TYPE);

class CMemberManager : public Singleton<CMemberManager, Forgets::AtAccountChange> {
  public:
    CMemberManager();
    // Undresses the members, since the server lists only those whom the player has dressed.
    void OnAccountChange();
    static std::vector<Ref<CMember>> GetMemberDataList();

    static int GetMemeberCount() { return int(Instance().members.size()); }

    // Returns null for the whole group and for whoever is no member.
    static Ref<CMember> GetMemberData(MEMBER_TYPE type);

    // Copies every member's intimacy into the values before, from which the gauges animate.
    static void IntimacyData();
    // Applies the record's intimacy. The login's record shows no gain.
    static void SetIntimacyData(const PlayerDB& record, bool isLogin);

    static std::string ConvertToMemberName(MEMBER_TYPE type, MemberNameType style = MemberNameType::Title);
    // Returns a null sprite if there is no such icon.
    static Sprite GetMemberIconIndex(MEMBER_TYPE type, bool hasBackground, MEMBER_ICON_TYPE kind);

    // These convert between a member and its place on the screens, where the whole group comes last.
    static int GetMemberIndex(MEMBER_TYPE type);
    static MEMBER_TYPE GetMemberType(int index);
    // Returns the number of the member's picture in the card screens' sprite sheet.
    static int GetPackerIndexFromMemberType(MEMBER_TYPE type);

  private:
    // Logs it. Defined in wiring/player.cpp.
    static void OnIntimacyLevelUp(MEMBER_TYPE member, int level);

    std::array<CMember, 7> members;
};

} // namespace game
