#include "BossPresentation.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/fish/effects/ScoreEffects.h"
#include "client/fish/effects/WinPresentation.h"
#include "client/fish/places/WinPanelPlaces.h"

using namespace std;

namespace Rivu {
Ref<Node> BossPresentation::LoadPart(const Text &name, Vec2 at, optional<float> seconds)
{
	Ref<Node> part = name.empty() ? nullptr : Load(name, at, seconds);
	if(part)
		KeepPanelInFront();
	else
		Log::Warning(name + " == null :" + to_string(fishId));
	return part;
}

Ref<Node> BossPresentation::LoadStagePart(const Text &name, optional<float> seconds)
{
	Ref<Node> part = LoadPart(name, {}, seconds);
	if(part) {
		FitToStage(part);
		KeepPanelInFront();
	}
	return part;
}

Ref<Node> BossPresentation::Burst(const Text &name)
{
	constexpr float BURST_SECONDS = 5;
	PlaySound("explode");
	return LoadBurst(name, BURST_SECONDS);
}

Ref<Node> BossPresentation::LoadBurst(const Text &name, float seconds)
{
	Ref<Node> burst = LoadStagePart(name, seconds);
	Ref<Node> behind = partOnStage ? partOnStage->Find("bursts") : nullptr;
	if(burst && behind)
		burst->AttachTo(behind);
	return burst;
}

Ref<Node> BossPresentation::ShrinkInBubble(Ref<Node> part, float scale)
{
	if(part && IsInBubble())
		part->localScale = part->localScale * scale;
	return part;
}

Ref<Node> BossPresentation::PutOnStage(Ref<Node> part, float overlap)
{
	Ref<Node> before = partOnStage;
	partOnStage = part;
	if(before && before != part)
		Destroy(before, overlap);
	return part;
}

void BossPresentation::ShowFallenBoss()
{
	if(Ref<Node> boss = PutOnStage(LoadPart("boss_himself", BOSS_PLACE))) {
		SetBossPicture(boss, bossPicture, fishResId);
		FitToStage(boss);
	}
}

// The boss is loaded later, in front of the rays.
void BossPresentation::ShowRays(Vec2 at)
{
	if(Ref<Node> ray = LoadPart("drop_ray", at, 3))
		FitToStage(ray);
}

void BossPresentation::FadeIn(Ref<Node> part)
{
	part->GetOrAdd<CanvasGroup>()->alpha = 0;
	RunAction(part, CanvasGroupAlphaFadeTo(1, 1));
}

void BossPresentation::FadeMask(Ref<Node> &mask, const char *state)
{
	constexpr float FADE_SECONDS = 1;
	if(!mask)
		return;
	if(Ref<Animator> animator = mask->FindFirst<Animator>())
		animator->Play(state);
	Destroy(exchange(mask, nullptr), FADE_SECONDS);
}

void BossPresentation::PlayBossSound(const char *suffix) { PlaySound("boss_" + to_string(fishResId) + suffix); }

void BossPresentation::Cheer()
{
	constexpr float DELAY_SECONDS = 0.5f;
	constexpr float INTERVAL_SECONDS = 2.4f;
	constexpr float GROWTH_SECONDS = 0.3f;
	constexpr float GROWN_SCALE = 1.09f;
	const bool isCheered = IsCheered();
	PutOnStage(ShowCheering(bossPicture, fishResId), 0.3f);
	KeepPanelInFront();
	if(isCheered || IsInBubble())
		return;

	HideCounter();
	auto give = [this] {
		ThrowGold();
		if(!partOnStage)
			return;
		if(Ref<Node> boss = partOnStage->Find("him"))
			RunAction(boss, ScaleBy(GROWTH_SECONDS, GROWN_SCALE)->Ease(EaseType::BackOut));
	};
	for(float moment = DELAY_SECONDS; moment < SecondsToFullSum(); moment += INTERVAL_SECONDS)
		After(moment, give);
}

void BossPresentation::_CarrierBallPanel()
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

// The round counter rises on the right end of the score.
void BossPresentation::_CounterEffect()
{
	if(IsInBubble())
		return;

	counterGo = Asset::LoadPrefab<GameEffectCounter>(carrierBallPanel ? carrierBallPanel : node, "effect", "round_badge");
	if(!counterGo)
		return;

	if(carrierBallPanel)
		counterGo->node->localPos = {214, -70};
	counterGo->caption = Config::Str("string_boss_round");
	counterGo->AppareEffect();
	RunAction(counterGo->node, MoveBy(0.5f, {0, 70})->Ease(EaseType::CubicOut));
}

// The cheering figures need the counter's place: it goes back behind the score.
void BossPresentation::HideCounter()
{
	constexpr float SHRINK_SECONDS = 0.2f;
	constexpr float HIDDEN_SCALE = 0.5f;
	if(!counterGo || !carrierBallPanel)
		return;
	counterGo->node->ToFirst();
	RunAction(counterGo->node, Spawn({MoveTo(SHRINK_SECONDS, Vec2{}), ScaleTo(SHRINK_SECONDS, HIDDEN_SCALE)}));
}

void BossPresentation::CountTo(int64_t sum, float seconds)
{
	// The count to the full gain ends just before the big win.
	if(sum == gain)
		seconds = max(seconds, SecondsToFullSum() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS);
	if(EnsureRoundNumber())
		roundRollingNumberGo->StartRolling(sum, seconds);
}

void BossPresentation::CountAhead(EarlyCount count)
{
	const float seconds = count.seconds.Length() - GameEffectBossPanelRoundGain::COINS_FLIGHT_SECONDS;
	After(count.seconds.from, [this, fraction = count.fraction, seconds] {
		const int64_t sum = int64_t(double(gain) * double(fraction));
		CountTo(max(sum, roundGain()), seconds);
	});
}

int64_t BossPresentation::roundGain() const { return roundRollingNumberGo ? int64_t(roundRollingNumberGo->gain) : 0; }

float BossPresentation::SecondsToFullSum() const
{
	constexpr double READING_SECONDS = 1;
	return float(bigWinTime - READING_SECONDS - Time::GameTime());
}

// The panel is centred together with the face that stands out of it on the left.
Vec2 BossPresentation::ReserveBossPanelPlace()
{
	constexpr float FACE_OVERHANG = 52;
	return ReservePanelPlace() + (IsInBubble() ? Vec2{} : Vec2{FACE_OVERHANG / 2, 0});
}

Vec2 BossPresentation::ReservePlaceOverSeat(PartOverSeat part)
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
	const float middleHeight = PANEL_HEIGHT + BALL_SIZE.y / 2;
	const Vec2 middle = WinPanelPlaces::ReserveOverSeat(node, PANEL_SIZE + BALL_SIZE, RelativeSeat(), middleHeight);
	return middle + Position::Inward(RelativeSeat()) * ((part == BALL ? BALL_HEIGHT : PANEL_HEIGHT) - middleHeight);
}

void BossPresentation::KeepPanelInFront()
{
	if(carrierBallPanel)
		carrierBallPanel->ToLast();
}

void BossPresentation::BringPanelBack()
{
	if(IsInBubble() || !carrierBallPanel || ComesInBall())
		return;
	RunAction(carrierBallPanel, MoveTo(0.4f, ReserveBossPanelPlace())->Ease(EaseType::CubicOut));
}

void BossPresentation::_PanelRecovery()
{
	if(!carrierBallPanel)
		return;

	RunAction(carrierBallPanel,
		Sequence({
			DelayTime(1.5f),
			MoveTo(2, ReservePlaceOverSeat(PANEL))->Ease(EaseType::CubicOut),
			DelayTime(2),
			CanvasGroupAlphaFadeTo(0.3f, 0),
			RemoveSelf(),
		}));
}

bool BossPresentation::EnsurePanel()
{
	if(!carrierBallPanel)
		carrierBallPanel = Load("panel_" + to_string(fishResId));
	return bool(carrierBallPanel);
}

bool BossPresentation::EnsureRoundNumber()
{
	if(roundRollingNumberGo || !EnsurePanel())
		return bool(roundRollingNumberGo);

	roundRollingNumberGo = Asset::LoadPrefab<GameEffectBossPanelRoundGain>(carrierBallPanel, "effect", "panel_round_rolling_number");
	if(!roundRollingNumberGo)
		return false;

	roundRollingNumberGo->bossId = fishId;
	WinPresentation::MakeOthersSilver(roundRollingNumberGo->node, seatId);
	if(IsInBubble()) {
		roundRollingNumberGo->node->localPos.x = 0;
		NarrowPanel(roundRollingNumberGo->node);
	}
	return true;
}

REFLECT(BossPresentation, TableShow) {}
}
