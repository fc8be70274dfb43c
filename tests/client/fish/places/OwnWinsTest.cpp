/*
 * Checks that a place reserved for the player's own sum drives away what stands there on the
 * effect layer. WinPanelPlaces reserves places for panels and PassingPlaces for short-lived
 * amounts, and both take the owning node, so a place can be asked about or changed later. Stepping
 * aside and fading take time, which is why frames run before those results are read.
 */
#include "client/fish/places/OwnWins.h"

#include "client/fish/effects/GameEffect.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "engine/scene/App.h"
#include "engine/ui/Canvas.h"
#include "tests/stage/TableFixture.h"

using namespace std;
using namespace Rivu;

using OwnWinsTest = TableFixture;

// The player's own sum comes to where neighbours have told their wins.
TEST_F(OwnWinsTest, WinsOfNeighboursMakeWayForAnOwnSum)
{
	constexpr Vec2 SUM{220, 58}, PLATE{190, 60}, AMOUNT{100, 30}, EVERYWHERE{1200, 700};
	constexpr float HEIGHT = 190;
	Ref<Node> layer = GameEffect::inst->node;
	Ref<Node> sum = NewNode("sum", layer), plate = NewNode("plate", layer), amount = NewNode("amount", layer);

	const Vec2 home = WinPanelPlaces::ReserveOverSeat(plate, PLATE, Position::UPPER_LEFT, HEIGHT);
	plate->localPos = home;
	WinPanelPlaces::LetStepAside(plate, plate);
	const Vec2 beside = PassingPlaces::Take({.owner = amount, .at = {}, .size = AMOUNT}, 10, false);
	EXPECT_EQ(OwnWins::CoveredArea(home, PLATE), 0);
	EXPECT_FALSE(PassingPlaces::IsOvertaken(amount));

	WinPanelPlaces::ReserveForOwn(sum, beside, SUM);
	EXPECT_TRUE(PassingPlaces::IsOvertaken(amount));
	// Reserving again for the same owner gives up its earlier place, so the amount is no longer
	// overtaken.
	WinPanelPlaces::ReserveForOwn(sum, home, SUM);
	EXPECT_FALSE(PassingPlaces::IsOvertaken(amount)) << "the sum has moved on";
	App::Run(1.5f);
	EXPECT_EQ(OwnWins::CoveredArea(plate->localPos.Flat(), PLATE), 0) << "the plate has stepped aside";
	EXPECT_EQ(plate->GetOrAdd<CanvasGroup>()->alpha, 1);

	// The sum now takes 1200 by 700, so the plate finds nowhere to step and fades out instead.
	WinPanelPlaces::ReserveForOwn(sum, {}, EVERYWHERE);
	App::Run(1);
	EXPECT_EQ(plate->Get<CanvasGroup>()->alpha, 0) << "there is no room left";
	for(const Ref<Node> &shown : {sum, plate, amount})
		DestroyNow(shown);
}

TEST_F(OwnWinsTest, AnOwnSumIsDrawnAboveWhatComesLater)
{
	Ref<Node> sum = GameEffect::inst->AddEffect("sum");
	GameEffect::KeepOnTop(sum);
	Ref<Node> later = GameEffect::inst->AddEffect("later");
	// The later node asks for the front after the sum did, and must still end up with the lower
	// index.
	GameEffect::KeepInFront(later);
	App::Run(0.1f);
	EXPECT_GT(sum->SiblingIndex(), later->SiblingIndex());
	DestroyNow(sum);
	DestroyNow(later);
}
