/*
 * Builds small trees from YAML below one top node, then moves, turns and searches them. Positions
 * are compared through points in the world with a small tolerance, since they pass through several
 * rotations and scales. Destroying the top after each test removes what was made below it, so that
 * searches by path do not meet old nodes.
 */
#include "engine/assets/Templates.h"
#include "engine/scene/App.h"
#include "engine/ui/Layout.h"

using namespace std;

struct NodeTest : testing::Test {
	void TearDown() override { DestroyNow(top); }
	Ref<Node> Make(const Text &yaml) { return Instantiate(*Templates::Parse(yaml, "test"), top); }

	static void ExpectNear(Vec3 a, Vec3 b)
	{
		EXPECT_NEAR((a - b).x, 0, 1e-3);
		EXPECT_NEAR((a - b).y, 0, 1e-3);
		EXPECT_NEAR((a - b).z, 0, 1e-3);
	}

	Ref<Node> top = NewNode("top");
};

TEST_F(NodeTest, KeepsItsPlaceOnTheScreenInAnotherParent)
{
	Ref<Node> a = Make("a: { at: [100, 20], turn: 90, scale: 2, /fish: { at: [10, 5], turn: 30, size: 4 } }");
	Ref<Node> b = Make("b: { at: [-40, 7], turn: 180, scale: [3, -3, 1] }");
	Ref<Node> fish = a->Child(0);
	Vec3 corner = fish->ToWorld({1, 2, 0});

	// The new parent is turned by 180 and mirrored in y, yet the same corner must stay where it
	// was.
	fish->SetParent(b);
	ExpectNear(fish->ToWorld({1, 2, 0}), corner);
	fish->SetParent(a);
	ExpectNear(fish->ToWorld({1, 2, 0}), corner);
	// The angles add up to 90 + 30 = 120, and the scale is 2 times the fish's own 1.
	ExpectNear(fish->WorldEuler(), {0, 0, 120});
	ExpectNear(fish->WorldScale(), {2, 2, 2});
	ExpectNear(fish->ToLocal(corner), {1, 2, 0});

	// Eight whole turns backwards look like no turn, but AttachTo must keep the number as written.
	fish->localEuler = {0, 0, -2880};
	fish->AttachTo(NewNode("c", a->Parent()));
	EXPECT_EQ(fish->localEuler.z, -2880);
	fish->SetWorldEuler({0, 0, 45});
	ExpectNear(fish->WorldEuler(), {0, 0, 45});
	fish->SetWorldPos({3, 4, 5});
	ExpectNear(fish->WorldPos(), {3, 4, 5});
	for(Vec3 angles : {Vec3{20, 30, 40}, Vec3{300, 10, 200}, Vec3{0, 180, 90}}) {
		// Different angles can describe the same rotation, so the test compares where a point
		// lands and not the angles.
		ExpectNear(Transform::Of({}, angles, {1, 1, 1}) * Vec3{1, 2, 3},
			Transform::Of({}, Transform::Of({}, angles, {1, 1, 1}).Euler(), {1, 1, 1}) * Vec3{1, 2, 3});
	}
}

TEST_F(NodeTest, IsFoundByPathAndByKind)
{
	Ref<Node> view = Make("view: { /root: { /skeleton: { active: false, LayoutElement: , /deep: { LayoutElement: } } }, /bg: , /bg#2: }");
	// A path without a leading slash is found deeper in the tree. With one, it must start at the
	// outermost node.
	EXPECT_EQ(FindByPath("root/skeleton"), view->Find("root/skeleton"));
	EXPECT_EQ(FindByPath("/top/view/bg"), view->Find("bg"));
	EXPECT_FALSE(FindByPath("/view/bg"));

	// The view itself does not count. Hidden skeleton also hides deep, which leaves 3 of 5.
	EXPECT_EQ(view->Descendants().Size(), 5);
	EXPECT_EQ(view->Descendants(SHOWN_ONLY).Size(), 3);
	EXPECT_FALSE(view->FindFirst<LayoutElement>());
	EXPECT_EQ(view->FindFirst<LayoutElement>(WITH_HIDDEN)->node->name, "skeleton");
	EXPECT_EQ(view->FindAll<LayoutElement>(WITH_HIDDEN).Size(), 2);
	view->Find("root")->ToLast();
	EXPECT_EQ(view->Child(2)->name, "root");
	// The root has no siblings to be moved behind, and the call must cope with that.
	FindByPath("/")->ToLast();
}
