#include "TableShow.h"

#include "Game.h"
#include "GameEffect.h"
#include "GameEffectFakeCoin.h"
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

bool TableShow::IsOwn() const
{
	const PlayerInfo *player = Game::players.Get(seatId);
	return player && player->isLocal;
}

namespace {
	// Small shows at their seat: distance from the edge to the sum, the bubble, and the middle of both, and their width.
	constexpr float SAYS = 168, BUBBLE = 247, MIDDLE = 224, WIDE = 174;
	// Scale of a small show at its seat.
	constexpr float ASIDE = 0.3f;
}

Vec2 TableShow::PanelPoint() const
{
	if(IsInBubble())
		return Position::Inward(relativeSeat) * ((SAYS - BUBBLE) / ASIDE);
	return WinPanelPlaces::Reserve(node, PANEL + PANEL_MARGIN, {Position::GetBossScorePanelPositionUI(seatId)});
}

float TableShow::ScaleForSeat() const { return IsInBubble() ? OthersWins::SMALL : OthersWins::ScaleFor(seatId); }

void TableShow::ReserveStage()
{
	if(!OthersWins::IsOthers(seatId) && WinPanelPlaces::IsStageFree()) {
		PanelPoint();
		WinPanelPlaces::ReserveStage(node);
		// The stage's shade lies behind other effects, which stay readable.
		node->ToFirst();
		stageLight = Darken("boss_stage");
		ClearAway();
		return;
	}
	// A new show replaces the last one of the same seat.
	if(OthersWins::IsOthers(seatId))
		for(Ref<TableShow> last : node->Parent()->FindAll<TableShow>())
			if(last->seatId == seatId && last->IsInBubble())
				last->FadeAway();
	// At this scale, shows at two opposite seats both have room.
	node->localScale = {ASIDE, ASIDE, 1};
	node->localPos = WinPanelPlaces::ReserveOverSeat(node, {WIDE, WIDE}, relativeSeat, MIDDLE) +
		Position::Inward(relativeSeat) * (BUBBLE - MIDDLE);
	WinPanelPlaces::StepsAside(node, node);
}

void TableShow::ClearAway() { WinPanelPlaces::ClearAwayFor(node); }

// The hidden show still reports its hits to the server.
void TableShow::FadeAway()
{
	WinPanelPlaces::Release(node);
	node->GetOrAdd<CanvasGroup>();
	RunAction(node, GAction::CanvasGroupAlphaFadeTo(0.3f, 0));
}

void TableShow::FitToStage(Ref<Node> scene)
{
	if(!IsInBubble() && !stageLight)
		return;
	if(!room) {
		constexpr float COLUMNS = 200, HIGH = 1000, PANEL_COVERS = 22;
		room = Load(IsInBubble() ? "show_bubble" : "show_stage");
		if(IsInBubble()) {
			room->ToFirst();
			WinPanelPlaces::StepsAside(node, node, room,
				Position::Inward(relativeSeat) * (BUBBLE - MIDDLE + (SAYS - BUBBLE) * WinPanelPlaces::ON_PURSE));
			room->Find("scene/actors")->localPos.y += Position::Inward(relativeSeat).y * PANEL_COVERS;
		}
		else
			room->Find("scene")->size = {Position::SizeUI().x - COLUMNS, HIGH};
	}
	// In a small bubble, full lights would hide the boss.
	constexpr float SHINES = 0.4f;
	if(IsInBubble())
		for(Ref<Image> light : scene->FindAll<Image>(true))
			if(light->adds)
				light->color.a *= SHINES;
	scene->SetParent(room->Find("scene/actors"), false);
}

void TableShow::ReleaseStage()
{
	WinPanelPlaces::ReleaseStage(node);
	for(Ref<Node> *part : {&cheering, &stageLight, &room})
		if(*part)
			Fade(exchange(*part, nullptr), 0.3f, 0.5f);
}

void TableShow::EndCount(Ref<Node> counted)
{
	ReleaseStage();
	// A small show gives up its place with its picture.
	if(IsInBubble())
		WinPanelPlaces::Release(node);
	if(counted)
		Fade(counted, IsInBubble() ? 0.3f : 0, IsInBubble() ? 0.5f : 0.3f);
}

void TableShow::BigWin(Ref<Node> counted, bool isWhole)
{
	EndCount(counted);
	if(seatId != Game::seatId || !GameEffect::inst)
		return;
	GameEffect::inst->BigWin(gain, exchange(evtId, 0), isWhole);
}

Ref<Node> TableShow::Cheer(const Text &picture, int kind)
{
	if(cheering)
		return cheering;
	cheering = Load("boss_cheer");
	if(!cheering)
		return nullptr;
	SetBossPicture(cheering->Find("him"), picture, kind);
	for(Ref<Node> side : {cheering->Find("crowd/left"), cheering->Find("crowd/right")})
		if(Ref<Node> own = side ? side->Find("with_" + to_string(kind)) : nullptr) {
			side->Find("friends")->SetActive(false);
			own->SetActive(true);
		}
	FitToStage(cheering);
	if(!IsInBubble())
		Run(&TableShow::ThrowCoins);
	return cheering;
}

void TableShow::SetBossPicture(Ref<Node> him, const Text &picture, int kind)
{
	Ref<Node> body = him->Find("picture");
	body->Get<Image>()->sprite = picture;
	if(Ref<Node> own = body->Find("with_" + to_string(kind)))
		own->SetActive(true);
}

Routine TableShow::ThrowCoins()
{
	for(; cheering; co_await Seconds(0.3f))
		GameEffectFakeCoin::PlayRandomPosSingle(seatId, BOSS_PLACE, 110, true, false);
}

Ref<Node> TableShow::Darken(const Text &name)
{
	Ref<Node> mask = Load(name);
	if(mask)
		mask->ToFirst();
	return mask;
}

void TableShow::Fade(Ref<Node> part, float wait, float seconds)
{
	part->GetOrAdd<CanvasGroup>();
	RunAction(part, Sequence({DelayTime(wait), GAction::CanvasGroupAlphaFadeTo(seconds, 0), GAction::RemoveSelf()}));
}

Obj<GAction> TableShow::ToStage(float seconds, Vec2 at, float larger) const
{
	float size = node->localScale.x * larger;
	return Spawn({MoveTo(seconds, at)->Ease(EaseType::CubicOut), GAction::ScaleBy(seconds, size, size, 1)});
}

void TableShow::PlaySound(const Text &name) const
{
	OthersWins::IsOthers(seatId) ? Audio::PlaySoftly(name) : void(Audio::PlayEffect(name));
}

namespace {
	constexpr float FELT = 0.15f;
}

void TableShow::Shake(float seconds, float strength) const
{
	TableShake::Customize(seconds, strength * (OthersWins::IsOthers(seatId) ? FELT : 1));
}

void TableShow::ShakeStrongly() const { OthersWins::IsOthers(seatId) ? Shake(1.3f, 0.2f) : TableShake::Strong(); }

void TableShow::SwingTable(initializer_list<TableShake::Size> sizes) const
{
	TableShake::Swing(sizes, OthersWins::IsOthers(seatId) ? FELT : 1);
}

Vec2 TableShow::FromScreen(Vec2 screen) const
{
	Vec2 from{node->localPos.x, node->localPos.y};
	return (screen - from) * (1 / node->localScale.x);
}

void TableShow::StylePanel(Ref<Node> panel) const
{
	float size = ScaleForSeat() / (IsInBubble() ? ASIDE : node->localScale.x);
	panel->localScale = {size, size, 1};
	OthersWins::MakeSilver(panel, seatId);
	if(IsInBubble())
		NarrowPanel(panel);
}

// Only the sum: the bubble shows the boss, and the cannon the owner.
void TableShow::NarrowPanel(Ref<Node> panel) const
{
	constexpr float RIM = 50;
	const float wide = WIDE / ScaleForSeat();
	for(int i = 0; i < panel->ChildCount(); ++i) {
		Ref<Node> part = panel->Child(i);
		part->localPos.x = 0;
		if(part->name == "plaque")
			part->size.x = wide;
		else if(part->FindFirst<LabelBase>(true))
			part->size.x = wide - RIM;
		else
			part->GetOrAdd<CanvasGroup>()->alpha = 0;
	}
}

void TableShow::OnDisable()
{
	if(GameView::inst && caughtFish && GameView::inst->GetFish(caughtFish->fishId) == caughtFish)
		GameView::inst->FishDie(caughtFish->fishId, DieReason::EXIT);
}

Ref<Node> TableShow::Load(const Text &name, Vec2 at, float life)
{
	Ref<Node> made = Asset::LoadPrefab(node, "effect", name);
	if(made) {
		made->localPos = at;
		// Only the player's own show on the stage darkens the table.
		if(IsInBubble() || OthersWins::IsOthers(seatId)) {
			for(Ref<TableDimmer> dimmer : made->FindAll<TableDimmer>(true))
				dimmer->node->SetActive(false);
			for(Ref<TableScenery> wide : made->FindAll<TableScenery>(true))
				wide->SetEnabled(false);
		}
		if(life)
			Destroy(made, life);
	}
	return made;
}

Ref<FishNode> TableShow::TakeFish(int id)
{
	fishId = id;
	caughtFish = GameView::inst ? GameView::inst->GetFish(id) : nullptr;
	if(caughtFish)
		caughtFish->TakeOver(node);
	return caughtFish;
}

NetSender::Fishes TableShow::FishesAround(Vec2 pt, float radius, float interval) const
{
	return GameView::inst ? NetSender::Fishes(GameView::inst->GetFishesInRangeEvenly(Position::UI2View(pt), radius, interval))
						  : NetSender::Fishes();
}

void TableShow::HoldRewards(const vector<int> &evtIds)
{
	Rewards won;
	for(int id : evtIds)
		if(auto [itemId, count] = HandlerPlayerProperty::GetHeld(id); count) {
			if(itemId == Money::COINS)
				evtId = id;
			HandlerPlayerProperty::HoldFor(node, id);
			// For the window that appears when the player leaves before the end.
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

void BackInShows::OnFrame()
{
	constexpr float FADES = 0.4f, FAINT = 0.3f;
	bool isNow = announcement || WinPanelPlaces::IsBossAtSide() ||
		(TableShow::ownBoss && !TableShow::ownBoss->Get<TableShow>()->IsInBubble());
	if(std::exchange(isBack, isNow) != isNow)
		RunAction(node, GAction::CanvasGroupAlphaFadeTo(FADES, isNow ? FAINT : 1));
}

REFLECT(TableShow, Component) {}
REFLECT(BackInShows, Component) {}
}
