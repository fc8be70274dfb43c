/*
 * Counts the value of a catch upward in beats on a panel. InitData turns the gain into a score in
 * shots, PlayEffect sets the opening by time, and PlayComboEffect starts a loop: NextStage picks a
 * stage, whose list of beats ends by calling NextStage again. When little is left or the time is
 * up, FinalStage counts the rest, and the timers of PlayFinalEffect close the show. The coins on
 * the table and the sum on the panel both follow curScore.
 */
#include "GameEffectFish1501.h"

#include "Game.h"
#include "GameEffectBossPanelRoundGain.h"
#include "Numbers.h"
#include "OthersWins.h"
#include "Particles.h"
#include "Random.h"
#include "RollingNumber.h"
#include "View.h"
#include "Weapons.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float FRAME_SECONDS = 1.f / 30;
	// How long the phoenix counts before the last blow, on the stage and in a small show.
	constexpr double MAX_COMBO_SECONDS = 18, MAX_SMALL_COMBO_SECONDS = 1;
	constexpr int64_t LAST_BLOW_STEPS = 30;
	// Up to this score, the counter counts in ones.
	constexpr int64_t SINGLE_STEP_SCORE = 200;
	constexpr int64_t LIGHTNING_SCORE = 300;
	// A full hundred stays for longer.
	constexpr float HUNDRED_SECONDS = 2.f / 3;
}

void GameEffectFish1501::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;
	PlayLastHit();
	// Must come before any stage: the stages and the panel divide by totalScore and by steps made
	// from stepScore, and InitData keeps both at 1 or more.
	InitData();
	PlayEffect();
}

void GameEffectFish1501::InitData()
{
	weaponMultiple = max(Config::weapons.Get(catchWeaponId, &Config::Weapon::multiple), 1);
	totalScore = max(gain / weaponMultiple, int64_t(1));
	// A gain of 100000 at a price of 100 gives a score of 1000 and steps of 5. As the division
	// rounds down, scores below 400 keep steps of 1.
	stepScore = max(totalScore / SINGLE_STEP_SCORE, int64_t(1));
}

void GameEffectFish1501::PlayEffect()
{
	// All moments count from the catch, not from each other. The panel comes at 1.5 seconds, so
	// its number has been looked up long before the counting starts at 7.
	After(1.5f, [this] {
		_CarrierEffect(BOSS_PLACE);
		_CarrierBallPanel();
	});
	After(4, [this] { PutOnStage(ShrinkInBubble(Burst("effect_explode_fh"), 0.6f), 1.5f); });
	After(5.5f, [this] {
		PlayScreenEffect();
		Shake({.seconds = 2, .strength = 0.08f});
		if(carrierGo)
			Destroy(carrierGo);
	});
	After(7, [this] { PlayComboEffect(); });
}

void GameEffectFish1501::_CarrierBallPanel()
{
	// The base class goes first, as the number and its mask are looked up in the panel that it
	// leaves in carrierBallPanel. Without a panel, gainText stays null and SetGainRollingNumber
	// does nothing.
	GameEffectBossBase::_CarrierBallPanel();
	if(!carrierBallPanel)
		return;
	gainText = carrierBallPanel->FindFirst<RollingNumber>(true);
	gainTextMask = carrierBallPanel->Find("mask");
	if(gainTextMask)
		gainTextMask->SetActive(false);
}

void GameEffectFish1501::PlayComboEffect()
{
	comboStartTime = Time::GameTime();
	circling = ShrinkInBubble(LoadPart("effect_prefab_fh", "comboEffect"), 0.75f);
	if(circling)
		comboEffect = circling->ChildCount() ? circling->Child(0)->FindFirst<ParticleSystem>(true) : nullptr;

	ComboPanel = PutOnStage(LoadPart("1501_combo", "ComboPanel"));
	PlaySound("boss_1501_bonus_single");
	// The beats run as actions on this panel. Without it no stage could call the next one, so the
	// show goes straight to its end.
	if(!ComboPanel)
		return FinalStage();

	scoreText = ComboPanel->FindFirst<LabelBase>(true);
	comboTextEffect = ComboPanel->Find("lightning");
	// In a bubble, the counter would be unreadable and cover the phoenix.
	if(IsInBubble() && scoreText)
		scoreText->node->SetActive(false);
	ComboPanel->localScale = {0, 0, 1};

	// The counter pops up from nothing, and the last action, after about half a second, starts the
	// loop of stages.
	RunAction(ComboPanel,
		Sequence({
			DelayTime(0.4f),
			ScaleTo(0.1f, 1.1f, 1.1f, 1),
			ScaleTo(FRAME_SECONDS, 1, 1, 1),
			CallFunc(this, &GameEffectFish1501::NextStage),
		}));

	After(0.75f, [this] {
		if(gainTextMask)
			gainTextMask->SetActive(true);
	});
}

void GameEffectFish1501::NextStage()
{
	if(curScore >= LIGHTNING_SCORE && comboTextEffect)
		comboTextEffect->SetActive(true);
	const double maxSeconds = IsInBubble() ? MAX_SMALL_COMBO_SECONDS : MAX_COMBO_SECONDS;
	// A score of 500 keeps 90 for the end, so the loop stops at 410. A score of 20 gives a limit
	// below zero, and the last blow follows at once.
	if(curScore >= totalScore - GetFinalMultiple() || Time::GameTime() - comboStartTime > maxSeconds)
		return FinalStage();

	constexpr float MULTIPLE_CHANCE = 0.15f, DOUBLE_CHANCE = 0.25f;
	constexpr int64_t MIN_MULTIPLE_SCORE = 15;
	const float chance = Random::Range(0.f, 1.f);
	// Below 15 points, a draw under 0.15 falls through to the next case. Double stages thus have a
	// chance of 40 percent at first and 25 percent later, while single ones stay at 60.
	if(chance < MULTIPLE_CHANCE && curScore >= MIN_MULTIPLE_SCORE)
		MultipleStage();
	else if(chance < MULTIPLE_CHANCE + DOUBLE_CHANCE)
		DoubleStage();
	else
		SingleStage();
}

// Drawn anew for each single beat and multiplied by stepScore there, so richer catches climb in
// larger and less even steps.
int GameEffectFish1501::GetSingleComboMultiple() const
{
	if(totalScore < 200)
		return 1;
	if(totalScore < 300)
		return Random::Range(1, 3);
	return totalScore < 400 ? Random::Range(2, 4) : Random::Range(3, 5);
}

// The part of the score that is kept for the last blow. NextStage, Count and MultipleStage all
// subtract it, so they must go on using the same value, or the loop would stop at another score
// than the one the counter is held at.
int GameEffectFish1501::GetFinalMultiple() const
{
	if(totalScore < 200)
		return 30;
	return totalScore < 400 ? 60 : 90;
}

// Adds a step and passes the new score on to the coins and the panel. While SecondsToBigWin() is
// not above zero, the score is held below the part kept for the end: 410 of 500. After that the
// limit is the full score, so that Count(totalScore) lands exactly on it from anywhere.
void GameEffectFish1501::Count(int64_t step)
{
	// Keeps the greatest part for the last blow.
	curScore = min(curScore + step, SecondsToBigWin() > 0 ? totalScore : totalScore - GetFinalMultiple());
	if(scoreText)
		scoreText->text = "x" + to_string(curScore);
	FakeGoldFly();
	SetGainRollingNumber();
}

// The number changes first and then swells. Nothing is counted while the list is built, so
// curScore keeps its old value until the sequence runs, and a stage has to plan all its beats from
// that value.
void GameEffectFish1501::AddBeat(Actions &actions, Pulse pulse, int64_t step)
{
	actions.push_back(CallFunc(this, [this, step] { Count(step); }));
	actions.push_back(ScaleTo(pulse.growSeconds, pulse.size, pulse.size, 1));
	actions.push_back(ScaleTo(pulse.shrinkSeconds, 1, 1, 1));
}

void GameEffectFish1501::SetSparkRate(float perSecond)
{
	if(comboEffect)
		comboEffect->emissionRate = perSecond;
}

void GameEffectFish1501::SingleStage()
{
	Pulse pulse{.size = 1.15f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = Random::Range(0.1f, 0.2f)};
	float pause = Random::Range(2 * FRAME_SECONDS, 5 * FRAME_SECONDS);
	if(ReachesHundred()) {
		pulse.size = 1.5f;
		pulse.shrinkSeconds = HUNDRED_SECONDS;
		pause = 2 * FRAME_SECONDS;
	}
	Actions beats;
	AddBeat(beats, pulse, GetSingleComboMultiple() * stepScore);
	beats.push_back(DelayTime(pause));
	// Hands control back to the loop. A stage that ended without this call would leave the counter
	// standing.
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetSparkRate(4);
}

void GameEffectFish1501::DoubleStage()
{
	const Pulse pulse{.size = 1.1f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = ReachesHundred() ? HUNDRED_SECONDS : 0.1f};
	Actions beats;
	for(int i = Random::Range(2, 4); i > 0; --i)
		AddBeat(beats, pulse, stepScore);
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetSparkRate(4);
}

void GameEffectFish1501::MultipleStage()
{
	constexpr int SLOW_BEATS = 6;
	Actions beats;
	for(int i = 0; i < SLOW_BEATS; ++i)
		AddBeat(beats, {.size = 1.1f, .growSeconds = 2 * FRAME_SECONDS, .shrinkSeconds = 5 * FRAME_SECONDS}, stepScore);
	beats.push_back(CallFunc(this, [this] {
		SetSparkRate(12);
		Shake({.seconds = 3, .strength = 0.05f});
	}));

	// The steps that are left before the last blow.
	const int64_t step = GetComboMultiple() * stepScore;
	// With a score of 1000, 90 kept, 110 counted and a step of 10, this is 800 / 10 - 6 = 74, and
	// the random draw is the smaller number. Near the limit it is zero or less, and the loop below
	// adds no fast beats.
	const int64_t stepsLeft = (totalScore - GetFinalMultiple() - curScore) / step - SLOW_BEATS;
	for(int64_t i = min<int64_t>(Random::Range(19, 30), stepsLeft); i > 0; --i)
		AddBeat(beats, {.size = 1.6f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = 2 * FRAME_SECONDS}, step);

	beats.push_back(ScaleTo(0.5f, 1, 1, 1));
	// PlaySmallExplodeEffect has replaced the single sound by the long one. This changes it back
	// before the next stage.
	beats.push_back(CallFunc(this, [this] {
		Audio::StopEffect("boss_1501_bonus");
		PlaySound("boss_1501_bonus_single");
		NextStage();
	}));

	RunAction(ComboPanel, Sequence(beats));
	PlaySmallExplodeEffect();
}

// A newly loaded part would lie over the counter, so the counter is moved to the last place again.
Ref<Node> GameEffectFish1501::LoadBehindCounter(const Text &name, const char *logName, float seconds)
{
	Ref<Node> part = LoadPart(name, logName, {}, seconds);
	if(ComboPanel)
		ComboPanel->ToLast();
	return part;
}

void GameEffectFish1501::PlaySmallExplodeEffect()
{
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus");
	constexpr int AT_ANY_ANGLE = 1;
	const int variant = Random::Range(1, 4);
	Ref<Node> flight = LoadBehindCounter("effect_prefab_fh00_" + to_string(variant), "flight", 1.5f);
	if(flight && variant == AT_ANY_ANGLE)
		flight->localEuler.z = float(Random::Range(0, 360));
	// The bird begins to fade after 0.25 seconds and is fully back after 1.1, while the flight
	// picture is still there for 1.5.
	HideBird(0.25f, 0.45f);
	After(1.5f, [this] { LoadBehindCounter("effect_explode_fh00_1", "explodeGo", 3); });
}

// Hides the circling phoenix: another picture shows its flight.
void GameEffectFish1501::HideBird(float delay, float seconds)
{
	constexpr float FADE_SECONDS = 0.2f;
	Ref<Node> bird = circling ? circling->Find("bird") : nullptr;
	if(!bird)
		return;
	// The fades below work on the alpha of a CanvasGroup, so the bird needs one before they run.
	bird->GetOrAdd<CanvasGroup>();
	RunAction(bird,
		Sequence({
			DelayTime(delay),
			GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, 0),
			DelayTime(seconds),
			GAction::CanvasGroupAlphaFadeTo(FADE_SECONDS, 1),
		}));
}

// Takes the phoenix to the place where it is cheered next.
void GameEffectFish1501::LandBird()
{
	constexpr float FLIGHT_SECONDS = 0.7f, SHRINK_SECONDS = 0.2f;
	constexpr float SCALE = 0.7f;
	Ref<Node> bird = circling ? circling->Find("bird") : nullptr;
	if(!bird)
		return;
	// An animator that still ran could set the bird's place itself and work against MoveTo.
	bird->Get<Animator>()->SetEnabled(false);
	RunAction(bird, Spawn({MoveTo(FLIGHT_SECONDS, BOSS_PLACE), ScaleTo(SHRINK_SECONDS, SCALE, SCALE, 1)}));
}

void GameEffectFish1501::FinalStage()
{
	// Runs even without a counter, because its timers bring the full sum, the big win and the
	// removal of the node.
	PlayFinalEffect();
	Audio::StopEffect("boss_1501_bonus");
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus_last");

	if(!ComboPanel)
		return;

	// From 410 of 500, 90 are left: the step is 3, and 29 beats leave the last 3 to
	// Count(totalScore). If time ran out at 200 of 1000, the step is 27, and 28 beats leave 44.
	// The smallest step is at least 1, so the division below never meets a zero.
	const int64_t left = totalScore - curScore, minStep = GetFinalMultiple() / LAST_BLOW_STEPS;
	const int64_t step = max((left + LAST_BLOW_STEPS - 1) / LAST_BLOW_STEPS, minStep);

	auto shake = [this] { Shake({.seconds = 3, .strength = 0.05f}); };
	Actions beats{DelayTime(2.4f), CallFunc(this, shake), ScaleTo(FRAME_SECONDS, 1.3f, 1.3f, 1)};
	for(int64_t i = left / step - 1; i > 0; --i)
		AddBeat(beats, {.size = 1.45f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = FRAME_SECONDS}, step);
	beats.push_back(CallFunc(this, [this] {
		Count(totalScore);
		Audio::StopEffect("boss_1501_bonus_last");
	}));
	beats.push_back(ScaleTo(FRAME_SECONDS, 1.8f, 1.8f, 1));
	beats.push_back(DelayTime(2 * FRAME_SECONDS));
	beats.push_back(ScaleTo(1.2f, 1, 1, 1));

	RunAction(ComboPanel, Sequence(beats));
}

void GameEffectFish1501::PlayFinalEffect()
{
	ShrinkInBubble(LoadBehindCounter("effect_explode_fh01", "explodeGo", 7), 0.45f);
	HideBird(1.8f, 2.8f);
	After(2, [this] {
		Shake({.seconds = 4, .strength = 0.1f});
		if(comboEffect)
			Destroy(comboEffect->node);
	});
	After(3.5f, [this] { _CaleExplodeFish(); });
	// Sets the full score by time as well, so the panel gets the whole gain even if no counter has
	// run its beats.
	After(5, [this] {
		curScore = totalScore;
		SetGainRollingNumber();
	});

	After(8.5f, [this] {
		_PanelRecovery();
		BGMusicEnd();
		AnnounceEnd();
	});
	// The flight takes 0.7 seconds, so the bird has landed at 6.9, just before CheerBird at 7.
	After(6.2f, [this] { LandBird(); });
	After(7, [this] { CheerBird(); });

	After(10, [this] {
		DisPlayScreenEffect();
		if(ComboPanel)
			FadeAndRemove(ComboPanel, 0, 0.3f);
	});

	// The node goes one second after the big win. Even the shorter delay keeps it until 10.5
	// seconds, so the timer at 10 still runs.
	const float bigWinDelay = OthersWins::IsOthers(seatId) ? 9.5f : 13;
	// Called at once and not in a timer, since Count and SetGainRollingNumber ask for
	// SecondsToBigWin() during the last beats.
	BigWinIn(bigWinDelay);
	After(bigWinDelay - 1, [this] {
		if(gainText)
			gainText->Pop(1);
	});
	After(bigWinDelay, [this] {
		BigWin(carrierBallPanel);
		Destroy(node, 1);
	});
}

// The counter moves to the side.
void GameEffectFish1501::CheerBird()
{
	constexpr Vec2 BESIDE_BOSS{330, 130};
	constexpr float SECONDS = 0.4f;
	constexpr float SCALE = 0.7f;
	onStage = circling;
	Cheer();
	if(!ComboPanel)
		return;
	ComboPanel->ToLast();
	RunAction(ComboPanel, Spawn({MoveTo(SECONDS, BESIDE_BOSS), ScaleTo(SECONDS, SCALE, SCALE, 1)}));
}

void GameEffectFish1501::_CaleExplodeFish()
{
	if(ReportsHits())
		NetSender::PloenixExplode(fishId, FishesAround({}, 10, 2), seatId);
}

// Shows the coins since the last amount, anywhere on the table.
void GameEffectFish1501::FakeGoldFly()
{
	// With a stepScore of 5, coins appear once the counter is 15 ahead of shownScore. Smaller
	// steps add up until then.
	if(curScore - shownScore < 3 * stepScore)
		return;

	constexpr Vec2 SIZE{150, 50};
	constexpr float SHOWN_SECONDS = 1.5f;
	constexpr float BUBBLE_PART = 0.45f;
	const Vec2 anywhere{float(Random::Range(-480, 481)), float(Random::Range(-200, 241))};
	Ref<Node> coins = Load("1501_fakegold");
	if(!coins)
		return;

	optional<Vec2> point;
	// In a bubble the places shrink to 45 percent, at most about 216 to either side, and the coins
	// go behind the rest. On the stage a free place is searched for, and there may be none.
	if(IsInBubble()) {
		FitToStage(coins);
		coins->ToFirst();
		point = anywhere * BUBBLE_PART;
	}
	else
		point = WinPanelPlaces::PlacePassingNear(coins, anywhere, SIZE, SHOWN_SECONDS);

	// The next amount includes these coins.
	if(!point)
		return Destroy(coins);
	coins->localPos = *point;

	// In a small show, the text would be unreadable.
	if(Ref<LabelBase> text = coins->FindFirst<LabelBase>(true); text && IsInBubble())
		text->node->SetActive(false);
	else if(text)
		text->text = "+" + Numbers::Format((curScore - shownScore) * weaponMultiple);

	shownScore = curScore;
	coins->localScale = {0, 0, 1};
	Obj<GAction> appear = Sequence({
		ScaleTo(5 * FRAME_SECONDS, 1.5f, 1.5f, 1)->Ease(EaseType::QuadOut),
		DelayTime(FRAME_SECONDS),
		ScaleTo(0.1f, 1, 1, 1),
	});
	Obj<GAction> disappear = Sequence({ScaleTo(0.1f, 1.2f, 1.2f, 1), ScaleTo(0.2f, 0, 0, 1)});
	RunAction(coins, Sequence({appear, DelayTime(1), disappear, GAction::RemoveSelf()}));
}

void GameEffectFish1501::SetGainRollingNumber()
{
	constexpr float ROLL_SECONDS = 2;
	if(!gainText)
		return;
	if(carrierBallPanel)
		GameEffectBossPanelRoundGain::MakeRoomOn(carrierBallPanel);
	// The full score rolls to the gain just in time for the big win. Before that, the sum is the
	// counted share, multiplied first because whole numbers are divided: 100050 * 500 / 1000 is
	// 50025, while dividing first would give 50000.
	if(curScore == totalScore)
		gainText->Roll(gain, SecondsToBigWin());
	else
		gainText->Roll(gain * curScore / totalScore, ROLL_SECONDS);
}

REFLECT(GameEffectFish1501, GameEffectBossBase) {}
}
