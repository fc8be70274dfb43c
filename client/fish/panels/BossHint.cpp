#include "BossHint.h"

#include "TableHints.h"
#include "client/View.h"
#include "client/core/FishKind.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
namespace {
	// The boss's place while it swims.
	const TableSpot *FindBoss(int fishId)
	{
		Ref<FishNode> fish = GameView::GetFish(fishId);
		auto boss = ranges::find_if(FocusAreas::Bosses(), [&](const TableSpot &spot) { return fish && spot.owner == fish->node; });
		return boss == FocusAreas::Bosses().end() ? nullptr : &*boss;
	}

	// Whether the whole boss has swum in, between the columns of buttons.
	bool IsInView(int fishId)
	{
		const TableSpot *boss = FindBoss(fishId);
		return boss && abs(boss->at.x) + boss->size.x / 2 < Position::SizeUI().x / 2 - TableEdge::COLUMN_WIDTH;
	}
}

void BossHint::OnLateFrame()
{
	constexpr float FADE_SECONDS = 0.15f;
	const TableSpot *boss = FindBoss(fishId);
	if(!boss)
		return;

	const Vec2 size = node->WholeSize();
	const Vec2 at = MoveBeside(*boss, size);
	node->localPos = at - Position::GetNodePositionUI(*node->Parent());
	node->Find("left")->SetActive(*side > 0);
	node->Find("right")->SetActive(*side < 0);

	const float step = Time::StepTime() / FADE_SECONDS;
	alpha = clamp(alpha + (FocusAreas::IsBurstAt(at, size) ? -step : step), 0.f, 1.f);
	node->Get<CanvasGroup>()->alpha = alpha;
}

Vec2 BossHint::MoveBeside(const TableSpot &boss, Vec2 size)
{
	constexpr float GAP = 18, EDGE_MARGIN = 4;
	constexpr float LIFTS[] = {0, 65, -65}, LIFT_SPEED = 500;
	// The columns of buttons, and the cannons with the banner between them.
	constexpr Vec2 EDGES{TableEdge::BOTH_COLUMNS_WIDTH + EDGE_MARGIN, 108};
	const Vec2 reach = Position::SizeUI() * 0.5f - EDGES - size * 0.5f;
	const float distance = (boss.size.x + size.x) * 0.5f + GAP;
	if(!side || abs(boss.at.x + *side * distance) > reach.x)
		side = boss.at.x > 0 ? -1.f : 1.f;
	auto placeAt = [&](float height) {
		return Vec2{clamp(boss.at.x + *side * distance, -reach.x, reach.x), clamp(boss.at.y + height, -reach.y, reach.y)};
	};
	// Up or down a little, where a neighbour's win stands.
	auto covered = [&](float height) { return WinPanelPlaces::CoveredArea(placeAt(height), size); };
	if(covered(wantedLift) > 0)
		wantedLift = ranges::min(LIFTS, {}, covered);
	const float way = LIFT_SPEED * Time::StepTime();
	lift += clamp(wantedLift - lift, -way, way);
	return placeAt(lift);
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
