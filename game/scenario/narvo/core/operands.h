/*
 * Lets a command work with a variable whose class is known only at run time. WithOperandOf
 * compares the variable's type with the class of each holder and calls the visitor for the one
 * that matches, with both sides fully typed. DescribeOperandOf uses the same path to get the
 * operand's text.
 */
#pragma once
#include "game/scenario/narvo/core/variable.h"

namespace game::Narvo {

// One value holder for each kind of variable, for the commands that set or compare a variable of any kind.
struct Operands {
    // Calls visit(variable, holder) with the variable as its own class and the holder of that class.
    template <class F> void WithOperandOf(Variable& variable, F visit) const {
        // Types are compared by the address of their description, so a SpriteVariable and a
        // TextureVariable stay apart although both hold a Sprite. After an exact match the
        // static_cast is valid.
        auto visitIfItFits = [&]<class V>(const ValueHolder<V>& holder) {
            if (&variable.GetType() == &V::Type()) visit(static_cast<V&>(variable), holder);
        };
        // std::tie gathers references, so no holder is copied. A new kind needs a member, an entry
        // here and one in NARVO_OPERAND_FIELDS.
        std::apply([&](const auto&... holders) { (visitIfItFits(holders), ...); },
                   std::tie(booleanData, integerData, floatData, stringData, animatorData, audioSourceData, colorData, gameObjectData,
                            materialData, objectData, rigidbody2DData, spriteData, textureData, transformData, vector2Data, vector3Data));
    }

    // The text stays empty if no holder has the variable's class.
    std::string DescribeOperandOf(Variable& variable) const {
        std::string description;
        WithOperandOf(variable, [&description](auto&, auto& holder) { description = holder.GetDescription(); });
        return description;
    }

    BooleanData booleanData;
    IntegerData integerData;
    FloatData floatData;
    StringDataMulti stringData;
    AnimatorData animatorData;
    AudioSourceData audioSourceData;
    ColorData colorData;
    GameObjectData gameObjectData;
    MaterialData materialData;
    ObjectData objectData;
    Rigidbody2DData rigidbody2DData;
    SpriteData spriteData;
    TextureData textureData;
    TransformData transformData;
    Vector2Data vector2Data;
    Vector3Data vector3Data;
};

#define NARVO_OPERAND_FIELDS                                                                                                        \
    FIELD(booleanData), FIELD(integerData), FIELD(floatData), FIELD(stringData), FIELD(animatorData), FIELD(audioSourceData),       \
        FIELD(colorData), FIELD(gameObjectData), FIELD(materialData), FIELD(objectData), FIELD(rigidbody2DData), FIELD(spriteData), \
        FIELD(textureData), FIELD(transformData), FIELD(vector2Data), FIELD(vector3Data)

} // namespace game::Narvo
