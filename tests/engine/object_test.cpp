// Objects: their tree, their two active states, their callbacks, their copies and their end.
#include "engine/ui/layout_group.h"
#include <functional>
#include <gtest/gtest.h>

using namespace engine;

namespace {

// All diaries write into one text, so a test can compare the order of callbacks across objects.
// The text belongs to a Host of the stage, and each new stage begins with an empty one.
struct Diary : Component { // writes down what happens to it
    COMPONENT(Diary)
  public:
    static std::string& Text() { return Stage::Get<Book>().text; }

    Ref<Object> friend_;
    Ref<Diary> next;
    std::vector<Ref<Diary>> all;
    int page = 0;
    bool hidesAtWake = false;

  private:
    struct Book : Host {
        std::string text;
    };

    void Write(const char* what) { Text() += GetObject().GetName() + what + " "; }

    void OnWake() override {
        Write(".wake");
        if (hidesAtWake) SetActive(false);
    }

    void OnEnable() override { Write(".on"); }

    void OnStart() override { Write(".start"); }

    void OnFrame() override {
        // The page counts every frame, but only the first is written down, so the text does not
        // depend on the number of steps.
        if (page++ == 0) Write(".frame");
    }

    void OnDisable() override { Write(".off"); }

    void OnDestroy() override { Write(".end"); }
};

DESCRIBE(Diary, Component, FIELD(friend_), FIELD(next), FIELD(all), FIELD(page), FIELD(hidesAtWake));

struct Meddler : Component { // changes the tree while its object is being shown or hidden
    COMPONENT(Meddler)
  public:
    std::function<void(Meddler&)> whenShown, whenHidden;

  private:
    void OnEnable() override {
        // Tests often set just one of the two functions, and calling an empty std::function would
        // throw.
        if (whenShown) whenShown(*this);
    }

    void OnDisable() override {
        if (whenHidden) whenHidden(*this);
    }
};

DESCRIBE(Meddler, Component);

struct Objects : testing::Test {
    Stage stage;
    Ref<Object> root = Object::Create("root");

    std::string Took() { return std::exchange(Diary::Text(), ""); }
};

TEST_F(Objects, CallbacksComeInOrderParentsFirst) {
    // Under a hidden root nothing wakes, so the tree can be built in any order. The diary of b is
    // added first, yet a wakes first: the tree decides, not the order of adding.
    root->SetActive(false);
    Ref<Object> a = Object::Create("a", root), b = Object::Create("b", a);
    b->Add<Diary>();
    a->Add<Diary>();
    EXPECT_EQ(Took(), "");
    EXPECT_TRUE(a->IsActiveSelf());
    EXPECT_FALSE(a->IsActive());
    root->SetActive(true);
    EXPECT_EQ(Took(), "a.wake a.on b.wake b.on ");
    stage.Step();
    // Everyone starts before anyone has a first frame.
    EXPECT_EQ(Took(), "a.start b.start a.frame b.frame ");
    a->SetActive(false);
    a->SetActive(true);
    EXPECT_EQ(Took(), "a.off b.off a.on b.on ");
    a->Destroy();
    // The second call must change nothing: each diary writes its end only once.
    a->Destroy();
    EXPECT_TRUE(a->IsActive());
    EXPECT_TRUE(Took().empty()) << "nothing changes until the frame ends";
    stage.Step();
    EXPECT_EQ(Took(), "a.off b.off a.end b.end ");
    EXPECT_FALSE(a);
    EXPECT_FALSE(b);
    EXPECT_EQ(root->ChildCount(), 0);
}

TEST_F(Objects, OneThatIsHiddenAgainAtOnceNeverStarts) {
    Ref<Object> a = Object::Create("a", root);
    // The component hides itself while waking, so it is never enabled. The other one is enabled
    // but hidden before the next step, and so does not start either.
    a->Add<Diary>([](Diary& diary) { diary.hidesAtWake = true; });
    Object::Create("b", root)->Add<Diary>()->SetActive(false);
    stage.Step();
    EXPECT_EQ(Took(), "a.wake b.wake b.on b.off ");
}

TEST_F(Objects, CallbacksReachEveryoneWhateverTheyChange) {
    root->SetActive(false);
    Ref<Object> a = Object::Create("a", root), b = Object::Create("b", root), c = Object::Create("c", root);
    root->Add<Meddler>([c](Meddler& parent) {
        parent.whenShown = [c](Meddler&) { c->SetActive(true); };
        parent.whenHidden = [c](Meddler&) { c->SetActive(false); };
    });
    a->Add<Meddler>()->whenShown = [](Meddler& self) {
        // The object moves behind its siblings while they are being shown. None may be skipped and
        // none told twice; the changed order shows only at the next hiding: b, c, a.
        self.GetObject().ToFront();
        self.Detach();
    };
    for (const Ref<Object>& object : {a, b, c}) object->Add<Diary>();
    root->SetActive(true);
    EXPECT_EQ(Took(), "a.wake a.on b.wake b.on c.wake c.on ");
    root->SetActive(false);
    EXPECT_EQ(Took(), "b.off c.off a.off ");
    root->SetActive(true);
    // The root's own callback switches c on before the children have their turn, so c comes first,
    // and still only once.
    EXPECT_EQ(Took(), "c.on b.on a.on ");
}

TEST_F(Objects, OneThatACallbackMovesIsHiddenWithTheOthers) {
    Ref<Object> a = Object::Create("a", root), b = Object::Create("b", root), c = Object::Create("c", b);
    // Here c moves out of a branch that is just being hidden into one whose turn is already over.
    // It must still hear that it was hidden.
    b->Add<Meddler>()->whenHidden = [a, c](Meddler&) { c->SetParent(a); };
    c->Add<Diary>();
    root->SetActive(false);
    EXPECT_EQ(Took(), "c.wake c.on c.off ");
}

TEST_F(Objects, AreFoundByPathNameAndComponent) {
    // The blank at the start of " TimesOn" is part of the name, so a path without it finds
    // nothing. "bg" and "BG" are two different names as well.
    Ref<Object> a = Object::Create("TimesOff", root), b = Object::Create(" TimesOn", a), c = Object::Create("bg", b);
    Object::Create("BG", b)->Add<Diary>()->SetActive(false);
    EXPECT_TRUE(root->Find("TimesOff/ TimesOn/bg") == c);
    EXPECT_TRUE(!root->Find("TimesOff/TimesOn"));
    EXPECT_TRUE(root->FindDeep("BG") == b->Child(1));
    EXPECT_TRUE(Object::FindRoot("/root/TimesOff") == a);
    EXPECT_FALSE(root->InChildren<Diary>());
    EXPECT_TRUE(root->InChildren<Diary>(true));
    EXPECT_FALSE(Stage::Find<Diary>());
    // Without "true" a hidden component is not found. InParents begins with the object itself,
    // which here holds the only diary.
    EXPECT_TRUE(Stage::Find<Diary>(true)->GetObject().InParents<Diary>());
}

TEST_F(Objects, ACopyPointsIntoItselfAndKeepsItsState) {
    Ref<Object> a = Object::Create("a", root), b = Object::Create("b", a);
    Ref<Diary> first = a->Add<Diary>(), second = b->Add<Diary>();
    // These references point inside the copied tree, except the friend of the second diary, which
    // is outside. The copy must turn the inner ones to its own parts and leave the outer one at
    // root.
    first->next = second;
    first->friend_ = b;
    second->friend_ = root;
    first->page = 7;
    first->all = {first, second};
    b->SetActive(false);
    Took();
    Ref<Object> copy = a->Copy(root);
    Ref<Diary> twin = copy->Get<Diary>();
    EXPECT_EQ(copy->GetName(), "a(Clone)");
    // The child was hidden before copying and its copy is hidden too, so only the upper diary
    // wakes.
    EXPECT_EQ(Took(), "a(Clone).wake a(Clone).on ");
    EXPECT_EQ(twin->page, 7);
    EXPECT_EQ(twin->friend_, copy->Child(0));
    EXPECT_EQ(twin->next, copy->Child(0)->Get<Diary>());
    EXPECT_EQ(twin->all.size(), 2);
    EXPECT_EQ(twin->all[0], twin);
    EXPECT_EQ(twin->all[1], twin->next);
    EXPECT_EQ(twin->next->friend_, root);
    EXPECT_FALSE(copy->Child(0)->IsActiveSelf());
}

TEST_F(Objects, StandWhereTheirPlacementSays) {
    root->FillParent();
    Ref<Object> a = Object::Create("a", root), b = Object::Create("b", a);
    // The anchor is the root's upper left corner at (-540, 960). Moved by (10, -20), the object's
    // own upper left corner, its pivot, stands at (-530, 940).
    a->Place({.anchorMin = {0, 1}, .anchorMax = {0, 1}, .pivot = {0, 1}, .position = {10, -20}, .size = {200, 100}});
    b->FillParent({.top = 10, .right = 15, .bottom = 20, .left = 5});
    EXPECT_TRUE(root->GetSize() == (Vec2{1080, 1920}));
    // The margins are taken off the parent's 200 by 100: 200 - 5 - 15 = 180 and 100 - 10 - 20 =
    // 70.
    EXPECT_TRUE(b->GetSize() == (Vec2{180, 70}));
    EXPECT_TRUE(a->GetWorldPosition() == (Vec2{-530, 940}));
    EXPECT_TRUE(b->GetWorldPosition() == (Vec2{-530 + 5 + 90, 940 - 10 - 35}));
    a->SetAngles({0, 0, 90});
    a->SetScale({2, 2, 1});
    Vec2 before = b->GetWorldPosition();
    {
        // While the guard lives, b is a child of root. Root is not turned, so b itself must carry
        // the 90 degrees it had from a. Afterwards it returns to a with its former size.
        Lifted guard(b, root);
        EXPECT_NEAR(b->GetWorldPosition().x, before.x, 0.01f);
        EXPECT_NEAR(b->GetWorldPosition().y, before.y, 0.01f);
        EXPECT_NEAR(b->GetPlacement().angles.z, 90, 0.01f);
    }
    EXPECT_EQ(&b->Parent(), a.Get());
    EXPECT_EQ(b->GetSize(), (Vec2{180, 70}));
}

TEST_F(Objects, WhatIsLiftedOutKeepsItsLookAndItsPlaceInTheRow) {
    root->FillParent();
    Ref<Object> row = Object::Create("row", root), narrow = Object::Create("narrow"), items[3];
    // Three items of 100 and two gaps of 15 fill the 330 exactly, which puts their middles at
    // -115, 0 and 115.
    row->SetSize({330, 100});
    row->Add<LayoutGroup>([](LayoutGroup& group) { group.gap = 15; });
    for (Ref<Object>& item : items) item = Object::Create("item", row);
    Ref<Object> wide = Object::Create("wide", items[1]);
    wide->FillParent();
    auto expectAllInPlace = [&] {
        for (int i = 0; i < 3; ++i) EXPECT_EQ(items[i]->GetWorldPosition(), (Vec2{115.f * float(i - 1), 0}));
        EXPECT_EQ(wide->GetSize(), (Vec2{100, 100}));
    };
    {
        // The third guard takes a part out of an item that is itself lifted. Guards end in reverse
        // order, so the part is back in its item before the item returns to the row. The step
        // between lets the layout run while the items are away; their places must not close up.
        Lifted middle(items[1], narrow), first(items[0], narrow), part(wide, narrow);
        stage.Step();
        expectAllInPlace();
    }
    expectAllInPlace();
    EXPECT_EQ(row->ChildCount(), 3);
    EXPECT_EQ(row->Child(1), items[1]);

    // Two claims on one object: it stays visible until the last has gone. Then it is hidden,
    // although it was already visible before the first.
    std::optional<Shown> one(items[0]), other(items[0]);
    one.reset();
    EXPECT_TRUE(items[0]->IsActive());
    other.reset();
    EXPECT_FALSE(items[0]->IsActive());
}

} // namespace
