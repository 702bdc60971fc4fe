/*
 * Checks a state machine that runs named nodes, with an optional graph of permitted moves, and a
 * procedure that steps through its nodes in order. The nodes append their events to one shared
 * text, so a single comparison shows the order of leaving, entering and updating across nodes.
 * Misuse either throws or leaves a complaint, and the tests collect the complaints.
 */
#include "core/fsm/Procedure.h"
#include "support/Testing.h"

namespace {

using namespace Zelkin::FSM;
using testing::ElementsAre;
using testing::MatchesRegex;

/// Notes "+A" for entering, "-A" for leaving, "*A" for an update.
struct Noting : IFsmNode {
    Noting(std::string name, std::string& notes) : name(std::move(name)), notes(notes) {}

    std::string Name() const override { return name; }
    void OnEnter() override { notes += "+" + name; }
    void OnUpdate() override { notes += "*" + name; }
    // A stuck node throws before anything is appended, so the text shows no leaving.
    void OnExit() override { notes += isStuck ? throw std::runtime_error("stuck") : "-" + name; }
    void OnHandleMessage(const std::any& message) override { notes += std::any_cast<const char*>(message) + name; }

    std::string name;
    std::string& notes;
    bool isStuck = false;
};

struct StateMachine : testing::Test {
    StateMachine() {
        for (Noting* node : {&a, &b, &c}) machine.AddNode(node);
    }

    std::string notes;
    Noting a{"A", notes}, b{"B", notes}, c{"C", notes};
    FiniteStateMachine machine;
};

TEST_F(StateMachine, OnlyTheCurrentNodeHears) {
    machine.Update();
    machine.HandleMessage("?");
    machine.Run("A");
    // Right after Run the previous node is the entry node itself, so reverting leaves and enters A
    // again.
    machine.RevertToPreviousNode();
    EXPECT_EQ(std::exchange(notes, ""), "+A-A+A");

    machine.Transition("C");
    machine.Update();
    machine.HandleMessage("?");
    machine.RevertToPreviousNode();
    EXPECT_EQ(notes, "-A+C*C?C-C+A");
    EXPECT_EQ(machine.prevNodeName(), "C");

    a.isStuck = true;
    EXPECT_THROW(machine.Transition("B"), std::runtime_error);
    // The previous name is set before OnExit and the current one only after it, so a throwing exit
    // leaves both at A.
    EXPECT_EQ(machine.prevNodeName() + machine.currNodeName(), "AA");
}

TEST_F(StateMachine, MisuseChangesNothing) {
    std::string twinNotes;
    Noting twin("A", twinNotes);
    // The first node keeps the name: the twin's own text stays empty, and the two additions leave
    // a single complaint.
    machine.AddNode(&twin);
    machine.AddNode(&a);
    machine.Run("Z");
    EXPECT_EQ(machine.currNodeName(), "");
    EXPECT_THROW(machine.AddNode(nullptr), std::invalid_argument);
    EXPECT_THROW(machine.RevertToPreviousNode(), std::invalid_argument);
    // Without a running node a transition throws, but once A runs an unknown target only leaves a
    // complaint.
    EXPECT_THROW(machine.Transition("B"), std::logic_error);
    machine.Run("A");
    machine.Transition("Z");
    EXPECT_EQ(notes, "+A");
    EXPECT_EQ(twinNotes, "");
    EXPECT_THAT(TakeComplaints(),
                ElementsAre("Node A already existed", "Not found entry node : Z", "Can not found node Z"));
}

TEST_F(StateMachine, AGraphAllowsItsOwnMovesAndThoseToTheGlobalNode) {
    machine.graph.emplace("C");
    machine.graph->AddTransition("A", {"B"});
    machine.graph->AddTransition("B", {});
    // The second entry for B is refused, so B keeps its empty list and the later move back to A
    // fails.
    machine.graph->AddTransition("B", {"A"});
    machine.Run("A");
    // A to B is listed, B to A is not, and B to C passes because C is the global node. C to C
    // fails since C has no entry of its own.
    for (const char* name : {"B", "A", "C", "C"}) machine.Transition(name);
    EXPECT_EQ(notes, "+A-A+B-B+C");
    const auto refusal = MatchesRegex("Can not transition .*Noting to .*Noting");
    EXPECT_THAT(TakeComplaints(),
                ElementsAre("Graph node B already existed.", refusal, "Not found graph node C", refusal));
}

TEST_F(StateMachine, AProcedureStopsAtBothEnds) {
    Procedure procedure;
    procedure.Run();
    Noting twin("A", notes);
    // The twin is skipped without complaint, leaving the order A, B, C.
    for (Noting* node : {&a, &b, &twin, &c}) procedure.AddNode(node);
    procedure.Run();
    procedure.SwitchLast();
    // The third step finds C at the end and stays there, so SwitchLast then returns to B.
    for (int i = 0; i < 3; ++i) procedure.SwitchNext();
    procedure.SwitchLast();
    procedure.Update();
    procedure.Switch("A");
    EXPECT_EQ(notes, "+A-A+B-B+C-C+B*B-B+A");
    EXPECT_EQ(procedure.prevNodeName(), "B");
    EXPECT_THAT(TakeComplaints(), ElementsAre("Procedure system dont has any node.", "Current node A is begin node.",
                                              "Current node C is end node."));
}

}  // namespace
