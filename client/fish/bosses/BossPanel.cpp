#include "BossPanel.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/fish/effects/GameEffectCounter.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Position.h"

using namespace std;

namespace Rivu {
namespace {
	// The panel gets smaller as it goes home.
	constexpr float HOME_SCALE = 0.5f;
}

void BossPanel::_CarrierBallPanel()
{
	if(!EnsurePanel())
		return;

	carrierBallPanel->localPos = ComesInBall() ? ReservePlaceOverSeat(PANEL) : ReserveBossPanelPlace();
	FadeIn(carrierBallPanel);

	// The bubble already shows the boss, so the panel hides its name and leaves room for the sum.
	if(Ref<Node> name = carrierBallPanel->Find("name"); IsInBubble() && name && name->IsActive()) {
		for(Ref<Node> part : {name, carrierBallPanel->Find("plaque")}) {
			if(part)
				part->SetActive(false);
		}
	}
}

// The round counter rises on the right end of the score.
void BossPanel::_CounterEffect()
{
	if(IsInBubble())
		return;

	counterGo = Asset::LoadPrefab<GameEffectCounter>(carrierBallPanel ? carrierBallPanel : node, "effect", "round_badge");
	if(!counterGo)
		return;

	if(carrierBallPanel)
		counterGo->node->localPos = {214, -70};
	counterGo->AppareEffect(Config::Str("string_boss_round"));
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

void BossPanel::CountAhead(EarlyCount count)
{
	const float seconds = count.seconds.Length() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS;
	After(count.seconds.from, [this, fraction = count.fraction, seconds] {
		const int64_t sum = int64_t(double(gain) * double(fraction));
		CountTo(max(sum, roundGain()), seconds);
	});
}

int64_t BossPanel::roundGain() const { return roundRollingNumberGo ? int64_t(roundRollingNumberGo->gain()) : 0; }

float BossPanel::SecondsToFullSum() const
{
	constexpr double READING_SECONDS = 1.5;
	return float(bigWinTime - READING_SECONDS - Time::GameTime());
}

// The panel is centred together with the face that stands out of it on the left.
Vec2 BossPanel::ReserveBossPanelPlace()
{
	constexpr float FACE_OVERHANG = 52;
	return ReservePanelPlace() + (IsInBubble() ? Vec2{} : Vec2{FACE_OVERHANG / 2, 0});
}

Vec2 BossPanel::ReservePlaceOverSeat(PartOverSeat part)
{
	constexpr Vec2 BALL_SIZE{0, 110};
	// Heights over the edge of the table.
	constexpr float PANEL_HEIGHT = 180, BALL_HEIGHT = 285;
	if(IsInBubble())
		return part == BALL ? Vec2{} : ReservePanelPlace();
	// The boss comes without a ball, and its sum is shown below it.
	if(!ComesInBall()) {
		const Vec2 size = PANEL_SIZE * HOME_SCALE;
		return WinPanelPlaces::Reserve(node, size, {Position::GetPositionOverSeatUI(RelativeSeat(), PANEL_HEIGHT, size.x)});
	}
	const float middleHeight = PANEL_HEIGHT + BALL_SIZE.y / 2;
	const Vec2 middle = WinPanelPlaces::ReserveOverSeat(node, PANEL_SIZE + BALL_SIZE, RelativeSeat(), middleHeight);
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
	RunAction(carrierBallPanel, MoveTo(0.4f, ReserveBossPanelPlace())->Ease(EaseType::CubicOut));
}

void BossPanel::_PanelRecovery()
{
	if(!carrierBallPanel)
		return;

	const Vec2 home = ReservePlaceOverSeat(PANEL);
	const float scale = IsInBubble() ? 1 : HOME_SCALE;
	if(!IsInBubble()) {
		// Nothing comes into its way.
		const Vec2 from = carrierBallPanel->localPos.Flat();
		const Vec2 way{abs(home.x - from.x), abs(home.y - from.y)};
		WinPanelPlaces::Reserve(node, PANEL_SIZE + way, {(from + home) * 0.5f});
	}
	RunAction(carrierBallPanel,
		Sequence({
			DelayTime(1.5f),
			Spawn({MoveTo(2, home)->Ease(EaseType::CubicOut), ScaleBy(2, scale)->Ease(EaseType::CubicOut)}),
			DelayTime(2),
			CanvasGroupAlphaFadeTo(0.3f, 0),
			RemoveSelf(),
		}));
}

void BossPanel::HideCounter()
{
	constexpr float SHRINK_SECONDS = 0.2f;
	if(!counterGo)
		return;
	RunAction(counterGo->node, ScaleTo(SHRINK_SECONDS, 0));
}

void BossPanel::FadeIn(Ref<Node> part)
{
	part->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(part, CanvasGroupAlphaFadeTo(1, 1));
}

bool BossPanel::EnsurePanel()
{
	if(!carrierBallPanel)
		carrierBallPanel = LoadPanel("panel_" + to_string(fishResId()));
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
		roundRollingNumberGo->node->localPos.x = 0;
		NarrowPanel(roundRollingNumberGo->node);
	}
	else if(!ComesInBall()) {
		// What others bring keeps off the amounts beside the panel.
		const Ref<Node> amounts = roundRollingNumberGo->root;
		WinPanelPlaces::Reserve(amounts, roundRollingNumberGo->flashTextGo->size, {Position::GetNodePositionUI(*amounts)});
	}
	return true;
}

REFLECT(BossPanel, TableShow) {}
}
