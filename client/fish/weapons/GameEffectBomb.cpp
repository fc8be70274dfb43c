#include "GameEffectBomb.h"

#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/fishes/SpecialFishViews.h"
#include "client/fish/places/FocusAreas.h"
#include "client/fish/places/PassingPanels.h"
#include "client/fish/places/ShowEntry.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"
#include "client/fish/table/TableEdge.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr const char *SPIN_CLIP = "fish_crab_lhzd_Rotate_Animation";
	// The quarters of the table, from 1 on, as parts of its size. The middle stands for an unknown number.
	constexpr Vec2 QUARTERS[] = {{0, 0}, {-0.25f, -0.25f}, {0.25f, -0.25f}, {0.25f, 0.25f}, {-0.25f, 0.25f}};

	// What a burst needs for itself, and the title below it.
	constexpr Vec2 BURST_SIZE{260, 240};
	// The player's crab is a hero. Others' are smaller, like all that neighbours do.
	constexpr float OWN_CRAB_SCALE = 1.3f, OTHERS_CRAB_SCALE = 0.7f;
	// On the ground, and with the bomb that it holds up in a jump.
	constexpr Vec2 CRAB_SIZE{180, 200}, LARGE_CRAB_SIZE{240, 300};
	// From where it was caught to where it bursts first.
	constexpr float ARRIVAL_SECONDS = 0.5f;
	// How much the crab grows until the top of a jump.
	constexpr float RISING_SCALE = 1.5f;

	bool HaveOppositeSigns(float a, float b) { return (a > 0) != (b > 0); }
}

void GameEffectBomb::Init(const WeaponFish &caught, int burstTimes)
{
	BeginFor(caught);

	if(ReportsHits()) {
		burstPosList = RandomBurstPosition(burstTimes, Position::Value2PercentUI(caught.at));
		NetSender::SbombLocs(burstPosList, skillId, seatId());
	}
	Run(&GameEffectBomb::Play);
}

Routine GameEffectBomb::Play()
{
	co_await AwaitTurn(fishId());
	Ref<FishNode> crab = TakeOverFish(fishId());
	if(!crab) {
		Destroy(node);
		co_return;
	}
	sbomb_go = crab->node;
	LayInWater(sbomb_go);
	ComeIntoSight();
	CallIn(&GameEffectBomb::ShowOwner, ARRIVAL_SECONDS);
	HideFishBelow(CRAB_SIZE);
	Ref<Node> bomb = sbomb_go->Find("view/bone/sbombEffectTran");
	counterGo = Asset::LoadPrefab<GameEffectCounter>(bomb ? bomb : sbomb_go, "effect", "effect_counter");

	// The player's next show waits until this one has paid.
	if(IsOwn())
		ShowEntry::TakeStage(node);
	ShowTitle("bomb_panel");
	if(!IsOwn())
		ShowTitleLater();
	ShowWarningCircle();
	co_await BeginJumps();
}

// A neighbour's name goes with his crab, once that has come to a place that is free for both. When it has burst for the last time, the name
// stands with the sum at his cannon.
void GameEffectBomb::ShowOwner()
{
	constexpr float BELOW = 70, SCALE = WinPresentation::OTHERS_SCALE;
	Ref<Node> name = sbomb_go ? WinPresentation::ShowWinnersName(node, seatId(), 0) : nullptr;
	if(!name)
		return;
	name->localPos = sbomb_go->localPos.Flat() - Vec2{0, BELOW};
	name->localScale = {SCALE, SCALE, 1};
	name->SetParent(sbomb_go);
}

// Behind a boss a neighbour's crab would seem to be a part of him.
bool GameEffectBomb::IsWaterHidden() const
{
	constexpr float MAX_COVERED_RATIO = 0.04f;
	constexpr double AHEAD_SECONDS = 0.3;
	const Vec2 at = sbomb_go ? sbomb_go->localPos.Flat() : lastBurstPlace;
	const bool isAtBoss = CoveredBosses(at, CRAB_SIZE, AHEAD_SECONDS) > MAX_COVERED_RATIO * CRAB_SIZE.x * CRAB_SIZE.y;
	return WeaponShow::IsWaterHidden() || (!IsOwn() && isAtBoss);
}

void GameEffectBomb::OnEventSbombBurst(const BombBurst &burst)
{
	constexpr float WIN_AFTER_SECONDS = 1.5f;
	if(burst.seatId != seatId() || !HasTurn())
		return;
	if(burst.nextQuarter) {
		if(IsOwn())
			AddToSum(burst.gain);
		return;
	}
	ShowTotal({.coins = burst.gain, .holdId = burst.holdId});
	CallIn(&GameEffectBomb::ShowWin, WIN_AFTER_SECONDS);
}

// The client that plays the crab has chosen the quarters itself.
void GameEffectBomb::OnEventSbombLoc(const SharedList<int> &places)
{
	if(!ReportsHits())
		burstPosList = places;
}

SharedList<int> GameEffectBomb::RandomBurstPosition(int burstTimes, Vec2 from)
{
	constexpr int QUARTER_COUNT = 4;
	SharedList<int> quarters;
	while(quarters.Size() < min(burstTimes - 1, QUARTER_COUNT)) {
		const int next = Random::Range(1, QUARTER_COUNT + 1);
		// The first jump is diagonal, all later ones change sides.
		const bool isFirst = quarters.IsEmpty();
		const Vec2 to = QUARTERS[next], last = isFirst ? from : QUARTERS[quarters.At(quarters.Size() - 1)];
		const bool isFar = HaveOppositeSigns(to.x, last.x) && (!isFirst || HaveOppositeSigns(to.y, last.y));
		if(isFar && !quarters.Has(next))
			quarters.Add(next);
	}

	quarters.Add(0);
	return quarters;
}

// Who was caught at the edge of the screen comes out from below the buttons.
void GameEffectBomb::ComeIntoSight()
{
	const Vec2 inside = FreePlace(sbomb_go->localPos.Flat());
	ReserveBurst(inside);
	RunAction(sbomb_go, MoveTo(ARRIVAL_SECONDS, inside)->Ease(EaseType::SineOut));
	RunAction(sbomb_go, ScaleBy(ARRIVAL_SECONDS, CrabScale()));
}

// The nearest place for a burst that is clear of bosses, whose bomb it would seem to be, of great fish, of the cannons and buttons, and of
// other crabs, bubbles and sums.
Vec2 GameEffectBomb::FreePlace(Vec2 wanted)
{
	// With room for the title between the crab's ring and the cannons.
	constexpr float SIDE = TableEdge::COLUMN_WIDTH + BURST_SIZE.x / 2, ABOVE = 200, BELOW = 280, OVER_TITLE = 205;
	const Vec2 half = Position::SizeUI() * 0.5f;
	const Vec2 least{SIDE - half.x, max(BELOW - half.y, FootOfTable().y + OVER_TITLE)}, most{half.x - SIDE, half.y - ABOVE};
	// It leaves the places that it has now.
	WinPanelPlaces::Release(sbomb_go);
	if(counterGo)
		WinPanelPlaces::Release(counterGo->node);

	// A boss swims on while the fuse burns, and while the player reads the sum.
	constexpr double FUSE_SECONDS = 6;
	constexpr Vec2 WITH_TITLE{360, 340};
	// So much may be covered for each unit that brings it nearer.
	constexpr float WEIGHT_OF_DISTANCE = 10;
	auto coveredAt = [&](Vec2 at) {
		const float covered = CoveredBosses(at, WITH_TITLE, FUSE_SECONDS) + FocusAreas::CoveredGreatFishWay(at, CRAB_SIZE) +
			FocusAreas::CoveredCatchArea(at, CRAB_SIZE);
		return covered + WinPanelPlaces::CoveredArea(at, BURST_SIZE, IsOwn() ? node : nullptr) + PassingPanels::CoveredArea(at, BURST_SIZE);
	};
	// Halfway through the jump it is large, and seems to stand still.
	auto cost = [&](Vec2 to) {
		return coveredAt(to) + coveredAt((sbomb_go->localPos.Flat() + to) * 0.5f) + WEIGHT_OF_DISTANCE * (to - wanted).Length();
	};
	wanted = {clamp(wanted.x, least.x, most.x), clamp(wanted.y, least.y, most.y)};
	constexpr int COLUMNS = 20, ROWS = 4;
	vector<Vec2> places{wanted};
	for(int column = 0; column <= COLUMNS; ++column) {
		for(int row = 0; row <= ROWS; ++row)
			places.push_back({lerp(least.x, most.x, float(column) / COLUMNS), lerp(least.y, most.y, float(row) / ROWS)});
	}
	return *ranges::min_element(places, {}, cost);
}

Routine GameEffectBomb::BeginJumps()
{
	constexpr float FIRST_WARNING_SECONDS = 3;
	co_await Seconds(FIRST_WARNING_SECONDS);
	co_await Until([this] { return TakeTurn(); });
	Run(&GameEffectBomb::BurstWhenSeen);
}

// The fuse waits while a scene hides the table, such as the golden pig's reels. A neighbour's also waits until the player has read what
// came before.
Routine GameEffectBomb::BurstWhenSeen()
{
	constexpr float MAX_SECONDS = 45, MAX_READING_SECONDS = 7, ALONE_SECONDS = 3;
	if(ReportsHits() && !IsOwn())
		co_await Until([] { return !TableStage::SecondsToRead(); }, MAX_READING_SECONDS);
	if(ReportsHits() && TableStage::IsSceneShown()) {
		co_await Until([] { return !TableStage::IsSceneShown(); });
		// Who has come in that scene is first seen alone.
		if(!IsOwn())
			co_await Seconds(ALONE_SECONDS);
	}
	AwaitTotal(MAX_SECONDS);
	SbombBurst();
}

void GameEffectBomb::SbombBurst()
{
	// Seconds from the burst until the fish are hit, and the longest wait for the server's last answer.
	constexpr float HIT_SECONDS = 0.25f, MAX_ANSWER_SECONDS = 10.25f;
	// The fire hides the crab, and lets it go as it opens.
	constexpr float FIRE_SECONDS = 0.5f;
	if(!sbomb_go)
		return;

	++burstIndex;
	lastBurstPlace = sbomb_go->localPos.Flat();
	for(Ref<Node> *part : {&warningCircle_go, &front}) {
		if(*part)
			Destroy(exchange(*part, nullptr));
	}
	Burst(lastBurstPlace);
	CallIn(&GameEffectBomb::ReportBurst, HIT_SECONDS);

	if(!loc()) {
		Destroy(exchange(sbomb_go, nullptr));
		return AwaitTotal(MAX_ANSWER_SECONDS);
	}

	if(counterGo) {
		counterGo->NumberAdd();
		counterGo->AddEffect();
	}

	CallIn(&GameEffectBomb::Leap, FIRE_SECONDS);
}

// Where the crab bursts in that quarter, off the cannons and the edges.
Vec2 GameEffectBomb::MiddleOf(int quarter)
{
	constexpr float HEIGHT = 0.45f;
	const Vec2 part = QUARTERS[quarter >= 1 && quarter <= 4 ? quarter : 0];
	return Position::Percent2ValueUI(part.x, part.y * HEIGHT);
}

Vec2 GameEffectBomb::ShoalIn(int quarter)
{
	constexpr double AHEAD_SECONDS = 3.5;
	constexpr float REACH = 190;
	constexpr Vec2 BESIDE[] = {
		{0, 0}, {-110, 0}, {110, 0}, {-190, 0}, {190, 0}, {0, 70}, {0, -70}, {-110, 70}, {110, 70}, {-110, -70}, {110, -70}};
	vector<Vec2> fishes;
	for(const Ref<FishNode> &fish : GameView::GetFishes()) {
		if(const optional<Vec2> at = fish->PosIn(AHEAD_SECONDS))
			fishes.push_back(Position::View2UI(Position::ConvertPtView(*at)));
	}
	auto countNear = [&](Vec2 offset) {
		const Vec2 place = MiddleOf(quarter) + offset;
		return ranges::count_if(fishes, [&](Vec2 fish) { return (fish - place).Length() < REACH; });
	};
	return MiddleOf(quarter) + *ranges::max_element(BESIDE, {}, countNear);
}

void GameEffectBomb::Leap()
{
	if(!sbomb_go)
		return;

	HideFishBelow(LARGE_CRAB_SIZE);
	const Vec2 to = FreePlace(ShoalIn(loc()));
	KeepPathFree(to);
	// The lists of this client end with 0. Other clients may leave it out, and their last jump is slow.
	if(loc() == burstPosList.At(burstPosList.Size() - 1))
		JumpSlowly(to);
	else
		Jump(to);
}

// Searches below `view`, since the crab's first animator is that of the warning ring.
void GameEffectBomb::Spin()
{
	if(Ref<Node> view = sbomb_go->Find("view"))
		view->FindFirst<Animator>()->Play(SPIN_CLIP);
}

// The pause after each jump: the warning, then the burst.
Obj<GAction> GameEffectBomb::WaitForBurst()
{
	constexpr float WARNING_SECONDS = 2.2f;
	return Sequence({
		CallFunc(this, &GameEffectBomb::ShowWarningCircle),
		CallFunc(this, [this] { HideFishBelow(CRAB_SIZE); }),
		DelayTime(WARNING_SECONDS),
		CallFunc(this, [this] { Run(&GameEffectBomb::BurstWhenSeen); }),
	});
}

void GameEffectBomb::Jump(Vec2 to)
{
	constexpr float HALF_SECONDS = 2.f / 3;
	Spin();

	RunAction(sbomb_go,
		Spawn({
			Sequence({
				MoveTo(HALF_SECONDS, (lastBurstPlace + to) * 0.5f)->Ease(EaseType::QuartOut),
				MoveTo(HALF_SECONDS, to)->Ease(EaseType::SineIn),
				WaitForBurst(),
			}),
			Sequence({
				ScaleBy(HALF_SECONDS, RISING_SCALE)->Ease(EaseType::QuartOut),
				ScaleBy(HALF_SECONDS, 1 / RISING_SCALE)->Ease(EaseType::CubicIn),
			}),
		}));
}

void GameEffectBomb::JumpSlowly(Vec2 to)
{
	constexpr float RISE_SECONDS = 0.4f;
	constexpr float SLOW_SECONDS = 0.5f;
	constexpr float FALL_SECONDS = 0.4f;
	auto at = [&](float fraction) { return lastBurstPlace + (to - lastBurstPlace) * fraction; };
	auto setSpeed = [this](float speed) { return CallFunc(this, [this, speed] { SetSpeed(speed); }); };

	Spin();
	RunAction(sbomb_go,
		Spawn({
			Sequence({
				setSpeed(1.2f),
				MoveTo(RISE_SECONDS, at(7.f / 15))->Ease(EaseType::SineIn),
				setSpeed(0.1f),
				MoveTo(SLOW_SECONDS, at(8.f / 15))->Ease(EaseType::SineIn),
				setSpeed(1),
				MoveTo(FALL_SECONDS, to),
				WaitForBurst(),
			}),
			Sequence({
				ScaleBy(RISE_SECONDS, RISING_SCALE)->Ease(EaseType::SineIn),
				DelayTime(SLOW_SECONDS),
				ScaleBy(FALL_SECONDS, 1 / RISING_SCALE)->Ease(EaseType::SineIn),
			}),
		}));
}

float GameEffectBomb::CrabScale() const { return IsOwn() ? OWN_CRAB_SCALE : OTHERS_CRAB_SCALE; }

void GameEffectBomb::SetSpeed(float speed)
{
	for(Ref<Animator> animator : sbomb_go ? sbomb_go->FindAll<Animator>() : SharedList<Ref<Animator>>())
		animator->speed = speed;
}

void GameEffectBomb::ShowWarningCircle()
{
	if(warningCircle_go)
		Destroy(warningCircle_go);
	warningCircle_go = Load("effect_warningcircle", sbomb_go->localPos.Flat());
	if(!warningCircle_go)
		return;
	warningCircle_go->SetParent(sbomb_go);
	warningCircle_go->ToFirst();
	// Only the player's own needs attention.
	warningCircle_go->Find("come")->SetActive(IsOwn());
}

void GameEffectBomb::HideFishBelow(Vec2 size)
{
	if(front)
		Destroy(front);
	front = NewNode("front", sbomb_go);
	GameView::HideBelow(front, size, IsOwn() ? caughtFish->view->sprite : Text());
}

// Keeps panels away from the next burst, and neighbours' plates most of all from the player's crab.
void GameEffectBomb::ReserveBurst(Vec2 point)
{
	if(IsOwn())
		WinPanelPlaces::ReserveForOwn(sbomb_go, point, BURST_SIZE);
	else
		WinPanelPlaces::Reserve(sbomb_go, BURST_SIZE, {point});
}

void GameEffectBomb::KeepPathFree(Vec2 to)
{
	constexpr Vec2 OFFSET{0, 40};
	ReserveBurst(to);
	// Halfway through a jump the crab is largest: panels make way there, too.
	if(counterGo)
		WinPanelPlaces::Reserve(counterGo->node, LARGE_CRAB_SIZE, {(lastBurstPlace + to) * 0.5f + OFFSET});
	WinPanelPlaces::MoveAside();
	sbomb_go->ToLast();
	RaiseTitle();
}

void GameEffectBomb::ReportBurst()
{
	if(ReportsHits())
		NetSender::SbombExplode(FishesIn({.middle = lastBurstPlace, .radius = 4, .interval = 1.5f}), loc(), skillId, seatId());
}

void GameEffectBomb::ShowWin()
{
	constexpr float READING_SECONDS = 1;
	LeaveStage();
	ShowWheel("gold_bomb_turntable");
	CallIn(&GameEffectBomb::ReleaseGain, READING_SECONDS);
}

REFLECT(GameEffectBomb, WeaponShow)
{
	HEARS(BombBurst, OnEventSbombBurst);
	ON_EVENT("sbomb_loc", OnEventSbombLoc);
}
}
