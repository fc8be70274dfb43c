#include "BossFixture.h"
#include "client/fish/bosses/GameEffectBossBase.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableSpot.h"
#include "client/fish/places/TableStage.h"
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
		while(!ended[boss])
			Advance(0.5f);
		Advance(12);
	}
}

TEST_F(NeighboursShowsTest, ANeighboursShowGivesWayToTheNextBoss)
{
	constexpr Vec2 BUBBLE{130, 130};
	int first = Come("boss_hound");
	Catch(first, ROBOT);
	Advance(3);
	Ref<Node> show = FindAny<GameEffectBossBase>()->node;

	const int next = Come("boss_jiuweihu", 3.6f);
	// The next boss swims through the place of the show.
	FishNode &fish = *GameView::GetFish(next);
	ASSERT_TRUE(next);

	int covered = 0;
	for(int i = 0; i < 40 && !ended[first]; ++i) {
		Advance(0.25f);
		const Vec2 at = *GameView::GetFishPosUI(next);
		const float reach = Position::View2UI({fish.Radius(), 0}).x;
		const bool isThere = TableSpot{nullptr, at, {reach, reach}}.CoveredArea({show->localPos.x, show->localPos.y}, BUBBLE) > 0;
		covered = isThere && show->GetOrAdd<CanvasGroup>()->alpha > 0.5f ? covered + 1 : 0;
		EXPECT_LT(covered, 4) << "it stays on the neighbour's face";
	}

	Advance(70);
}

// The show stays above the neighbour's cannon, and is hidden during the entrance scene of another boss.
TEST_F(NeighboursShowsTest, ANeighboursShowIsABubbleWithASum)
{
	// The cannon upgrade comes out beside it.
	constexpr float MAX_DISTANCE = 130;
	int boss = Come("boss_crocodile");
	Catch(boss, ROBOT);
	Advance(8);
	Ref<Node> bubble = FindByName("show_bubble");
	Ref<Node> sum = FindByName("panel_1507");
	Ref<Node> scene = NewNode("scene", UI::canvas());
	ASSERT_TRUE(bubble && sum);

	const float cannon = Position::GetSeatPositionUI(Position::GetRelativeSeat(ROBOT)).x;
	for(Ref<Node> part : {bubble, sum})
		EXPECT_LT(abs(UI::canvas()->ToLocal(part->WorldPos()).x - cannon), MAX_DISTANCE) << part->name;

	TableStage::BeginScene(scene);
	Advance(1.5f);
	EXPECT_EQ(FindAny<GameEffectBossBase>()->node->Get<CanvasGroup>()->alpha, 0);
	DestroyNow(scene);
	Advance(1.5f);
	EXPECT_EQ(FindAny<GameEffectBossBase>()->node->Get<CanvasGroup>()->alpha, 1);
	Advance(70);
	ExpectNothingLeft();
}

TEST_F(NeighboursShowsTest, ANeighboursShowHidesDuringTheOwnOne)
{
	const int own = Come("boss_hound");
	const int others = Come("boss_crocodile");
	Catch(own);
	Advance(8);
	Catch(others, ROBOT);
	Advance(4);

	Ref<Node> sum = FindByName("panel_1507");
	ASSERT_TRUE(sum);
	const Ref<CanvasGroup> show = sum->FindAbove<TableShow>()->node->Get<CanvasGroup>();
	EXPECT_EQ(show->alpha, 0);

	while(!TableStage::IsFree())
		Advance(0.5f);
	Advance(1);
	ASSERT_TRUE(sum);
	EXPECT_EQ(show->alpha, 1);

	Advance(70);
	ExpectNothingLeft();
}

TEST_F(NeighboursShowsTest, ANeighboursNextShowHidesTheLastOne)
{
	const int first = Come("boss_hound");
	const int next = Come("boss_crocodile");
	for(int boss : {first, next}) {
		Catch(boss, ROBOT);
		Advance(3);
	}
	for(Ref<GameEffectBossBase> show : GameEffect::inst->node->FindAll<GameEffectBossBase>()) {
		Ref<CanvasGroup> whole = show->node->Get<CanvasGroup>();
		EXPECT_EQ(whole && whole->alpha == 0, show->fishId() == first);
	}
	Advance(70);
	ExpectNothingLeft();
}
