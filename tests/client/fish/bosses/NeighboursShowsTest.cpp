/*
 * Catches bosses for a neighbour's seat as well as the player's own, and compares what the screen
 * shows for the two. The fixture's Come brings a boss and returns its id, Catch pays it out to a
 * seat, and Advance lets the table run, so the checks depend on how many seconds have passed
 * before them.
 */
#include "BossFixture.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/bosses/NeighboursBoss.h"
#include "client/fish/effects/LayerPart.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/windows/UI.h"

using namespace std;
using namespace Rivu;

using NeighboursShowsTest = BossFixture;

TEST_F(NeighboursShowsTest, ANeighboursShowIsSmallAndHoldsUpNoNotices)
{
	for(int seatId : {ROBOT, 1}) {
		int boss = Come("boss_hound");
		Catch(boss, seatId);
		EXPECT_EQ(FindAny<GameEffectBossBase>()->node->localScale.x < 0.5f, seatId == ROBOT);
		EXPECT_EQ(NoticeQueue::IsShowRunning(), seatId == 1);
		// The show must have ended and its remains must be gone before the next boss comes, since
		// FindAny would otherwise find the old show.
		while(!ended[boss])
			Advance(0.5f);
		Advance(12);
	}
}

TEST_F(NeighboursShowsTest, ANeighboursWinIsToldAtHisCannonAtOnce)
{
	// The cannon upgrade comes out beside it.
	constexpr float MAX_DISTANCE = 130;
	const int boss = Come("boss_crocodile");
	const int64_t win = Catch(boss, ROBOT);
	Advance(2);
	Ref<NeighboursBoss> plate = FindAny<NeighboursBoss>();
	ASSERT_TRUE(plate);
	EXPECT_EQ(plate->sum->Amount(), win);
	EXPECT_EQ(plate->winner->text, Game::players.Get(ROBOT)->name);
	const float cannon = Position::GetSeatPositionUI(Position::GetRelativeSeat(ROBOT)).x;
	EXPECT_LT(abs(UI::canvas()->ToLocal(plate->node->WorldPos()).x - cannon), MAX_DISTANCE);

	// An own scene on the stage makes the plate transparent, though it still exists.
	Ref<Node> scene = NewNode("scene", UI::canvas());
	TableStage::BeginScene(scene);
	Advance(1.5f);
	EXPECT_EQ(plate->node->Get<LayerPart>()->Alpha(), 0);
	DestroyNow(scene);
	Advance(70);
	ExpectNothingLeft();
}

TEST_F(NeighboursShowsTest, ANeighboursWinHidesDuringTheOwnShow)
{
	const int own = Come("boss_hound");
	const int others = Come("boss_crocodile");
	Catch(own);
	Advance(8);
	Catch(others, ROBOT);
	Advance(2);
	ASSERT_TRUE(FindAny<NeighboursBoss>());
	EXPECT_EQ(FindAny<NeighboursBoss>()->node->Get<LayerPart>()->Alpha(), 0);
	Advance(70);
	ExpectNothingLeft();
}
