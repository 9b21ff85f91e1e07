// Until the pictures and the tweens are there: enough of them to link. To be deleted with the first merge that brings them.
#include "engine/core/describe.h"
#include "engine/ui/graphic.h"

namespace engine {

#define INTERIM(T, Base)                                                                                                                  \
    __attribute__((weak)) const TypeInfo& T::Type() {                                                                                     \
        static constexpr Member none[] = {{}};                                                                                            \
        static constexpr TypeInfo type{#T, &Base::Type, none, &Create<T>, &typeid(T)};                                                    \
        return type;                                                                                                                      \
    }
INTERIM(Graphic, Widget)
INTERIM(Group, Widget)
INTERIM(Clip, Widget)
INTERIM(Canvas, Widget)
__attribute__((weak)) void Graphic::SetColor(Color to) { color = to; }
__attribute__((weak)) void Graphic::SetGrey(float part) { grey = part; }

__attribute__((weak)) void Tween::Stop() const {}
__attribute__((weak)) bool Tween::IsPlaying() const { return false; }

} // namespace engine
