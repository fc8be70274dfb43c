#include "engine/assets/Templates.h"
#include "engine/scene/App.h"
#include "engine/scene/Component.h"

using namespace std;

namespace {
class Gauge : public Component {
public:
	float GetLevel() const { return level; }
	void SetLevel(float to) { level = clamp(to, 0.f, 1.f); }
	int Half(int n) { return n / 2; }
	static int64_t Sum(int a, int b) { return int64_t(a) + b; }
	void Tick() { ++ticks; }
	void OnAppQuit() override { ++quits; }

	static inline int ticks = 0, quits = 0;
	static constexpr int LIMIT = 7;
	float level = 0.5f;
};
}

REFLECT(Gauge, Component)
{
	PROPERTY(level, GetLevel, SetLevel);
	METHODS(Half);
	// Two methods of one name and as many arguments cannot be told apart.
	AddMethod("Ambiguous", Taking<int>(&Gauge::Half));
	AddMethod("Ambiguous", &Gauge::Half);
	STATICS(ticks, LIMIT, Sum);
}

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

	fish->SetParent(b);
	ExpectNear(fish->ToWorld({1, 2, 0}), corner);
	fish->SetParent(a);
	ExpectNear(fish->ToWorld({1, 2, 0}), corner);
	ExpectNear(fish->WorldEuler(), {0, 0, 120});
	ExpectNear(fish->WorldScale(), {2, 2, 2});
	ExpectNear(fish->ToLocal(corner), {1, 2, 0});

	fish->localEuler = {0, 0, -2880};
	fish->AttachTo(NewNode("c", a->Parent()));
	EXPECT_EQ(fish->localEuler.z, -2880);
	fish->SetWorldEuler({0, 0, 45});
	ExpectNear(fish->WorldEuler(), {0, 0, 45});
	fish->SetWorldPos({3, 4, 5});
	ExpectNear(fish->WorldPos(), {3, 4, 5});
	for(Vec3 angles : {Vec3{20, 30, 40}, Vec3{300, 10, 200}, Vec3{0, 180, 90}}) {
		ExpectNear(Transform::Of({}, angles, {1, 1, 1}) * Vec3{1, 2, 3},
			Transform::Of({}, Transform::Of({}, angles, {1, 1, 1}).Euler(), {1, 1, 1}) * Vec3{1, 2, 3});
	}
}

TEST_F(NodeTest, IsFoundByPathAndByKind)
{
	Ref<Node> view = Make("view: { /root: { /skeleton: { active: false, Gauge: , /deep: { Gauge: } } }, /bg: , /bg#2: }");
	EXPECT_EQ(FindByPath("root/skeleton"), view->Find("root/skeleton"));
	EXPECT_EQ(FindByPath("/top/view/bg"), view->Find("bg"));
	EXPECT_FALSE(FindByPath("/view/bg"));

	EXPECT_EQ(view->Descendants().Size(), 5);
	EXPECT_EQ(view->Descendants(SHOWN_ONLY).Size(), 3);
	EXPECT_FALSE(view->FindFirst<Gauge>());
	EXPECT_EQ(view->FindFirst<Gauge>(WITH_HIDDEN)->node->name, "skeleton");
	EXPECT_EQ(view->FindAll<Gauge>(WITH_HIDDEN).Size(), 2);
	view->Find("root")->ToLast();
	EXPECT_EQ(view->Child(2)->name, "root");
	FindByPath("/")->ToLast();
}

TEST_F(NodeTest, ShowsItsMembersByName)
{
	Ref<Gauge> gauge = top->Add<Gauge>();
	SetMember(gauge, "level", 3);
	EXPECT_EQ(GetMember(gauge, "level").As<float>(), 1);
	EXPECT_TRUE(GetMember(gauge, "colour").IsNone());
	SetMember(gauge, "colour", 3);
	EXPECT_THROW(SetMember(gauge, "level", "high"), CastError);

	EXPECT_EQ(CallMethod(gauge, "Half", {Variant(9)}).As<int>(), 4);
	EXPECT_THROW(CallMethod(gauge, "Ambiguous", {Variant(9)}), KeyError);
	EXPECT_THROW(CallMethod(gauge, "Third", {}), KeyError);

	Text name = Class::Of(*gauge).Name();
	EXPECT_EQ(GetStatic(name, "LIMIT").As<int>(), 7);
	EXPECT_THROW(SetStatic(name, "LIMIT", 8), CastError);
	EXPECT_EQ(CallStatic(name, "Sum", {Variant(2), Variant(3)}).As<int>(), 5);
	SetStatic(name, "ticks", 4);
	EXPECT_EQ(Gauge::ticks, 4);

	DestroyNow(gauge);
	EXPECT_THROW(GetMember(gauge, "level"), DestroyedError);
}

TEST_F(NodeTest, FreeTimersStartAnew)
{
	Ref<Gauge> gauge = top->Add<Gauge>();
	Gauge::ticks = 0;
	Callback<void()> tick(&*gauge, &Gauge::Tick);
	Timers::AddWithoutOwner(tick, 0.1f);
	App::Run(0.05f);

	Timers::AddWithoutOwner(tick, 0.1f);
	App::Run(0.1f);
	EXPECT_EQ(Gauge::ticks, 1);
	App::Run(0.2f);
	EXPECT_EQ(Gauge::ticks, 3);

	Timers::Remove(tick);
	App::Run(1);
	EXPECT_EQ(Gauge::ticks, 3);
}
