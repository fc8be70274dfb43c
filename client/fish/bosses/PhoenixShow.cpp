/*
 * Runs the phoenix's show from the catch to the big win. A catch fills the counter and plays timed
 * entrances, the last of which brings the badge and starts a chain: NextStage draws a stage, and
 * the stage's action calls NextStage again. A beat goes through CountOn, which moves the counter
 * and then refreshes the badge, the flying coins and the rolling sum from it. At the cap or the
 * time limit, FinalStage raises the cap and counts the rest, while PlayFinalEffect times the end.
 * InitData must come before PlayEffect, since the panel and the stages read the counter.
 */
#include "PhoenixShow.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/tables/Weapons.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float FRAME_SECONDS = 1.f / 30;
	// A full hundred stays for longer.
	constexpr float HUNDRED_SECONDS = 2.f / 3;
	constexpr float CALM_SPARKS = 4, WILD_SPARKS = 12;
}

void GameEffectFish1501::OnEventCatchBoss(const BossCaught &caught)
{
	if(!BeginIfCaught(caught))
		return;
	PlayLastHit();
	InitData();
	PlayEffect();
}

void GameEffectFish1501::_CarrierBallPanel()
{
	// The fraction is what the counter starts with: a gain of 5000 at 10 a shot begins with 50 of
	// 500 points, so 0.1. The max keeps a gain of zero from dividing by zero.
	CountAhead({.seconds = 6.5f, .fraction = float(counter.Coins()) / float(max(gain, int64_t(1)))});
	GameEffectBossBase::_CarrierBallPanel();
	if(!carrierBallPanel)
		return;
	gainText = carrierBallPanel->FindFirst<CountUpLabel>(WITH_HIDDEN);
	gainTextMask = carrierBallPanel->Find("mask");
	if(gainTextMask)
		gainTextMask->SetActive(false);
}

void GameEffectFish1501::_CaleExplodeFish()
{
	if(ReportsHits())
		NetSender::PloenixExplode(fishId(), FishesIn({.radius = 10, .interval = 2}), seatId());
}

void GameEffectFish1501::InitData()
{
	// The multiple is at least 1 because PhoenixCounter divides the gain by it.
	counter = PhoenixCounter(gain, max(Config::weapons.Get(catchWeaponId(), &Config::Weapon::multiple), 1));
	// The points the counter starts with are taken as shown, so the flying coins tell only what
	// the beats add.
	shownScore = counter.Score();
}

// Each entrance is measured from this call and not from the one before, so moving one does not
// shift the rest. The carrier goes at 5.5 s, once the phoenix has come at 4 s.
void GameEffectFish1501::PlayEffect()
{
	constexpr float CARRIER_AT_SECONDS = 1.5f;
	constexpr float PHOENIX_AT_SECONDS = 4;
	constexpr float GLOW_AT_SECONDS = 5.5f;
	constexpr float COMBO_AT_SECONDS = 7;

	After(PANEL_AT_SECONDS, [this] { _CarrierBallPanel(); });
	After(CARRIER_AT_SECONDS, [this] { _CarrierEffect(BOSS_PLACE); });
	After(PHOENIX_AT_SECONDS, [this] { PutOnStage(GrowOnTablet(ShrinkInBubble(Burst("effect_explode_fh"), 0.6f)), 1.5f); });
	After(GLOW_AT_SECONDS, [this] {
		PlayScreenEffect();
		Shake({.seconds = 2, .strength = 0.08f});
		RemoveCarrier();
	});
	After(COMBO_AT_SECONDS, [this] { PlayComboEffect(); });
}

void GameEffectFish1501::PlayComboEffect()
{
	constexpr float COUNTER_AT_SECONDS = 0.4f, SUM_AT_SECONDS = 0.75f;
	constexpr Vec2 END_OF_PLATE{190, 0};
	// With its greatest beat.
	constexpr Vec2 BADGE_SIZE{260, 190};
	comboStartTime = Time::GameTime();
	circlingPhoenix = CirclingPhoenix(PutOnStage(GrowOnTablet(ShrinkInBubble(LoadStagePart("effect_prefab_fh"), 0.75f))));
	// The badge hangs on the panel and moves with it. Without a panel there is no badge, and the
	// show goes straight to FinalStage.
	ComboPanel = carrierBallPanel ? Asset::LoadPrefab(carrierBallPanel, "effect", "1501_combo") : nullptr;
	PlaySound("boss_1501_bonus_single");
	if(!ComboPanel)
		return FinalStage();

	scoreText = ComboPanel->FindFirst<LabelBase>(WITH_HIDDEN);
	ShowScore();
	comboTextEffect = ComboPanel->Find("lightning");
	// In a bubble, the counter would be unreadable.
	if(IsInBubble())
		ComboPanel->Find("badge")->SetActive(false);
	ComboPanel->localPos = END_OF_PLATE;
	// The middle of the reserved place lies half the width, 130, to the right of the node, so
	// localPos must be set before it is read here.
	if(!IsInBubble())
		WinPanelPlaces::Reserve(ComboPanel, BADGE_SIZE, {Position::GetNodePositionUI(*ComboPanel) + Vec2{BADGE_SIZE.x / 2, 0}});
	ComboPanel->localScale = {0, 0, 1};

	RunAction(ComboPanel,
		Sequence({
			DelayTime(COUNTER_AT_SECONDS),
			ScaleTo(0.1f, 1.1f),
			ScaleTo(FRAME_SECONDS, 1),
			CallFunc(this, &GameEffectFish1501::NextStage),
		}));

	After(SUM_AT_SECONDS, [this] {
		if(gainTextMask)
			gainTextMask->SetActive(true);
	});
}

void GameEffectFish1501::NextStage()
{
	constexpr float MULTIPLE_CHANCE = 0.15f, DOUBLE_CHANCE = 0.25f;
	constexpr int64_t MIN_MULTIPLE_SCORE = 15, LIGHTNING_SCORE = 300;
	// How long the phoenix counts before the last blow, on the stage and in a small show.
	constexpr double MAX_SECONDS = 18, MAX_SMALL_SECONDS = 1;
	if(counter.Score() >= LIGHTNING_SCORE && comboTextEffect)
		comboTextEffect->SetActive(true);
	// The time is looked at between stages only. A MultipleStage begun just before the limit may
	// run on for nearly 5 s.
	const bool isTimeOver = Time::GameTime() - comboStartTime > (IsInBubble() ? MAX_SMALL_SECONDS : MAX_SECONDS);
	// No stage may count with nothing left. A total of 20 starts at 2 with a cap of 20 - 30 = -10,
	// and CountOn would pull the score down to that. FinalStage raises the cap first.
	if(counter.ScoreLeft() <= 0 || isTimeOver)
		return FinalStage();

	const float chance = Random::Range(0.f, 1.f);
	if(chance < MULTIPLE_CHANCE && counter.Score() >= MIN_MULTIPLE_SCORE)
		MultipleStage();
	else if(chance < MULTIPLE_CHANCE + DOUBLE_CHANCE)
		DoubleStage();
	else
		SingleStage();
}

void GameEffectFish1501::SingleStage()
{
	Pulse pulse{.size = 1.15f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = Random::Range(0.1f, 0.2f)};
	float pause = Random::Range(2 * FRAME_SECONDS, 5 * FRAME_SECONDS);
	if(counter.ReachesHundred()) {
		pulse.size = 1.5f;
		pulse.shrinkSeconds = HUNDRED_SECONDS;
		pause = 2 * FRAME_SECONDS;
	}

	Actions beats;
	AddBeat(beats, pulse, counter.GetSingleComboMultiple() * counter.StepScore());
	beats.push_back(DelayTime(pause));
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	circlingPhoenix.SetSparkRate(CALM_SPARKS);
}

void GameEffectFish1501::DoubleStage()
{
	const Pulse pulse{.size = 1.1f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = counter.ReachesHundred() ? HUNDRED_SECONDS : 0.1f};
	Actions beats;
	for(int i = Random::Range(2, 4); i > 0; --i)
		AddBeat(beats, pulse, counter.StepScore());
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	circlingPhoenix.SetSparkRate(CALM_SPARKS);
}

void GameEffectFish1501::MultipleStage()
{
	constexpr int SLOW_BEATS = 6;
	Actions beats;
	for(int i = 0; i < SLOW_BEATS; ++i)
		AddBeat(beats, {.size = 1.1f, .growSeconds = 2 * FRAME_SECONDS, .shrinkSeconds = 5 * FRAME_SECONDS}, counter.StepScore());
	beats.push_back(CallFunc(this, [this] {
		circlingPhoenix.SetSparkRate(WILD_SPARKS);
		Shake({.seconds = 3, .strength = 0.05f});
	}));

	const int64_t score = counter.GetComboMultiple() * counter.StepScore();
	// With a total of 500 a quick beat counts 4. At 390 points 20 are left below the cap of 410,
	// and 20 / 4 - 6 = -1, so the slow beats are followed by no quick ones.
	const int64_t beatsLeft = counter.ScoreLeft() / score - SLOW_BEATS;
	for(int64_t i = min<int64_t>(Random::Range(19, 30), beatsLeft); i > 0; --i)
		AddBeat(beats, {.size = 1.6f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = 2 * FRAME_SECONDS}, score);

	beats.push_back(ScaleTo(0.5f, 1));
	beats.push_back(CallFunc(this, [this] {
		Audio::StopEffect("boss_1501_bonus");
		PlaySound("boss_1501_bonus_single");
		NextStage();
	}));

	RunAction(ComboPanel, Sequence(beats));
	PlaySmallExplodeEffect();
}

// Changes the single sound for that of the series; the end of MultipleStage changes it back.
void GameEffectFish1501::PlaySmallExplodeEffect()
{
	constexpr int AT_ANY_ANGLE = 1;
	constexpr float FIRE_SECONDS = 1.5f;
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus");
	const int variant = Random::Range(1, 4);
	Ref<Node> fire = LoadBurst("effect_prefab_fh00_" + to_string(variant), FIRE_SECONDS);
	if(fire && variant == AT_ANY_ANGLE)
		fire->localEuler.z = float(Random::Range(0, 360));
	After(FIRE_SECONDS, [this] { LoadBurst("effect_explode_fh00_1", 3); });
}

void GameEffectFish1501::FinalStage()
{
	constexpr int64_t BEAT_COUNT = 30;
	// The cap has to rise before ScoreLeft() is read below, or the beats would be planned without
	// the last part.
	counter.BeginLastBlow();
	PlayFinalEffect();
	Audio::StopEffect("boss_1501_bonus");
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus_last");

	// Without a badge there are no beats, but PlayFinalEffect still brings the sum to its full
	// value.
	if(!ComboPanel)
		return;

	const int64_t scoreLeft = counter.ScoreLeft(), minScore = counter.GetFinalMultiple() / BEAT_COUNT;
	// With 90 left of 500, a beat counts 3; 29 beats make 87, and the closing call adds the last
	// 3. They are over after about 4.4 s, ahead of the 5 s at which PlayFinalEffect finishes the
	// counter. Longer beats or more of them would break that order.
	const int64_t score = max((scoreLeft + BEAT_COUNT - 1) / BEAT_COUNT, minScore);

	auto shake = [this] { Shake({.seconds = 3, .strength = 0.05f}); };
	Actions beats{DelayTime(2.4f), CallFunc(this, shake), ScaleTo(FRAME_SECONDS, 1.3f)};
	for(int64_t i = scoreLeft / score - 1; i > 0; --i)
		AddBeat(beats, {.size = 1.45f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = FRAME_SECONDS}, score);
	beats.push_back(CallFunc(this, [this] {
		// Read when the action gets here, so it takes just what the rounded beats have left.
		CountOn(counter.ScoreLeft());
		Audio::StopEffect("boss_1501_bonus_last");
	}));
	beats.push_back(ScaleTo(FRAME_SECONDS, 1.8f));
	beats.push_back(DelayTime(2 * FRAME_SECONDS));
	beats.push_back(ScaleTo(1.2f, 1));

	RunAction(ComboPanel, Sequence(beats));
}

void GameEffectFish1501::PlayFinalEffect()
{
	constexpr float LAST_BLOW_AT_SECONDS = 2;
	constexpr float BURST_AT_SECONDS = 3.5f;
	constexpr float FULL_SUM_AT_SECONDS = 5;
	constexpr float LANDING_AT_SECONDS = 6.2f;
	constexpr float CHEER_AT_SECONDS = 7;
	constexpr float FIGHT_OVER_AT_SECONDS = 8.5f;
	constexpr float FADE_AT_SECONDS = 10;
	// At another's seat the big win at 9.5 s comes before the fade at 10 s. The node lives on
	// until 10.5 s, which leaves the fade its 0.3 s.
	const float bigWinAt = Game::IsOthersSeat(seatId()) ? 9.5f : 13;

	GrowOnTablet(ShrinkInBubble(LoadStagePart("effect_explode_fh01", 7), 0.45f));
	circlingPhoenix.Hide({.waitSeconds = LAST_BLOW_AT_SECONDS, .seconds = 2.7f});
	After(LAST_BLOW_AT_SECONDS, [this] {
		Shake({.seconds = 4, .strength = 0.1f});
		circlingPhoenix.RemoveSparks();
	});
	After(BURST_AT_SECONDS, [this] { _CaleExplodeFish(); });
	After(FULL_SUM_AT_SECONDS, [this] {
		// From here Coins() is the exact gain. A gain of 5005 at 10 a shot has 500 points, which
		// at 10 each would make only 5000.
		counter.Finish();
		SetGainRollingNumber();
	});
	After(LANDING_AT_SECONDS, [this] { circlingPhoenix.LandAt(BOSS_PLACE); });
	After(CHEER_AT_SECONDS, [this] { Cheer(); });

	After(FIGHT_OVER_AT_SECONDS, [this] {
		_PanelRecovery();
		BGMusicEnd();
		AnnounceEnd();
	});
	After(FADE_AT_SECONDS, [this] {
		DisPlayScreenEffect();
		if(ComboPanel)
			FadeAndRemove(ComboPanel, {.seconds = 0.3f});
	});

	// Takes the same moment as the BigWin() call below; change the two together.
	ExpectBigWinIn(bigWinAt);
	After(bigWinAt - 1, [this] {
		if(roundRollingNumberGo())
			roundRollingNumberGo()->_NumberTextRollingEnd();
	});
	After(bigWinAt, [this] {
		BigWin(carrierBallPanel);
		LeaveLand(0);
		Destroy(node, 1);
	});
}

void GameEffectFish1501::AddBeat(Actions &actions, Pulse pulse, int64_t score)
{
	actions.push_back(CallFunc(this, [this, score] { CountOn(score); }));
	actions.push_back(ScaleTo(pulse.growSeconds, pulse.size));
	actions.push_back(ScaleTo(pulse.shrinkSeconds, 1));
}

void GameEffectFish1501::CountOn(int64_t score)
{
	counter.CountOn(score);
	ShowScore();
	FakeGoldFly();
	SetGainRollingNumber();
}

void GameEffectFish1501::ShowScore()
{
	if(scoreText)
		scoreText->text = "x" + to_string(counter.Score());
}

void GameEffectFish1501::FakeGoldFly()
{
	constexpr float COINS_HEIGHT = 78, MAX_SCALE = 1.25f;
	constexpr float SHOWN_SECONDS = 1.5f;
	constexpr float BUBBLE_SCALE = 0.45f;
	const int64_t newScore = counter.Score() - shownScore;
	// With a total of 500 a step is 2, so coins fly once 6 new points have come. Fewer stay in the
	// difference to shownScore and join the next amount.
	if(newScore < 3 * counter.StepScore())
		return;

	const Vec2 anywhere{float(Random::Range(-480, 481)), float(Random::Range(-200, 241))};
	Ref<Node> coins = Load("1501_fakegold");
	if(!coins)
		return;

	Ref<LabelBase> text = coins->FindFirst<LabelBase>(WITH_HIDDEN);
	if(text)
		text->text = "+" + Numbers::Format(counter.CoinsOf(newScore));

	optional<Vec2> point;
	if(IsInBubble()) {
		// The text would be unreadable there.
		if(text)
			text->node->SetActive(false);
		FitToStage(coins);
		coins->ToFirst();
		point = anywhere * BUBBLE_SCALE;
	}
	else {
		// Asks for room at the greatest size of the appearance: a height of 78 * 1.25 = 97.5.
		const Vec2 size{text ? text->PreferredWidth() : COINS_HEIGHT, COINS_HEIGHT};
		point = PassingPlaces::TakeNear({.owner = coins, .at = anywhere, .size = size * MAX_SCALE}, SHOWN_SECONDS);
	}

	// The next amount includes these coins.
	if(!point)
		return Destroy(coins);
	coins->localPos = *point;

	shownScore = counter.Score();
	coins->localScale = {0, 0, 1};
	Obj<GAction> appear = Sequence({
		ScaleTo(5 * FRAME_SECONDS, MAX_SCALE)->Ease(EaseType::QuadOut),
		DelayTime(FRAME_SECONDS),
		ScaleTo(0.1f, 1),
	});
	Obj<GAction> disappear = Sequence({ScaleTo(0.1f, 1.2f), ScaleTo(0.2f, 0)});
	RunAction(coins, Sequence({appear, DelayTime(1), disappear, RemoveSelf()}));
}

void GameEffectFish1501::SetGainRollingNumber()
{
	constexpr float ROLL_SECONDS = 2;
	if(!gainText)
		return;
	// While the counter runs, each beat gives the roll a new goal. Once it is finished, the roll
	// takes the time that SecondsToFullSum() gives.
	gainText->Roll(counter.Coins(), counter.IsFinished() ? SecondsToFullSum() : ROLL_SECONDS);
}

REFLECT(GameEffectFish1501, GameEffectBossBase) {}
}
