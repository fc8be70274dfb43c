/*
 * Runs the panel of a caught boss, with its round counter and rolling sum, from its first
 * appearance to its flight to the winner's cannon. Panel and sum are loaded on demand by
 * EnsurePanel and EnsureRoundNumber, so callers need no fixed order, but must cope with a failed
 * load. Most placement depends on two questions: whether the show is in a bubble, and whether the
 * boss comes in a ball. The timing is measured back from the big win.
 */
#include "BossPanel.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
void BossPanel::_CarrierBallPanel()
{
	if(!EnsurePanel())
		return;

	carrierBallPanel->localPos = ComesInBall() ? ReservePlaceOverSeat(PANEL) : ReservePanelPlace();
	// What a neighbour wins stands at his cannon.
	if(Game::IsOthersSeat(seatId()))
		carrierBallPanel->GetOrAdd<CanvasGroup>()->alpha = 0;
	else
		FadeIn(carrierBallPanel);
	if(!ComesInBall() && EnsureRoundNumber())
		roundRollingNumberGo->Begin(llround(double(gain) * double(earlyCount.fraction)), earlyCount.seconds);
}

// The round counter rises on the right end of the score.
void BossPanel::_CounterEffect()
{
	if(IsInBubble())
		return;

	// The panel is the parent if there is one, so the badge moves with it.
	counterGo = Asset::LoadPrefab<GameEffectCounter>(carrierBallPanel ? carrierBallPanel : node, "effect", "round_badge");
	if(!counterGo)
		return;

	if(carrierBallPanel)
		counterGo->node->localPos = {PANEL_SIZE.x / 2, -58};
	counterGo->AppareEffect(Config::Str("string_boss_round"));
	// From -58 the badge climbs by 70 and rests at 12.
	RunAction(counterGo->node, MoveBy(0.5f, {0, 70})->Ease(EaseType::CubicOut));
}

void BossPanel::CountTo(int64_t sum, float seconds)
{
	// The count to the full gain ends just before the big win.
	if(sum == gain)
		seconds = max(seconds, SecondsToFullSum() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS);
	if(EnsureRoundNumber())
		roundRollingNumberGo->StartRolling(sum, seconds);
}

// The counter itself holds the sum, so it is 0 until one is loaded.
int64_t BossPanel::roundGain() const { return roundRollingNumberGo ? int64_t(roundRollingNumberGo->gain()) : 0; }

float BossPanel::SecondsToFullSum() const
{
	constexpr float READING_SECONDS = 1.5f;
	return SecondsToBigWin() - READING_SECONDS;
}

Vec2 BossPanel::ReservePlaceOverSeat(PartOverSeat part)
{
	constexpr Vec2 BALL_SIZE{0, 110};
	// Heights over the edge of the table.
	constexpr float PANEL_HEIGHT = 180, BALL_HEIGHT = 310;
	if(IsInBubble())
		return part == BALL ? Vec2{} : ReservePanelPlace();
	const float middleHeight = PANEL_HEIGHT + BALL_SIZE.y / 2;
	const Vec2 middle = WinPanelPlaces::ReserveOverSeat(node, PANEL_SIZE + BALL_SIZE, RelativeSeat(), middleHeight);
	// The reserved middle is at 235: the ball lies 75 further in, the panel 55 nearer to the edge.
	// Both calls reserve the same size, so the parts fit together.
	return middle + Position::Inward(RelativeSeat()) * ((part == BALL ? BALL_HEIGHT : PANEL_HEIGHT) - middleHeight);
}

void BossPanel::KeepPanelInFront()
{
	if(carrierBallPanel)
		carrierBallPanel->ToLast();
}

void BossPanel::BringPanelBack()
{
	if(IsInBubble() || !carrierBallPanel || ComesInBall())
		return;
	RunAction(carrierBallPanel, MoveTo(0.4f, ReservePanelPlace())->Ease(EaseType::CubicOut));
}

void BossPanel::_PanelRecovery()
{
	constexpr float GROWN_SCALE = 1.08f, GROWTH_SECONDS = 0.4f;
	constexpr float HOME_SCALE = 0.5f, FLIGHT_SECONDS = 0.3f;
	if(!carrierBallPanel || IsInBubble())
		return;

	// The growth is taken off the wait, so the flight starts with the big win: 3 seconds ahead
	// means 0.4 of growth and 2.6 of rest. The wait is fixed when this is called.
	RunAction(carrierBallPanel,
		Sequence({
			ScaleTo(GROWTH_SECONDS, GROWN_SCALE)->Ease(EaseType::BackOut),
			DelayTime(SecondsToBigWin() - GROWTH_SECONDS),
			Spawn({
				MoveTo(FLIGHT_SECONDS, Position::GetSeatPositionUI(RelativeSeat()))->Ease(EaseType::QuadIn),
				ScaleTo(FLIGHT_SECONDS, HOME_SCALE),
			}),
		}));
}

void BossPanel::HideCounter()
{
	constexpr float SHRINK_SECONDS = 0.2f;
	if(!counterGo)
		return;
	// The badge only shrinks to nothing; its node stays under its parent.
	RunAction(counterGo->node, ScaleTo(SHRINK_SECONDS, 0));
}

void BossPanel::FadeIn(Ref<Node> part)
{
	// The alpha is set to 0 first, so the part does not flash up before the fade.
	part->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(part, CanvasGroupAlphaFadeTo(0.2f, 1));
}

bool BossPanel::EnsurePanel()
{
	if(carrierBallPanel)
		return true;
	carrierBallPanel = LoadPanel("panel_" + to_string(fishResId()));
	// The bubble already shows the boss.
	if(Ref<Node> name = carrierBallPanel && IsInBubble() ? carrierBallPanel->Find("name") : nullptr)
		name->SetActive(false);
	return bool(carrierBallPanel);
}

bool BossPanel::EnsureRoundNumber()
{
	if(roundRollingNumberGo || !EnsurePanel())
		return bool(roundRollingNumberGo);

	roundRollingNumberGo = Asset::LoadPrefab<GameEffectBossPanelRoundGain>(carrierBallPanel, "effect", "panel_round_rolling_number");
	if(!roundRollingNumberGo)
		return false;

	roundRollingNumberGo->bossId = fishId();
	WinPresentation::MakeOthersSilver(roundRollingNumberGo->node, seatId());
	if(IsInBubble()) {
		// In a bubble the sum moves to the panel's centre, where the hidden name leaves room.
		roundRollingNumberGo->node->localPos = {};
		NarrowPanel(roundRollingNumberGo->node);
	}
	return true;
}

REFLECT(BossPanel, TableShow) {}
}
