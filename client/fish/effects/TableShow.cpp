#include "TableShow.h"

#include "Game.h"
#include "GameReward.h"
#include "GameView.h"
#include "HandlerPlayerProperty.h"
#include "ItemId.h"
#include "OthersWins.h"
#include "Position.h"
#include "TableDimmer.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
void TableShow::SetSeat(int seat)
{
	seatId = seat;
	relativeSeat = Position::GetRelativeSeat(seat);
}

bool TableShow::IsOurs() const
{
	const PlayerInfo *player = Game::players.Get(seatId);
	return player && player->isOurs;
}

Vec2 TableShow::PanelPoint() const
{
	if(OthersWins::IsOthers(seatId))
		return Within(WinPanelPlaces::OverSeat(node, PanelSize(), relativeSeat, 180));
	// Between the buttons at the left and the way to a stronger cannon.
	Vec2 below = Position::GetBossScorePanelPositionUI(seatId);
	return WinPanelPlaces::Take(node, PANEL, {below, below + Vec2{90, 0}, below - Vec2{150, 0}, below + Vec2{0, 295}, below + Vec2{-190, 160}, below + Vec2{85, 160}});
}

Vec2 TableShow::PanelSize() const { return PANEL * OthersWins::Size(seatId); }

void TableShow::StepAside()
{
	constexpr float SMALL = 0.35f, INWARD = 130, OUTWARD = 70;
	if(!OthersWins::IsOthers(seatId))
		return;
	Vec2 seat = Position::GetSeatPositionUI(relativeSeat);
	node->localScale = {SMALL, SMALL, 1};
	node->localPos = seat + Position::Inward(relativeSeat) * INWARD + Vec2{copysign(OUTWARD, seat.x), 0};
}

void TableShow::KeepWithin(Ref<Node> scene)
{
	if(!IsAside())
		return;
	if(!bounds) {
		bounds = NewNode("bounds", node);
		bounds->anchorMin = {0, 0};
		bounds->anchorMax = {1, 1};
		bounds->SetOffsets({0, 0}, {0, 0});
		bounds->Add<RectMask>();
		bounds->ToFirst();
	}
	scene->SetParent(bounds, false);
}

Obj<GAction> TableShow::ToStage(float seconds) const
{
	float size = node->localScale.x;
	return Spawn({MoveTo(seconds, Vec3{})->Ease(EaseType::CubicOut), GAction::ScaleBy(seconds, size, size, 1)});
}

void TableShow::PlaySound(const Text &name) const { OthersWins::IsOthers(seatId) ? Audio::PlaySoftly(name) : void(Audio::PlayEffect(name)); }

namespace { constexpr float FELT = 0.15f; }

void TableShow::Shake(float seconds, float strength) const { TableShake::Customize(seconds, strength * (OthersWins::IsOthers(seatId) ? FELT : 1)); }

void TableShow::ShakeStrongly() const { OthersWins::IsOthers(seatId) ? Shake(1.3f, 0.2f) : TableShake::Strong(); }

void TableShow::Swing(initializer_list<TableShake::Size> sizes) const { TableShake::Swing(sizes, OthersWins::IsOthers(seatId) ? FELT : 1); }

Vec2 TableShow::Within(Vec2 screen) const
{
	Vec2 from{node->localPos.x, node->localPos.y};
	return (screen - from) * (1 / node->localScale.x);
}

void TableShow::SignPanel(Ref<Node> panel) const
{
	constexpr float BESIDE = 72;
	float size = OthersWins::Size(seatId) / node->localScale.x;
	panel->localScale = {size, size, 1};
	OthersWins::MakeSilver(panel, seatId);
	// What it counts rises above it.
	OthersWins::TellWhose(panel, seatId, relativeSeat > 2 ? -BESIDE : BESIDE);
}

void TableShow::OnDisable()
{
	if(GameView::inst && taken && GameView::inst->GetFish(taken->fishId) == taken)
		GameView::inst->FishDie(taken->fishId, DieReason::EXIT);
}

Ref<Node> TableShow::Load(const Text &name, Vec2 at, float life)
{
	Ref<Node> made = Asset::LoadPrefab(node, "effect", name);
	if(made) {
		made->localPos = at;
		// Who has not caught it plays on by daylight.
		if(OthersWins::IsOthers(seatId))
			for(Ref<TableDimmer> dimmer : made->All<TableDimmer>(true))
				dimmer->node->SetActive(false);
		if(life)
			Destroy(made, life);
	}
	return made;
}

Ref<FishNode> TableShow::TakeFish(int id)
{
	fishId = id;
	taken = GameView::inst ? GameView::inst->GetFish(id) : nullptr;
	if(taken)
		taken->TakeOver(node);
	return taken;
}

NetSender::Fishes TableShow::FishesAround(Vec2 pt, float radius, float interval) const
{
	return GameView::inst ? NetSender::Fishes(GameView::inst->GetFishesInRangeEvenly(Position::UI2View(pt), radius, interval)) : NetSender::Fishes();
}

void TableShow::HoldAll(const vector<int> &evtIds)
{
	Rewards won;
	for(int id : evtIds)
		if(auto [itemId, count] = HandlerPlayerProperty::HeldAs(id); count) {
			if(itemId == Money::COINS)
				evtId = id;
			HandlerPlayerProperty::HoldFor(node, id);
			// A window tells of it when he has left.
			MsgGiftItem left(itemId, count, id);
			left._cause = "string_left_at_table";
			won.Add(left);
		}
	if(won.Size())
		GameReward::ShowAfter(node, won);
}

void TableShow::ReleaseGain()
{
	if(evtId)
		EventCenter::Trigger("event_add_property", {exchange(evtId, 0)});
}

REFLECT(TableShow, Component) {}
}
