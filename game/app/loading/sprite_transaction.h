// Loads a sprite into the static pool, by its kind and index. The program does not use it.
#pragma once
#include "game/app/loading/transaction.h"

namespace game {

enum class SpriteType;

class CSpriteTransaction : public CTransaction {
  public:
    CSpriteTransaction(SpriteType type, int index, bool bUseAssetbundle)
        : sprite_type(type), sprite_index(index), bUseAssetbundle(bUseAssetbundle) {}

    Async<> Excute_Transaction() override;

  private:
    SpriteType sprite_type;
    int sprite_index;
    bool bUseAssetbundle;
};

} // namespace game
