// What a tool for writing stories asks of flowcharts, commands and variables.
#include "game/scenario/narvo/commands/event_dispatcher.h"
#include "game/scenario/narvo/core/command_copy_buffer.h"
#include "game/scenario/narvo/core/variable_property.h"
#include "tests/game/scenario_stage.h"

namespace game::Narvo {
namespace {

using StoryAuthoring = StoryStage;

TEST_F(StoryAuthoring, TheCopyBufferHoldsCommandsUntilItIsCleared) {
    Ref<CommandCopyBuffer> buffer = CommandCopyBuffer::GetInstance();
    // The buffer keeps its commands as components on an object of its own, and that object is
    // inactive from the start.
    EXPECT_FALSE(buffer->GetObject().IsActive());
    buffer->GetObject().Add<Label>();
    EXPECT_TRUE(CommandCopyBuffer::GetInstance()->HasCommands());
    buffer->Clear();
    EXPECT_FALSE(buffer->HasCommands());
    // With the buffer's object destroyed and a frame gone by, GetInstance must give a live buffer
    // again and not the dead reference.
    buffer->GetObject().Destroy();
    Frames(1);
    EXPECT_TRUE(CommandCopyBuffer::GetInstance());
}

TEST_F(StoryAuthoring, TheInspectorHidesAllButTheFlowchartOnRequest) {
    Load("[a]");
    flowchart->UpdateHideFlags();
    // The count rests on the variables that the stage declares, so one more variable there changes
    // it.
    EXPECT_EQ(flowchart->hiddenInInspector.size(), 7u) << "five variables, a block and a command";
    flowchart->hideComponents = false;
    flowchart->UpdateHideFlags();
    EXPECT_TRUE(flowchart->hiddenInInspector.empty());
}

TEST_F(StoryAuthoring, AFieldTellsWhichVariablesItTakes) {
    Load("<SetVariable/><RandomFloat/><SaveVariable/>");
    // A field without the attribute gives an empty list, which is what setOperator is expected to
    // give below.
    auto accepted = [this](int command, const char* field) {
        auto attribute = VariablePropertyAttribute::Of(*main->commandList[command], field);
        return attribute ? attribute->VariableTypes : VariableClasses();
    };
    EXPECT_EQ(accepted(0, "variable").size(), 16u);
    EXPECT_EQ(accepted(0, "colorData"), VariableClasses{&ColorVariable::Type()});
    EXPECT_EQ(accepted(0, "setOperator").size(), 0u);
    EXPECT_EQ(accepted(1, "variable"), VariableClasses{&FloatVariable::Type()});
    EXPECT_EQ(accepted(2, "variable").size(), 4u);
}

// Start and operand must be picked so that every supported operator gives a new value: 8 and 2
// give 2, -8, 10, 6, 16 and 4, whereas an operand of 1 would make Multiply look unsupported.
template <class V> void ExpectOnlyListedOperatorsChange(typename V::ValueType start, typename V::ValueType operand) {
    using enum SetOperator;
    Ref<V> variable = Object::Create("variable")->Add<V>();
    std::vector<SetOperator> changing;
    for (SetOperator setOperator : {Assign, Negate, Add, Subtract, Multiply, Divide}) {
        // Each operator begins at start again, so no result carries over.
        variable->SetValue(start);
        variable->Apply(setOperator, operand);
        if (variable->GetValue() != start) changing.push_back(setOperator);
    }
    // The vectors are compared in order, so the table must list its operators in the order of the
    // loop above.
    EXPECT_EQ(operatorsByVariableType().at(&V::Type()), changing) << V::Type().name;
}

TEST_F(StoryAuthoring, TheOperatorsOnOfferAreThoseThatChangeAVariable) {
    ExpectOnlyListedOperatorsChange<IntegerVariable>(8, 2);
    ExpectOnlyListedOperatorsChange<FloatVariable>(8, 2);
    ExpectOnlyListedOperatorsChange<StringVariable>("a", "b");
    ExpectOnlyListedOperatorsChange<ColorVariable>(Color(0x808080), Color(0x202020));
    ExpectOnlyListedOperatorsChange<Vector3Variable>({8, 8, 8}, {2, 2, 2});
}

TEST_F(StoryAuthoring, TheDispatcherLogsAnEventThatHasNoListener) {
    Ref<EventDispatcher> dispatcher = Object::Create("dispatcher")->Add<EventDispatcher>();
    std::vector<std::type_index> logged;
    dispatcher->onLog.Bind(dispatcher.Get(), [&logged](std::type_index type) { logged.push_back(type); });
    dispatcher->Raise(7);
    // The event is logged by the type of its value, and the literal 7 is an int.
    EXPECT_EQ(logged, std::vector<std::type_index>{typeid(int)});
}

} // namespace
} // namespace game::Narvo
