// How a boss's panel and its ball show the gain, a part of GameEffectBossBase.
#include "GameEffectBossBase.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/fish/effects/GameEffectFakeCoin.h"
#include "client/fish/effects/ItemFlights.h"
#include "client/fish/effects/OthersWins.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
// The end of a boss without rounds. The rolling number normally removes the node five seconds
// after it appears; the later timer here covers a ball or number that could not be loaded.
void GameEffectBossBase::_DieEventNormal()
{
	constexpr float BALL_AT_SECONDS = 1.5f, END_AT_SECONDS = 16.5f;
	After(BALL_AT_SECONDS, [this] {
		_CarrierBallEffect(fishPos);
		AnnounceEnd();
		music.End();
	});
	After(END_AT_SECONDS, [this] { Destroy(node); });
}

void GameEffectBossBase::_CarrierBallEffect(Vec2 at)
{
	carrierBallGo = LoadPart(config->carrierBallPrefab, at);
	if(!carrierBallGo)
		return Log::Warning("carrierBallGo == null :" + to_string(fishId) + "    " + config->carrierBallPrefab);
	LoadPart("drop_ray", at, 3);

	const Vec2 target = ReservePlaceOverSeat(BALL);
	// Dividing by the node's own scale cancels it: for a seat scale of 0.8 on a node scaled by 2,
	// the ball gets 0.4 and appears at 0.8.
	const float scale = ScaleForSeat() / node->localScale.x;
	carrierBallGo->localScale = {0, 0, 1};

	auto showGain = [this] {
		_CarrierBallRollingNum();
		_CarrierBallPanel();
		// The panel has just been added and would otherwise cover the ball.
		carrierBallGo->ToLast();
	};

	RunAction(carrierBallGo,
		Sequence({
			DelayTime(CARRIER_DELAY_SECONDS),
			ScaleTo(0.2f, scale),
			DelayTime(CARRIER_REST_SECONDS),
			CallFunc(this, showGain),
			MoveTo(FlightSeconds(at, target), target)->Ease(EaseType::CubicOut),
		}));
	PlaySound("boss_carrier_drop");
}

void GameEffectBossBase::_CarrierBallRollingNum()
{
	constexpr float SHOWN_SECONDS = 5;
	using Number = GameEffectCarrierBallFloatNumber;
	Ref<Number> number = Asset::LoadPrefab<Number>(carrierBallGo, "effect", "rollingNumber");
	if(!number)
		return;
	number->gain = gain;
	// The event number is handed over once: after the exchange this show holds 0, so a second
	// number could not report the same event.
	number->evtId = exchange(evtId, 0);
	OthersWins::MakeSilver(number->node, seatId);
	number->node->localPos = number->node->localPos + Vec3{0, -15, 0};
	Destroy(node, SHOWN_SECONDS);
}

void GameEffectBossBase::_CarrierBallPanel()
{
	if(!EnsurePanel())
		return;

	carrierBallPanel->localPos = ComesInBall() ? ReservePlaceOverSeat(PANEL) : ReserveBossPanelPlace();
	FadeIn(carrierBallPanel);
	StylePanel(carrierBallPanel);

	// The bubble already shows the boss, so the panel hides its name and leaves room for the sum.
	if(Ref<Node> name = carrierBallPanel->Find("name"); IsInBubble() && name && name->IsActive()) {
		for(Ref<Node> part : {name, carrierBallPanel->Find("plaque")}) {
			if(part)
				part->SetActive(false);
		}
	}
	if(!partOnStage && !ComesInBall())
		ShowFallenBoss();
}

void GameEffectBossBase::_AwakeExplodeEffect()
{
	constexpr GameEffectFakeCoin::Grid COIN_GRID{.columns = 3, .rows = 2, .stray = 100};
	// What the counter has not yet been given: with a roundGain of 5000 and amounts of 4200, 800
	// are missing. Without a counter nothing is sent.
	const int64_t missing = roundRollingNumberGo ? roundGain - roundRollingNumberGo->amountsSum : 0;
	if(missing <= 0)
		return;
	// An awake boss sends the rest as visible coins; otherwise the counter queues the amount
	// directly.
	if(isAwake())
		GameEffectFakeCoin::PlayAveragePos(seatId, COIN_GRID, GameEffectFakeCoin::TO_COUNTER, {.coins = missing, .bossId = fishId});
	else
		roundRollingNumberGo->QueueAmount(missing);
}

void GameEffectBossBase::ShowRound(const BossRound &answer, float seconds)
{
	// The round's fish are counted this much later: until then, not all of their gains have arrived.
	constexpr float GAINS_KNOWN_AT_SECONDS = 0.05f;
	if(answer.fishId != fishId || !IsCaught())
		return;
	// The sum never falls: if CountAhead has already reached 6000 and the answer says 5000, the
	// count stays at 6000.
	CountTo(max(answer.gain, int64_t(roundGain)), seconds);
	After(GAINS_KNOWN_AT_SECONDS, [this] { _AwakeExplodeEffect(); });
}

void GameEffectBossBase::CountTo(int64_t sum, float seconds)
{
	// Kept even if the counter cannot be loaded, since ShowRound and CountAhead use it as their
	// lower bound.
	roundGain = sum;
	// The count to the full gain ends just before the big win.
	if(sum == gain)
		seconds = max(seconds, SecondsToFullSum() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS);
	if(EnsureRoundNumber())
		roundRollingNumberGo->StartRolling(sum, seconds);
}

void GameEffectBossBase::CountAhead(EarlyCount count)
{
	const float seconds = count.seconds.Length() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS;
	After(count.seconds.from, [this, fraction = count.fraction, seconds] {
		// Computed when the timer fires, from the gain known then: 9000 with a fraction of 0.5
		// gives 4500. The time for the coins' flight has already been taken off the duration.
		const int64_t sum = int64_t(double(gain) * double(fraction));
		CountTo(max(sum, int64_t(roundGain)), seconds);
	});
}

bool GameEffectBossBase::EnsurePanel()
{
	// Loaded on first use and kept. After a failed load the next call tries again.
	if(!carrierBallPanel)
		carrierBallPanel = Load("panel_" + to_string(fishResId));
	return bool(carrierBallPanel);
}

bool GameEffectBossBase::EnsureRoundNumber()
{
	// The counter is a child of the panel, so the panel must exist first. Later calls return the
	// same counter.
	if(roundRollingNumberGo || !EnsurePanel())
		return bool(roundRollingNumberGo);

	roundRollingNumberGo = Asset::LoadPrefab<GameEffectBossPanelRoundGain>(carrierBallPanel, "effect", "panel_round_rolling_number");
	if(!roundRollingNumberGo)
		return false;

	roundRollingNumberGo->bossId = fishId;
	OthersWins::MakeSilver(roundRollingNumberGo->node, seatId);
	if(IsInBubble()) {
		roundRollingNumberGo->node->localPos.x = 0;
		NarrowPanel(roundRollingNumberGo->node);
	}
	return true;
}

// The panel is centred together with the face that stands out of it on the left.
Vec2 GameEffectBossBase::ReserveBossPanelPlace()
{
	constexpr float FACE_OVERHANG = 52;
	// Half the overhang, 26, moves the panel to the right so that panel and face together are
	// centred. In a bubble there is no shift.
	return ReservePanelPlace() + (IsInBubble() ? Vec2{} : Vec2{FACE_OVERHANG / 2, 0});
}

Vec2 GameEffectBossBase::ReservePlaceOverSeat(PartOverSeat part)
{
	constexpr Vec2 BALL_SIZE{0, 110};
	// Both are heights over the edge of the table.
	constexpr float PANEL_HEIGHT = 180, BALL_HEIGHT = 285;
	if(IsInBubble())
		return part == BALL ? Vec2{} : ReservePanelPlace();
	const Vec2 size = PANEL_SIZE + PANEL_MARGIN;
	// The boss comes without a ball, and its sum is shown below it.
	if(!ComesInBall())
		return WinPanelPlaces::Reserve(node, size, {Position::GetPositionOverSeatUI(RelativeSeat(), PANEL_HEIGHT, size.x)});
	// Ball and panel share one reserved area with its middle at 180 + 55 = 235. From there the
	// ball lies 50 further in, and the panel 55 nearer to the edge.
	const float middleHeight = PANEL_HEIGHT + BALL_SIZE.y / 2;
	const Vec2 middle = WinPanelPlaces::ReserveOverSeat(node, PANEL_SIZE + BALL_SIZE, RelativeSeat(), middleHeight);
	return middle + Position::Inward(RelativeSeat()) * ((part == BALL ? BALL_HEIGHT : PANEL_HEIGHT) - middleHeight);
}

void GameEffectBossBase::KeepPanelInFront()
{
	if(carrierBallPanel)
		carrierBallPanel->ToLast();
}

void GameEffectBossBase::BringPanelBack()
{
	if(IsInBubble() || !carrierBallPanel || ComesInBall())
		return;
	// Only a panel that belongs in the middle returns there; one that came in a ball stays over
	// its seat.
	RunAction(carrierBallPanel, MoveTo(0.4f, ReserveBossPanelPlace())->Ease(EaseType::CubicOut));
}

void GameEffectBossBase::_PanelRecovery()
{
	if(!carrierBallPanel)
		return;

	// The place over the seat is reserved now, before the first delay, not when the flight starts.
	// The panel is gone after 5.8 seconds.
	RunAction(carrierBallPanel,
		Sequence({
			DelayTime(1.5f),
			MoveTo(2, ReservePlaceOverSeat(PANEL))->Ease(EaseType::CubicOut),
			DelayTime(2),
			CanvasGroupAlphaFadeTo(0.3f, 0),
			RemoveSelf(),
		}));
}

float GameEffectBossBase::SecondsToFullSum() const
{
	constexpr double READING_SECONDS = 1;
	// Negative once the big win is less than a second away; the max in CountTo then keeps the
	// requested duration.
	return float(bigWinTime - READING_SECONDS - Time::GameTime());
}
}
