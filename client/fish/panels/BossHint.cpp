#include "BossHint.h"

#include "TableHints.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/OwnWins.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float READING_SECONDS = 2;

	// The boss's place while it swims.
	const TableSpot *FindBoss(int fishId)
	{
		Ref<FishNode> fish = GameView::GetFish(fishId);
		auto boss = ranges::find_if(FocusAreas::Bosses(),
			[&](const TableSpot &spot) { return fish && !fish->isWaiting() && spot.owner == fish->node; });
		return boss == FocusAreas::Bosses().end() ? nullptr : &*boss;
	}

	// Whether the whole boss has swum in, between the columns of buttons.
	bool IsInView(int fishId)
	{
		const TableSpot *boss = FindBoss(fishId);
		return boss && abs(boss->at.x) + boss->size.x / 2 < Position::SizeUI().x / 2 - TableEdge::COLUMN_WIDTH;
	}

	// How far from the table's middle a hint may stand, beside the columns of buttons, the cannons and the banner between them.
	Vec2 Reach(Vec2 size)
	{
		constexpr float EDGE_MARGIN = 4;
		constexpr Vec2 EDGES{TableEdge::BOTH_COLUMNS_WIDTH + EDGE_MARGIN, 108};
		return Position::SizeUI() * 0.5f - EDGES - size * 0.5f;
	}
}

void BossHint::OnLateFrame()
{
	constexpr float FADE_SECONDS = 0.15f, LIFT_SPEED = 500;
	const TableSpot *boss = FindBoss(fishId);
	if(!boss)
		return;

	const Vec2 size = node->WholeSize();
	ChooseSide(*boss, size);
	ChooseLift(*boss, size);
	const float way = LIFT_SPEED * Time::StepTime();
	lift += clamp(wantedLift - lift, -way, way);

	const Vec2 at = PlaceBeside(*boss, size, lift);
	node->localPos = at - Position::GetNodePositionUI(*node->Parent());
	// The arrow points at the boss, and never over him into the water.
	constexpr float MIDDLE_RATIO = 0.3f;
	const bool isAtBody = abs(at.y - boss->at.y) < boss->size.y * MIDDLE_RATIO;
	node->Find("left")->SetActive(isAtBody && side == Side::RIGHT);
	node->Find("right")->SetActive(isAtBody && side == Side::LEFT);

	const float step = Time::StepTime() / FADE_SECONDS;
	const bool isHidden = FocusAreas::IsBurstAt(at, size) || OwnWins::AreAt(at, size);
	readSeconds += isHidden ? 0 : Time::StepTime();
	if(isHidden && readSeconds > READING_SECONDS && alpha == 0)
		return Destroy(node);
	alpha = clamp(alpha + (isHidden ? -step : step), 0.f, 1.f);
	node->Get<CanvasGroup>()->alpha = alpha;
}

void BossHint::ChooseSide(const TableSpot &boss, Vec2 size)
{
	if(!side || abs(XBeside(boss, size)) > Reach(size).x)
		side = boss.at.x > 0 ? Side::LEFT : Side::RIGHT;
}

void BossHint::ChooseLift(const TableSpot &boss, Vec2 size)
{
	constexpr float LIFTS[] = {0, 65, -65, 130, -130};
	// A great fish may swim a little below the hint, but no panel.
	constexpr float MAX_FISH_RATIO = 0.3f, WEIGHT_OF_PANELS = 20;
	auto covered = [&](float height) {
		const Vec2 at = PlaceBeside(boss, size, height);
		const float panels = WinPanelPlaces::CoveredArea(at, size) + PassingPanels::CoveredArea(at, size);
		return panels * WEIGHT_OF_PANELS + FocusAreas::CoveredGreatFishArea(at, size);
	};
	// It moves only for a place that is much better.
	const float best = ranges::min(LIFTS, {}, covered);
	if(covered(wantedLift) <= size.x * size.y * MAX_FISH_RATIO || covered(best) >= covered(wantedLift) * 0.5f)
		return;
	wantedLift = best;
	// Who has read it needs no hint that jumps.
	if(readSeconds > READING_SECONDS)
		Destroy(node);
}

Vec2 BossHint::PlaceBeside(const TableSpot &boss, Vec2 size, float height) const
{
	const Vec2 reach = Reach(size);
	return {clamp(XBeside(boss, size), -reach.x, reach.x), clamp(boss.at.y + height, -reach.y, reach.y)};
}

float BossHint::XBeside(const TableSpot &boss, Vec2 size) const
{
	constexpr float GAP = 18;
	const float distance = (boss.size.x + size.x) * 0.5f + GAP;
	return boss.at.x + (side == Side::RIGHT ? distance : -distance);
}

void BossHintTrigger::OnFishInScreen(const FishEntered &entered)
{
	// The Sea Beast gets no hint: it is worn down, and falls to no single shot.
	if(entered.fishResId == FishKind::SEA_BEAST || !Config::IsBoss(entered.fishResId))
		return;
	lastBossId = entered.fishId;
	CallOnceIn(&BossHintTrigger::ShowHintWhenInView, SECONDS_BETWEEN_CHECKS);
}

void BossHintTrigger::ShowHintWhenInView()
{
	if(!FindBoss(lastBossId))
		return;
	if(!IsInView(lastBossId))
		return CallOnceIn(&BossHintTrigger::ShowHintWhenInView, SECONDS_BETWEEN_CHECKS);
	TableHints::ShowOnce(
		"tips_boss", [id = lastBossId] { return IsInView(id); }, [id = lastBossId](Ref<Node> box) { box->Add<BossHint>()->Follow(id); });
}

REFLECT(BossHint, Component) {}
REFLECT(BossHintTrigger, Component) { HEARS(FishEntered, OnFishInScreen); }
}
