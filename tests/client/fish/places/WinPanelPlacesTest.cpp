/*
 * Checks how panels, sums and passing amounts share the effect layer without covering each other.
 * Each test reserves places for nodes, lets some of them step aside, and then brings in something
 * stronger: a sum on stage, a window or a show that fills everything. Panels answer over the
 * following frames, so positions and alpha are read after App::Run. Overlap is measured with
 * TableSpot::CoveredArea, where 0 means that two areas don't touch.
 */
#include "client/fish/places/WinPanelPlaces.h"

#include "client/core/FishKind.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/GoldEffects.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableSpot.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/windows/UI.h"
#include "engine/scene/App.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

using WinPanelPlacesTest = TableFixture;

// Passing panels cover neither pictures in a show, nor sums, nor each other.
TEST_F(WinPanelPlacesTest, PassingPanelsCoverNeitherFacesNorSums)
{
	constexpr Vec2 FACE{400, 300}, SUM{430, 112}, BELOW{0, -160}, WHEEL{190, 190};
	Ref<Node> layer = GameEffect::inst->node;
	Ref<Node> face = NewNode("face", layer);
	Ref<Node> sum = NewNode("sum", layer);
	Ref<Node> wheel = NewNode("wheel", layer);

	face->size = FACE;
	face->Add<Image>()->sprite = "crocodile";

	wheel->localPos = WinPanelPlaces::ReserveOverSeat(wheel, WHEEL, Position::LOWER_LEFT, WHEEL.y);
	WinPanelPlaces::LetStepAside(wheel, wheel);
	// The wheel has its place already, so it is the one that has to move for the sum.
	WinPanelPlaces::Reserve(sum, SUM, {BELOW});
	ShowEntry::TakeStage(sum);
	App::Run(0.5f);

	auto at = [](Ref<Node> node) { return Vec2{node->localPos.x, node->localPos.y}; };
	EXPECT_EQ((TableSpot{nullptr, BELOW, SUM}.CoveredArea(at(wheel), WHEEL)), 0) << "it makes room";

	// The face counts with 0.7 of its size, 280 by 210, so its rim may be covered.
	vector<TableSpot> passing{{face, {}, FACE * 0.7f}, {sum, BELOW, SUM}, {wheel, at(wheel), WHEEL}};
	// Two equal sizes come first, so handing out the same place twice would show. Each place joins
	// the list, and the fourth panel is checked against six others.
	for(Vec2 size : {Vec2{150, 55}, {150, 55}, {100, 100}, {160, 200}}) {
		Ref<Node> owner = NewNode("passing", layer);
		const Vec2 place = PassingPlaces::Take({.owner = owner, .at = {}, .size = size}, 2);
		for(const TableSpot &other : passing)
			EXPECT_EQ(other.CoveredArea(place, size), 0) << other.owner->name << " " << size.x;
		EXPECT_FALSE(PassingPlaces::IsOvertaken(owner));
		passing.push_back({owner, place, size});
	}

	// A picture that moves onto a taken place overtakes its owner, even though it came there
	// later.
	face->localPos = passing.back().at;
	App::Run(0.1f);
	EXPECT_TRUE(PassingPlaces::IsOvertaken(passing.back().owner));
	for(const TableSpot &shown : passing)
		DestroyNow(shown.owner);
}

TEST_F(WinPanelPlacesTest, OlderWinsMakeWayForTheOwnShowAndForTheMiddle)
{
	// The alpha is what the wheel has in the end: 0 for the player's own wheel, 1 for that of seat
	// 2, which ClearAway leaves alone.
	struct {
		int seatId;
		float alpha;
		bool isMiddle;
	} cases[] = {{Game::seatId(), 0, false}, {2, 1, false}, {Game::seatId(), 0, true}};

	for(auto [seatId, alpha, isMiddle] : cases) {
		Catch c{.seatId = seatId, .fishResId = FishKind::SHARK, .fishPos = {20, 90}, .gold = 21'600, .weaponId = CannonLevel::X100};
		GameEffect::inst->GoldTurntable(c);
		GameEffect::inst->GoldPieNodelay(c);
		App::Run(1);

		Ref<Node> greater = NewNode("greater", GameEffect::inst->node);
		if(isMiddle)
			ShowEntry::TakeMiddle(greater);
		else
			WinPanelPlaces::ClearAway();
		App::Run(0.5f);
		DestroyNow(greater);

		Ref<GameEffectTurntable> wheel = FindAny<GameEffectTurntable>();
		Ref<CanvasGroup> group = wheel->node->Get<CanvasGroup>();
		// Half a second after the greater win came, the wheel is still opaque. The final alpha is
		// read two seconds later.
		EXPECT_EQ(group ? group->alpha : 1, 1) << "the player still reads it";
		App::Run(2);
		EXPECT_EQ(group ? group->alpha : 1, alpha) << "others' leave the stage free anyway";
		const Ref<LabelBase> amount = FindAny<GameEffectGoldPie>()->gold_text;
		EXPECT_TRUE(amount->text == "0" || amount->color.a == 0);
		// Lets the effects of this case run out, so FindAny doesn't meet them in the next one.
		App::Run(20);
	}
}

TEST_F(WinPanelPlacesTest, OwnWinsStayWhereNeighboursBombsBurst)
{
	constexpr Vec2 WHEEL{190, 190}, BURST{220, 220};
	Ref<Node> wheel = NewNode("wheel", GameEffect::inst->node);
	Ref<Node> bomb = NewNode("bomb", GameEffect::inst->node);

	const Vec2 at = WinPanelPlaces::ReserveOverSeat(wheel, WHEEL, Position::GetOwnRelativeSeat(), WHEEL.y);
	wheel->localPos = at;
	WinPanelPlaces::LetStepAside(wheel, wheel);
	// The burst lies right on the wheel and is larger, so staying put is a choice and not a lack
	// of contact.
	WinPanelPlaces::Reserve(bomb, BURST, {at});
	App::Run(1);
	EXPECT_EQ((wheel->localPos.Flat() - at).Length(), 0);
	EXPECT_FALSE(wheel->Get<CanvasGroup>()) << "it's not hidden either";

	// Size and place are those of the bomb. What differs is the parent, the canvas of the windows
	// instead of the effect layer.
	Ref<Node> window = NewNode("window", UI::canvas());
	WinPanelPlaces::Reserve(window, BURST, {at});
	App::Run(1);
	EXPECT_EQ((TableSpot{nullptr, at, BURST}.CoveredArea(wheel->localPos.Flat(), WHEEL)), 0) << "a window would hide it";
	DestroyNow(window);
	DestroyNow(bomb);
	DestroyNow(wheel);
}

TEST_F(WinPanelPlacesTest, PanelsHiddenByAShowReturnAfterIt)
{
	constexpr Vec2 WHEEL{190, 190}, ALL{1200, 700};
	Ref<Node> show = NewNode("show", GameEffect::inst->node);
	Ref<Node> wheel = NewNode("wheel", GameEffect::inst->node);

	wheel->localPos = WinPanelPlaces::ReserveOverSeat(wheel, WHEEL, Position::LOWER_LEFT, WHEEL.y);
	WinPanelPlaces::LetStepAside(wheel, wheel);
	App::Run(1);
	EXPECT_FALSE(wheel->Get<CanvasGroup>());

	// The show fills 1200 by 700, which leaves the wheel no place to step to, so it has to fade.
	WinPanelPlaces::Reserve(show, ALL, {Vec2{}});
	ShowEntry::TakeStage(show);
	App::Run(1);
	EXPECT_EQ(wheel->Get<CanvasGroup>()->alpha, 0);

	DestroyNow(show);
	App::Run(1);
	EXPECT_EQ(wheel->Get<CanvasGroup>()->alpha, 1);
	DestroyNow(wheel);
}
