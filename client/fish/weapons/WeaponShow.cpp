#include "WeaponShow.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/effects/GameEffect.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PlacesOverSeat.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "client/fish/table/TableEvents.h"
#include "client/tables/FishTables.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/widgets/CountUpLabel.h"

using namespace std;

namespace Rivu {
namespace {
	// How much the title grows when it tells the total.
	constexpr float WON_SCALE = 1.06f;
	// What the winner's name takes beside a neighbour's panel.
	constexpr Vec2 WINNERS_NAME{0, 40};
}

void WeaponShow::OnPlayerLeave(const PlayerLeft &player)
{
	if(player.seatId != seatId())
		return;
	for(Ref<Node> shown : {titlePanel, turntableGo}) {
		if(shown)
			Destroy(shown);
	}
}

void WeaponShow::Begin(int newSeatId, SkillId::Id newSkillId)
{
	SetSeat(newSeatId);
	skillId = newSkillId;
	// Behind the player's own show.
	if(!TableStage::IsFree())
		node->ToFirst();
	if(!IsOwn())
		return;
	NoticeQueue::BlockWhileShown(node);
	WinPanelPlaces::ClearAway();
}

void WeaponShow::BeginFor(const WeaponFish &fish)
{
	Begin(fish.seatId, Config::fishes.Get(fish.fishResId, &Config::Fish::weapon));
	SetFish(fish.fishId, fish.fishResId);
}

void WeaponShow::SetWin(const HeldWin &win)
{
	gain = win.coins;
	TakeOverHolds(win.holdId);
}

bool WeaponShow::TakeTurn()
{
	if(turn == Turn::NOT_YET && !IsSameAtWork())
		turn = Turn::NOW;
	return turn != Turn::NOT_YET;
}

void WeaponShow::Burst(Vec2 at)
{
	constexpr float BLAST_SECONDS = 2.6f, BLAST_RADIUS = 4;
	if(Ref<Node> blast = Load("fish_explode_custom", at, BLAST_SECONDS)) {
		blast->localScale = blast->localScale * WinPresentation::ScaleFor(seatId());
		LayFire(blast);
	}
	GameView::StrikeFishes(Position::UI2View(at), BLAST_RADIUS * WinPresentation::ScaleFor(seatId()));
	RaiseTitle();
	ShakeStrongly();
}

float WeaponShow::CoveredBosses(Vec2 at, Vec2 size, double seconds)
{
	float covered = FocusAreas::CoveredBossWay(at, size, seconds);
	for(const TableSpot &picture : FocusAreas::PicturesInShows()) {
		if(const Ref<FishNode> fish = picture.owner->Get<FishNode>(); fish && Config::IsBoss(fish->fishResId()))
			covered += picture.CoveredArea(at, size);
	}
	return covered;
}

void WeaponShow::ShowTitle(const Text &name, float inward)
{
	constexpr float READING_SECONDS = 2.4f;
	titlePanel = Load(name);
	if(!titlePanel)
		return;
	if(IsOwn()) {
		ClearEarlierWins();
		// What has fallen out of the fish lies behind it.
		GameEffect::KeepInFront(titlePanel);
	}

	titlePanel->localScale = {TitleScale(), TitleScale(), 1};
	CallIn(&WeaponShow::FoldTitle, READING_SECONDS);
	WinPresentation::MakeOthersSilver(titlePanel, seatId());
	if(IsInBubble())
		titlePanel->localPos = ReservePanelPlace();
	else {
		ShowNeighboursTitle();
		LayTitleBelowBosses();
		PlaceTitle(inward);
		HideAsThird();
	}

	titlePanel->FindFirst<LabelBase>()->text = Config::Str(Config::fishes.Get(fishResId(), &Config::Fish::fishName));
	// Beside the wheel of an earlier catch, only the sum is told. On the stage, the name stands alone.
	if(IsOwn() && TableStage::IsOwnPrizeShown() && !TableStage::IsOnStage(node))
		ShowTitleLater();
}

// Small as it is, the weapon's name takes the whole plate, and its owner's is no larger.
void WeaponShow::ShowNeighboursTitle()
{
	constexpr Vec2 WHOLE_PLATE{270, 50};
	constexpr float OWNERS_TEXT_SIZE = 28;
	const Ref<Node> owner = WinPresentation::ShowWinnersName(titlePanel, seatId(), NAME_DISTANCE);
	if(!owner)
		return;
	owner->FindFirst<LabelBase>()->fontSize = OWNERS_TEXT_SIZE;
	titlePanel->Find("plate/icon")->SetActive(false);
	const Ref<Node> text = titlePanel->Find("plate/text");
	text->localPos.x = 0;
	text->size = WHOLE_PLATE;
}

void WeaponShow::ShowTitleLater()
{
	if(!titlePanel)
		return;
	isTitleFolded = true;
	titlePanel->localScale = {0, 0, 1};
}

// What the weapon does in the water may hide without it.
void WeaponShow::LayTitleBelowBosses()
{
	if(IsOwn())
		return;
	Ref<Node> layer = NewNode("title", node);
	WinPresentation::LayBelowBosses(layer);
	titlePanel->AttachTo(layer);
}

void WeaponShow::PlaceTitle(float inward)
{
	// Clear of a cannon's wings, which lie before it.
	constexpr float OTHERS_HEIGHT = 172;
	if(TableStage::IsOnStage(node)) {
		// The buttons there have to go first.
		constexpr float BUTTONS_SECONDS = 0.3f, FADE_SECONDS = 0.1f;
		titlePanel->GetOrAdd<CanvasGroup>()->alpha = 0;
		RunAction(titlePanel, Sequence({DelayTime(BUTTONS_SECONDS), CanvasGroupAlphaFadeTo(FADE_SECONDS, 1)}));
		return LayTitleAtFoot();
	}
	const float height = IsOwn() ? inward : max(inward, OTHERS_HEIGHT);
	const Vec2 size = IsOwn() ? TITLE_SIZE : TITLE_SIZE * WinPresentation::OTHERS_SCALE + WINNERS_NAME;
	titlePanel->localPos = WinPanelPlaces::ReserveOverSeat(node, size, RelativeSeat(), height);
	WinPanelPlaces::LetStepAside(node, titlePanel);
}

Vec2 WeaponShow::FootOfTable() const
{
	constexpr float HEIGHT = 60;
	return {0, HEIGHT - Position::SizeUI().y / 2};
}

void WeaponShow::LayTitleAtFoot()
{
	// Between the cannons, however close they stand.
	constexpr float CANNON_WIDTH = 184;
	const float room = abs(Position::GetSeatPositionUI(RelativeSeat()).x) * 2 - CANNON_WIDTH;
	footScale = min(room / (TITLE_SIZE.x * WON_SCALE), 1.f);
	if(!isTitleFolded)
		titlePanel->localScale = {TitleScale(), TitleScale(), 1};
	titlePanel->localPos = FootOfTable();
	WinPanelPlaces::ReserveForOwn(node, titlePanel->localPos.Flat(), TITLE_SIZE);
}

void WeaponShow::RaiseTitle()
{
	if(titlePanel)
		titlePanel->ToLast();
}

void WeaponShow::AddToSum(int64_t coins)
{
	sumSoFar += coins;
	CountUpTo(sumSoFar);
}

void WeaponShow::CountUpTo(int64_t coins)
{
	constexpr float ROLL_SECONDS = 0.5f;
	if(!titlePanel || !coins)
		return;
	UnfoldTitle();
	Ref<LabelBase> text = titlePanel->FindFirst<LabelBase>();
	Ref<CountUpLabel> sum = text->node->GetOrAdd<CountUpLabel>();
	sum->text = text;
	sum->Roll(coins, ROLL_SECONDS);
}

void WeaponShow::ShowTotal(const HeldWin &total)
{
	turn = Turn::OVER;
	// The wheel ends the show.
	Cancel(&WeaponShow::RemoveShow);
	SetWin(total);
	CountUpTo(gain);
	if(!titlePanel || !gain || !IsOwn())
		return;
	titlePanel->FindFirst<Animator>()->Play("won");
	ClearEarlierWins();
}

void WeaponShow::ShowWheel(const Text &name)
{
	constexpr Vec2 WHEEL_SIZE{200, 200}, WITH_PLATE{250, 230};
	constexpr float HEIGHT = 235;
	constexpr float READING_SECONDS = 2.5f, FADE_SECONDS = 0.3f;
	// Until it has closed.
	constexpr float WHEEL_SECONDS = 3.1f;
	if(!IsOwn()) {
		CallIn([this] { HideShow(FADE_SECONDS); }, READING_SECONDS);
		return EndIn(READING_SECONDS + FADE_SECONDS);
	}
	if(titlePanel)
		Destroy(exchange(titlePanel, nullptr));
	EndIn(WHEEL_SECONDS);

	turntableGo = Load(name);
	if(!turntableGo)
		return;
	TableStage::SetOwnPrize(turntableGo);
	Vec2 point = WinPanelPlaces::ReserveOverSeat(node, WHEEL_SIZE, RelativeSeat(), HEIGHT);
	// It stands where no boss comes while the player reads it, clear of his other sums, but not on a neighbour's side. Great fish are his
	// next catch, and crabs still have to burst.
	constexpr float WEIGHT_OF_FISH = 0.2f;
	auto covered = [&](Vec2 at) {
		float fish = FocusAreas::CoveredGreatFishWay(at, WITH_PLATE) + WinPanelPlaces::CoveredArea(at, WITH_PLATE, node);
		for(const TableSpot &picture : FocusAreas::PicturesInShows())
			fish += picture.owner->Get<FishNode>() && !IsPartOf(picture.owner, node) ? picture.CoveredArea(at, WITH_PLATE) : 0;
		return CoveredBosses(at, WHEEL_SIZE, READING_SECONDS * 2) + WinPanelPlaces::CoveredOwnArea(at, WHEEL_SIZE, node) +
			WEIGHT_OF_FISH * fish;
	};
	if(covered(point) > 0) {
		vector<Vec2> places{point, {point.x * 0.5f, point.y}, {0, point.y}};
		ranges::copy(PlacesOverSeat(WHEEL_SIZE, RelativeSeat(), HEIGHT), back_inserter(places));
		point = *ranges::min_element(places, {}, covered);
		WinPanelPlaces::ReserveForOwn(node, point, WHEEL_SIZE);
	}
	WinPresentation::PlaceWin(turntableGo, seatId(), FromScreen(point), node);
	WinPanelPlaces::MarkWin(node);

	if(Ref<LabelBase> text = turntableGo->FindFirst<LabelBase>())
		text->text = Numbers::Format(gain);
	GameEffect::KeepWheelInFront(turntableGo);
	WinPresentation::PlayOwnSound("gold_turntable", seatId());
}

bool WeaponShow::IsSameAtWork() const
{
	// Others' clients play their weapons when they like.
	const bool canWait = !IsOwn() && ReportsHits();
	return node->Parent()->FindAll<WeaponShow>().HasAny([=, this](Ref<WeaponShow> other) {
		const bool isAtSeat = other->seatId() == seatId() && other->turn == Turn::NOW;
		// Its sum is read first.
		const bool isNeighbours = canWait && !other->IsOwn() && other->turn != Turn::NOT_YET;
		return &other->Kind() == &Kind() && (isAtSeat || isNeighbours);
	});
}

void WeaponShow::FoldTitle()
{
	// On the stage and at a bubble it hides nothing, and a neighbour's tells whose weapon that is.
	if(!IsOwn() || turn == Turn::OVER || sumSoFar || IsInBubble() || TableStage::IsOnStage(node))
		return;
	HideTitle();
}

void WeaponShow::HideTitle()
{
	if(titlePanel && !exchange(isTitleFolded, true))
		RunAction(titlePanel, ScaleTo(0.2f, 0));
}

void WeaponShow::UnfoldTitle()
{
	if(exchange(isTitleFolded, false))
		RunAction(titlePanel, ScaleTo(0.2f, TitleScale()));
}

float WeaponShow::TitleScale() const { return WinPresentation::ScaleFor(seatId()) * footScale / node->localScale.x; }

REFLECT(WeaponShow, TableShow) { HEARS(PlayerLeft, OnPlayerLeave); }
}
