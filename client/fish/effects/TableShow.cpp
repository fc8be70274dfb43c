#include "TableShow.h"

#include "BigWins.h"
#include "GameEffect.h"
#include "GameEffectFakeCoin.h"
#include "LayerPart.h"
#include "TableDimmer.h"
#include "WinPresentation.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/SeaDusk.h"
#include "client/fish/table/TableEdge.h"
#include "client/fish/table/TableEvents.h"
#include "client/rewards/GameReward.h"
#include "client/rewards/PayingBoss.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/wallet/Wallet.h"

using namespace std;

namespace Rivu {
// The parts of a show that lie in the water.
class ShowWater : public Component {
public:
	void OnFrame() override
	{
		constexpr float FADE_SECONDS = 0.2f;
		const float step = Time::StepTime() / FADE_SECONDS;
		Ref<CanvasGroup> group = node->GetOrAdd<CanvasGroup>();
		group->alpha = clamp(group->alpha + (show->IsWaterHidden() ? -step : step), 0.f, 1.f);
	}

	Ref<TableShow> show;
};

namespace {
	// Small shows stand at their seat, in a bubble with the sum below it. The heights are those over the edge of the table.
	constexpr float BUBBLE_HEIGHT = 247;
	constexpr float SUM_HEIGHT = 174;
	// The middle of the bubble and the sum below it, as one picture.
	constexpr float MIDDLE_HEIGHT = 224;
	constexpr float BUBBLE_WIDTH = 174;
	constexpr float BUBBLE_SCALE = 0.3f;
	// The sum is a little wider than the bubble, so that a million can be read: what is won in the middle is larger.
	constexpr float SUM_SCALE = 0.42f, SUM_WIDTH = 148;
	// How much other players' shows shake the table.
	constexpr float OTHERS_SHAKE = 0.15f;
}

void TableShow::OnDisable()
{
	if(caughtFish && GameView::GetFish(caughtFish->fishId()) == caughtFish)
		GameView::FishDie(caughtFish->fishId(), DieReason::EXIT);
}

bool TableShow::IsCounting(int seatId)
{
	if(!GameEffect::inst)
		return false;
	return GameEffect::inst->node->FindAll<TableShow>().HasAny([=](Ref<TableShow> show) {
		return show->seatId == seatId && show->SumsUpCatches();
	});
}

void TableShow::SetSeat(int newSeatId)
{
	seatId = newSeatId;
	LayerPart::Mark(node, Game::IsOthersSeat(seatId) ? LayerPart::OF_TABLE : LayerPart::OF_SHOW);
}

void TableShow::SetFish(int newFishId, int newFishResId)
{
	fishId = newFishId;
	fishResId = newFishResId;
}

bool TableShow::IsOwn() const { return Game::IsOwnSeat(seatId); }

bool TableShow::ReportsHits() const
{
	const PlayerInfo *player = Game::players.Get(seatId);
	return player && player->IsLocal();
}

Text TableShow::LandName() const { return PayingBoss::LandOf(fishResId()); }

Ref<Node> TableShow::Load(const Text &name, Vec2 at, optional<float> seconds)
{
	Ref<Node> part = Asset::LoadPrefab(node, "effect", name);
	if(!part)
		return nullptr;

	part->localPos = at;
	// Only the player's own show on the stage darkens the table.
	if(IsInBubble() || Game::IsOthersSeat(seatId)) {
		for(Ref<TableDimmer> dimmer : part->FindAll<TableDimmer>(WITH_HIDDEN))
			dimmer->node->SetActive(false);
		for(Ref<TableScenery> scenery : part->FindAll<TableScenery>(WITH_HIDDEN))
			scenery->SetEnabled(false);
	}
	if(seconds)
		Destroy(part, *seconds);
	return part;
}

Ref<Node> TableShow::LoadPanel(const Text &name, Vec2 at, optional<float> seconds)
{
	Ref<Node> panel = Load(name, at, seconds);
	if(!panel)
		return nullptr;

	const float scale = IsInBubble() ? SUM_SCALE / BUBBLE_SCALE : ScaleForSeat() / node->localScale.x;
	panel->localScale = {scale, scale, 1};
	WinPresentation::MakeOthersSilver(panel, seatId);
	if(IsInBubble())
		NarrowPanel(panel);
	return panel;
}

Vec2 TableShow::ReservePanelPlace()
{
	if(IsInBubble())
		return Position::Inward(RelativeSeat()) * ((SUM_HEIGHT - BUBBLE_HEIGHT) / BUBBLE_SCALE);
	return ReservePanelOnStage();
}

float TableShow::ScaleForSeat() const { return IsInBubble() ? WinPresentation::OTHERS_SCALE : WinPresentation::ScaleFor(seatId); }

bool TableShow::IsItsTurn() const
{
	const bool isTableFree = TableStage::IsFree() && !TableStage::IsSceneShown() && TableStage::IsLastShowOver();
	return !IsOwn() || (isTableFree && !BigWins::IsAnyShown() && !GameEffect::IsWheelDue());
}

Routine TableShow::AwaitTurn(int caughtFishId, float maxSeconds)
{
	if(IsItsTurn())
		co_return;
	const Ref<FishNode> fish = GameView::GetFish(caughtFishId);
	const TableSpot body = fish ? FocusAreas::BodyOf(*fish) : TableSpot{};
	TakeOverFish(caughtFishId);
	Ref<Node> front;
	node->ToFirst();
	// No news tells of the win before.
	NoticeQueue::BlockWhileShown(node);
	if(caughtFish) {
		ComeIntoView(body);
		caughtFish->SetWaiting(true);
		// He does not stand on others, caught or free.
		front = NewNode("front", caughtFish->node);
		GameView::HideBelow(front, body.size, caughtFish->view->sprite);
	}
	// Beside another hero he would be a grey leftover, and before the land of one he would float.
	auto isDue = [this, front] {
		constexpr float FADE_SECONDS = 0.25f;
		const float step = Time::StepTime() / FADE_SECONDS;
		if(caughtFish) {
			Ref<CanvasGroup> group = caughtFish->node->GetOrAdd<CanvasGroup>();
			group->alpha = TableBlackout::IsShown() ? 0 : clamp(group->alpha + (TableStage::IsTaken() ? -step : step), 0.f, 1.f);
			if(front)
				front->SetActive(group->alpha > 0);
		}
		return IsItsTurn();
	};
	co_await Until(isDue, maxSeconds);
	if(caughtFish) {
		caughtFish->node->GetOrAdd<CanvasGroup>()->alpha = 1;
		caughtFish->SetWaiting(false);
	}
	if(front)
		Destroy(front);
}

// Below the buttons nobody would see him.
void TableShow::ComeIntoView(const TableSpot &body)
{
	constexpr float SECONDS = 0.8f;
	const float reach = max(Position::SizeUI().x / 2 - TableEdge::BOTH_COLUMNS_WIDTH - body.size.x / 2, 0.f);
	const float way = clamp(body.at.x, -reach, reach) - body.at.x;
	if(way)
		RunAction(caughtFish->node, MoveBy(SECONDS, Vec2{way, 0})->Ease(EaseType::SineOut));
}

void TableShow::EnterStageOrBubble()
{
	if(!Game::IsOthersSeat(seatId) && TableStage::IsFree())
		EnterStage();
	else
		EnterBubble();
}

void TableShow::LayBehindEffects()
{
	node->ToFirst();
	for(Ref<TableShow> other : node->Parent()->FindAll<TableShow>()) {
		if(other->node != node && !other->IsInBubble())
			other->node->ToFirst();
	}
}

void TableShow::KeepFishInSight()
{
	if(stageLight)
		Destroy(exchange(stageLight, nullptr));
}

void TableShow::LayInWater(Ref<Node> part)
{
	if(!part || !Game::IsOthersSeat(seatId))
		return;
	LayBelowBosses(part);
	// Beside a boss who comes it is as dim as the fish. Fire and coins would be mud.
	part->GetOrAdd<SeaDusk>();
}

void TableShow::LayFire(Ref<Node> fire)
{
	if(Game::IsOthersSeat(seatId) || FocusAreas::IsBossHere())
		LayBelowBosses(fire);
}

void TableShow::LayBelowBosses(Ref<Node> part)
{
	if(!part)
		return;
	if(!water) {
		water = NewNode("water", node);
		water->Add<ShowWater>()->show = this;
		WinPresentation::LayBelowBosses(water);
	}
	part->AttachTo(water);
}

bool TableShow::IsWaterHidden() const { return Game::IsOthersSeat(seatId) && (!TableStage::IsFree() || TableStage::IsSceneShown()); }

void TableShow::HideAsThird()
{
	constexpr size_t MAX_BESIDE = 1;
	set<Position::RelativeSeat> shown = WinPanelPlaces::NeighboursShown();
	shown.erase(RelativeSeat());
	if(!Game::IsOthersSeat(seatId) || Config::IsBoss(fishResId()) || (shown.size() <= MAX_BESIDE && !TableStage::IsNeighboursBossTold()))
		return;
	isHiddenAsThird = true;
	HideShow(0);
}

void TableShow::TellIfHidden()
{
	// A plate tells what a boss has brought.
	const bool isHidden = isHiddenAsThird || WinPanelPlaces::HasMadeRoom(node);
	if(!gain || !isHidden || Config::IsBoss(fishResId()))
		return;
	isHiddenAsThird = false;
	// It doesn't come back.
	WinPanelPlaces::Release(node);
	Raise(WinHidden{.seatId = seatId, .coins = gain});
}

void TableShow::ClearEarlierWins() { WinPanelPlaces::ClearAwayFor(node); }

void TableShow::LeaveStage()
{
	TableStage::Leave(node);
	for(Ref<Node> *part : {&cheering, &stageLight, &sceneFrame}) {
		if(*part)
			FadeAndRemove(exchange(*part, nullptr), {.wait = 0.3f, .seconds = 0.5f});
	}
}

void TableShow::EndCount(Ref<Node> countingPanel)
{
	LeaveStage();
	// A small show gives up its place with its picture.
	if(IsInBubble())
		WinPanelPlaces::Release(node);
	if(countingPanel && IsInBubble())
		FadeAndRemove(countingPanel, {.wait = 0.3f, .seconds = 0.5f});
	else if(countingPanel)
		FadeAndRemove(countingPanel, {.seconds = 0.3f});
}

void TableShow::BigWin(Ref<Node> countingPanel)
{
	EndCount(countingPanel);
	// Behind the banner fish come back to where its panel stood.
	WinPanelPlaces::Release(node);
	if(IsOwn() && GameEffect::inst)
		GameEffect::BigWin(gain, exchange(holdId, 0), SumStyle::WHOLE, fishResId());
}

Ref<Node> TableShow::ShowCheering(const Text &picture, int kind)
{
	if(cheering)
		return cheering;

	cheering = Load("boss_cheer");
	if(!cheering)
		return nullptr;

	PayingBoss::SetPicture(cheering->Find("giant/him"), picture, kind);
	PayingBoss::CallFriends(cheering, kind);
	FitToStage(cheering);
	if(!IsInBubble())
		Run(&TableShow::ThrowCoins);
	return cheering;
}

Ref<Node> TableShow::Darken(const Text &maskName)
{
	Ref<Node> mask = Load(maskName);
	if(mask)
		mask->ToFirst();
	return mask;
}

void TableShow::FadeAndRemove(Ref<Node> part, Fading fading)
{
	part->GetOrAdd<CanvasGroup>();
	RunAction(part, Sequence({DelayTime(fading.wait), CanvasGroupAlphaFadeTo(fading.seconds, 0), RemoveSelf()}));
}

Vec2 TableShow::FromScreen(Vec2 screen) const { return (screen - node->localPos.Flat()) * (1 / node->localScale.x); }

void TableShow::FitToStage(Ref<Node> scene)
{
	constexpr float IN_BUBBLE_ALPHA = 0.4f, IN_SCENERY_ALPHA = 0.5f;
	if(!IsInBubble() && !stageLight)
		return;

	if(!sceneFrame) {
		// The edges at both sides, where the buttons are.
		constexpr float EDGES_WIDTH = 80;
		// The part of the bubble that the sum covers.
		constexpr float COVERED_HEIGHT = 22;
		constexpr float STAGE_HEIGHT = 1000;

		sceneFrame = Load(IsInBubble() ? "show_bubble" : "show_stage");
		if(IsInBubble()) {
			// At the rim of the glass, where it touches nothing else.
			constexpr float NAME_DISTANCE = 152, NAME_SCALE = WinPresentation::OTHERS_SCALE / BUBBLE_SCALE;
			if(Ref<Node> name = WinPresentation::ShowWinnersName(sceneFrame, seatId, NAME_DISTANCE))
				name->localScale = {NAME_SCALE, NAME_SCALE, 1};
			sceneFrame->ToFirst();
			const float sumDistance = BUBBLE_HEIGHT - MIDDLE_HEIGHT + (SUM_HEIGHT - BUBBLE_HEIGHT) * WinPanelPlaces::ON_BALANCE_SCALE;
			WinPanelPlaces::LetStepAside(node, node, sceneFrame, Position::Inward(RelativeSeat()) * sumDistance);
			sceneFrame->Find("scene/actors")->localPos.y += Position::Inward(RelativeSeat()).y * COVERED_HEIGHT;
		}
		else
			sceneFrame->Find("scene")->size = {Position::SizeUI().x - EDGES_WIDTH, STAGE_HEIGHT};
	}

	// In a small bubble, full lights would hide the boss, and scenery would bleach in them.
	if(IsInBubble() || isStageOpen) {
		for(Ref<Image> light : scene->FindAll<Image>(WITH_HIDDEN)) {
			if(light->additive)
				light->color.a *= IsInBubble() ? IN_BUBBLE_ALPHA : IN_SCENERY_ALPHA;
		}
	}

	scene->AttachTo(sceneFrame->Find("scene/actors"));
}

void TableShow::OpenStage()
{
	if(!sceneFrame || IsInBubble())
		return;
	isStageOpen = true;
	sceneFrame->Find("scene")->Get<ShapeMask>()->SetEnabled(false);
}

void TableShow::HideLights(Ref<Node> scene)
{
	for(const char *light : {"dark", "rays", "light"}) {
		if(Ref<Node> part = scene->Find(light))
			part->SetActive(false);
	}
}

Obj<GAction> TableShow::MoveToStage(float seconds, Vec2 at, float scale) const
{
	const float size = node->localScale.x * scale;
	return Spawn({MoveTo(seconds, at)->Ease(EaseType::CubicOut), ScaleBy(seconds, size)});
}

void TableShow::PlaySound(const Text &name) const { WinPresentation::PlaySound(name, seatId); }

void TableShow::Shake(TableShake::Shock shock)
{
	if(Game::IsOthersSeat(seatId))
		shock.strength *= OTHERS_SHAKE;
	TableShake::Shake(shock);
}

void TableShow::ShakeStrongly()
{
	if(Game::IsOthersSeat(seatId))
		Shake({.seconds = 1.3f, .strength = 0.2f});
	else
		TableShake::ShakeStrongly();
}

void TableShow::SwingTable(initializer_list<TableShake::ScaleStep> sizes)
{
	TableShake::Swing(sizes, Game::IsOthersSeat(seatId) ? OTHERS_SHAKE : 1);
}

void TableShow::NarrowPanel(Ref<Node> panel)
{
	constexpr float SIDE_MARGIN = 80;
	const float width = SUM_WIDTH / SUM_SCALE;
	for(Ref<Node> part : panel->Children()) {
		part->localPos.x = 0;
		if(part->name == "plaque")
			part->size.x = width;
		else if(part->FindFirst<LabelBase>(WITH_HIDDEN))
			part->size.x = width - SIDE_MARGIN;
		else
			part->GetOrAdd<CanvasGroup>()->alpha = 0;
	}
}

Ref<FishNode> TableShow::TakeOverFish(int id)
{
	// It may have come already, to wait for its turn.
	if(caughtFish)
		return caughtFish;
	caughtFish = GameView::GetFish(id);
	fishId = id;
	if(caughtFish) {
		fishResId = caughtFish->fishResId();
		caughtFish->MoveIntoShow(node);
	}
	return caughtFish;
}

NetSender::Fishes TableShow::FishesIn(Square square) const
{
	return NetSender::Fishes(GameView::GetFishesInRangeEvenly(Position::UI2View(square.middle), square.radius, square.interval));
}

void TableShow::TakeOverHolds(const vector<int> &holdIds)
{
	Rewards rewards;
	for(int id : holdIds) {
		if(const Wallet::Hold hold = Wallet::GetHold(id); hold.Count()) {
			if(hold.itemId == CurrencyId::COINS)
				holdId = id;
			Wallet::HandTo(node, id);
			// When the player leaves before the end, a window shows the reward with this text: a boss's name is larger than a reason.
			MsgGiftItem reward(hold.itemId, hold.Count(), WalletChange(id));
			reward._cause = Config::IsBoss(fishResId()) ? Config::GetFish(fishResId())->fishName : "string_left_at_table";
			rewards.Add(reward);
		}
	}

	if(rewards.Size())
		GameReward::ShowAfter(node, rewards);
}

void TableShow::ReleaseGain() { Wallet::Release(exchange(holdId, 0)); }

void TableShow::EnterStage()
{
	// The panel appears later. Until then, others keep off its place.
	ReservePanelOnStage();
	ShowEntry::TakeStage(node);
	// The stage's shade lies behind other effects, which stay readable.
	LayBehindEffects();
	stageLight = Darken("boss_stage");
	ClearEarlierWins();
}

void TableShow::EnterBubble()
{
	// A new show replaces the last one of the same seat.
	if(Game::IsOthersSeat(seatId)) {
		for(Ref<TableShow> last : node->Parent()->FindAll<TableShow>()) {
			if(last->seatId == seatId && last->IsInBubble())
				last->HideShow();
		}
	}

	isInBubble = true;
	node->ToLast();
	// At this scale, shows at two opposite seats both have room.
	node->localScale = {BUBBLE_SCALE, BUBBLE_SCALE, 1};
	node->localPos = WinPanelPlaces::ReserveOverSeat(node, {BUBBLE_WIDTH, BUBBLE_WIDTH}, RelativeSeat(), MIDDLE_HEIGHT) +
		Position::Inward(RelativeSeat()) * (BUBBLE_HEIGHT - MIDDLE_HEIGHT);
	if(Game::IsOthersSeat(seatId))
		WinPresentation::LayBelowBosses(node);
	// A boss first bursts where he has been caught. FitToStage lets what follows step aside.
	if(!Config::IsBoss(fishResId()))
		WinPanelPlaces::LetStepAside(node, node);
	HideAsThird();
}

Vec2 TableShow::ReservePanelOnStage()
{
	return WinPanelPlaces::Reserve(node, PANEL_SIZE + PANEL_MARGIN, {Position::GetBossScorePanelPositionUI(seatId)});
}

void TableShow::HideShow(float fadeSeconds)
{
	WinPanelPlaces::Release(node);
	node->GetOrAdd<CanvasGroup>();
	RunAction(node, CanvasGroupAlphaFadeTo(fadeSeconds, 0));
}

Routine TableShow::ThrowCoins()
{
	constexpr float INTERVAL_SECONDS = 0.3f;
	constexpr float COIN_RADIUS = 110;
	for(; cheering; co_await Seconds(INTERVAL_SECONDS))
		GameEffectFakeCoin::PlayRandomPosSingle(seatId, BOSS_PLACE, COIN_RADIUS, GameEffectFakeCoin::TO_BALANCE);
}

REFLECT(ShowWater, Component) {}
REFLECT(TableShow, Component) { ON_EVENT("win_panels_moved", TellIfHidden); }
}
