// The counter of the phoenix's show: a part of GameEffectFish1501.
#include "PhoenixShow.h"

#include "GameEffectBossPanelRoundGain.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/places/PassingPlaces.h"
#include "client/ui/widgets/RollingNumber.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float FRAME_SECONDS = 1.f / 30;
	// How long the phoenix counts before the last blow, on the stage and in a small show.
	constexpr double MAX_COMBO_SECONDS = 18, MAX_SMALL_COMBO_SECONDS = 1;
	// The last blow's share divided by this gives its least step: 30, 60 and 90 make 1, 2 and 3 a
	// beat.
	constexpr int64_t LAST_BLOW_STEPS = 30;
	// Up to this score, the counter counts in ones.
	constexpr int64_t SINGLE_STEP_SCORE = 200;
	constexpr int64_t LIGHTNING_SCORE = 300;

	// The higher the score, the faster the counter runs towards it.
	struct Pace {
		// The pace is for scores below this one.
		int64_t maxScore;
		// A single blow counts this many steps.
		int minSteps, maxSteps;
		// How many steps a beat of a quick series counts.
		int seriesSteps;
		// The part of the score that the last blow counts.
		int finalScore;
	};
	// The rows must stay sorted by maxScore, since the first limit above the score wins, and the
	// INT64_MAX row must stay last so that a row is found. A score of 200 is not below 200 and
	// takes the second row.
	constexpr Pace PACES[] = {
		{.maxScore = 200, .minSteps = 1, .maxSteps = 1, .seriesSteps = 1, .finalScore = 30},
		{.maxScore = 300, .minSteps = 1, .maxSteps = 2, .seriesSteps = 1, .finalScore = 60},
		{.maxScore = 400, .minSteps = 2, .maxSteps = 3, .seriesSteps = 2, .finalScore = 60},
		{.maxScore = INT64_MAX, .minSteps = 3, .maxSteps = 4, .seriesSteps = 2, .finalScore = 90},
	};

	const Pace &PaceFor(int64_t score)
	{
		return *ranges::find_if(PACES, [=](const Pace &pace) { return score < pace.maxScore; });
	}

	// A full hundred stays for longer.
	constexpr float HUNDRED_SECONDS = 2.f / 3;
}

// Puts the circling phoenix and the counter on the stage, then hands over to NextStage, which
// picks stage after stage until FinalStage. The start time taken here is the one NextStage
// measures its limit against.
void GameEffectFish1501::PlayComboEffect()
{
	constexpr float COUNTER_AT_SECONDS = 0.4f, SUM_AT_SECONDS = 0.75f;
	comboStartTime = Time::GameTime();
	circlingPhoenix = ShrinkInBubble(LoadStagePart("effect_prefab_fh"), 0.75f);
	if(circlingPhoenix)
		comboEffect = circlingPhoenix->ChildCount() ? circlingPhoenix->Child(0)->FindFirst<ParticleSystem>(WITH_HIDDEN) : nullptr;

	ComboPanel = PutOnStage(LoadStagePart("1501_combo"));
	PlaySound("boss_1501_bonus_single");
	// Without the counter no action would call NextStage, so the show goes straight to its end.
	if(!ComboPanel)
		return FinalStage();

	scoreText = ComboPanel->FindFirst<LabelBase>(WITH_HIDDEN);
	comboTextEffect = ComboPanel->Find("lightning");
	// In a bubble, the counter would be unreadable and cover the phoenix.
	if(IsInBubble() && scoreText)
		scoreText->node->SetActive(false);
	// Zero scale hides the counter until the action grows it. It has its full size after about
	// 0.53 s, and the counting starts there.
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

// Picks the next stage by chance. Each stage but the last ends its action with a call to this
// method; a stage without that call would stop the show.
void GameEffectFish1501::NextStage()
{
	constexpr float MULTIPLE_CHANCE = 0.15f, DOUBLE_CHANCE = 0.25f;
	constexpr int64_t MIN_MULTIPLE_SCORE = 15;
	if(curScore >= LIGHTNING_SCORE && comboTextEffect)
		comboTextEffect->SetActive(true);
	const double maxSeconds = IsInBubble() ? MAX_SMALL_COMBO_SECONDS : MAX_COMBO_SECONDS;
	// The limits are looked at between stages, so a running series is played to its end. A total
	// of 20 has the bound 20 - 30 = -10, and goes to the last blow at once.
	if(curScore >= totalScore - GetFinalMultiple() || Time::GameTime() - comboStartTime > maxSeconds)
		return FinalStage();

	const float chance = Random::Range(0.f, 1.f);
	// Below 15 points, a draw under 0.15 falls through to DoubleStage, which then gets 0.4 of the
	// draws in place of 0.25.
	if(chance < MULTIPLE_CHANCE && curScore >= MIN_MULTIPLE_SCORE)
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
	if(ReachesHundred()) {
		pulse.size = 1.5f;
		pulse.shrinkSeconds = HUNDRED_SECONDS;
		pause = 2 * FRAME_SECONDS;
	}

	Actions beats;
	AddBeat(beats, pulse, GetSingleComboMultiple() * StepScore());
	beats.push_back(DelayTime(pause));
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetSparkRate(4);
}

void GameEffectFish1501::DoubleStage()
{
	// The pulse is fixed before the first beat counts, so a long stay at a hundred holds for each
	// beat of this series.
	const Pulse pulse{.size = 1.1f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = ReachesHundred() ? HUNDRED_SECONDS : 0.1f};
	Actions beats;
	for(int i = Random::Range(2, 4); i > 0; --i)
		AddBeat(beats, pulse, StepScore());
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetSparkRate(4);
}

void GameEffectFish1501::MultipleStage()
{
	constexpr int SLOW_BEATS = 6;
	Actions beats;
	for(int i = 0; i < SLOW_BEATS; ++i)
		AddBeat(beats, {.size = 1.1f, .growSeconds = 2 * FRAME_SECONDS, .shrinkSeconds = 5 * FRAME_SECONDS}, StepScore());
	beats.push_back(CallFunc(this, [this] {
		SetSparkRate(12);
		Shake({.seconds = 3, .strength = 0.05f});
	}));

	// The steps that are left before the last blow.
	const int64_t step = GetComboMultiple() * StepScore();
	// A slow beat counts no more than a quick one, so taking off six leaves room for them. With a
	// total of 350 and 90 counted, a quick beat is 2 and (350 - 60 - 90) / 2 - 6 = 94, so the
	// random number decides. Near the end the result is negative, and no quick beat follows.
	const int64_t stepsLeft = (totalScore - GetFinalMultiple() - curScore) / step - SLOW_BEATS;
	for(int64_t i = min<int64_t>(Random::Range(19, 30), stepsLeft); i > 0; --i)
		AddBeat(beats, {.size = 1.6f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = 2 * FRAME_SECONDS}, step);

	beats.push_back(ScaleTo(0.5f, 1));
	beats.push_back(CallFunc(this, [this] {
		Audio::StopEffect("boss_1501_bonus");
		PlaySound("boss_1501_bonus_single");
		NextStage();
	}));

	RunAction(ComboPanel, Sequence(beats));
	PlaySmallExplodeEffect();
}

void GameEffectFish1501::FinalStage()
{
	PlayFinalEffect();
	Audio::StopEffect("boss_1501_bonus");
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus_last");

	if(!ComboPanel)
		return;

	const int64_t scoreLeft = totalScore - curScore, minStep = GetFinalMultiple() / LAST_BLOW_STEPS;
	// Rounds up, so that about 30 beats are enough. With 500 left, (500 + 29) / 30 = 17; 28 beats
	// count 476, and the closing call counts the other 24. The least step also keeps the divisor
	// below above zero when nothing is left.
	const int64_t step = max((scoreLeft + LAST_BLOW_STEPS - 1) / LAST_BLOW_STEPS, minStep);

	auto shake = [this] { Shake({.seconds = 3, .strength = 0.05f}); };
	Actions beats{DelayTime(2.4f), CallFunc(this, shake), ScaleTo(FRAME_SECONDS, 1.3f)};
	for(int64_t i = scoreLeft / step - 1; i > 0; --i)
		AddBeat(beats, {.size = 1.45f, .growSeconds = FRAME_SECONDS, .shrinkSeconds = FRAME_SECONDS}, step);
	beats.push_back(CallFunc(this, [this] {
		// The whole total is more than is left, but CountOn cuts it to the cap.
		CountOn(totalScore);
		Audio::StopEffect("boss_1501_bonus_last");
	}));
	beats.push_back(ScaleTo(FRAME_SECONDS, 1.8f));
	beats.push_back(DelayTime(2 * FRAME_SECONDS));
	beats.push_back(ScaleTo(1.2f, 1));

	RunAction(ComboPanel, Sequence(beats));
}

// A total of 1000 counts 5 a step; totals below 400 count ones.
int64_t GameEffectFish1501::StepScore() const { return max(totalScore / SINGLE_STEP_SCORE, int64_t(1)); }

int GameEffectFish1501::GetSingleComboMultiple() const
{
	const Pace &pace = PaceFor(totalScore);
	return pace.minSteps == pace.maxSteps ? pace.minSteps : Random::Range(pace.minSteps, pace.maxSteps + 1);
}

int GameEffectFish1501::GetComboMultiple() const { return PaceFor(totalScore).seriesSteps; }

int GameEffectFish1501::GetFinalMultiple() const { return PaceFor(totalScore).finalScore; }

// The count comes before the swelling, so it is the new number that grows.
void GameEffectFish1501::AddBeat(Actions &actions, Pulse pulse, int64_t step)
{
	actions.push_back(CallFunc(this, [this, step] { CountOn(step); }));
	actions.push_back(ScaleTo(pulse.growSeconds, pulse.size));
	actions.push_back(ScaleTo(pulse.shrinkSeconds, 1));
}

// Adds up to a cap, then refreshes the label, the flying coins and the sum from curScore. While
// SecondsToFullSum() is not above zero, a total of 250 stops at 190; otherwise the cap is the
// total itself.
void GameEffectFish1501::CountOn(int64_t step)
{
	// Keeps the greatest part for the last blow.
	curScore = min(curScore + step, SecondsToFullSum() > 0 ? totalScore : totalScore - GetFinalMultiple());
	if(scoreText)
		scoreText->text = "x" + to_string(curScore);
	FakeGoldFly();
	SetGainRollingNumber();
}

void GameEffectFish1501::FakeGoldFly()
{
	constexpr float COINS_HEIGHT = 78, MAX_SCALE = 1.25f;
	constexpr float SHOWN_SECONDS = 1.5f;
	constexpr float BUBBLE_SCALE = 0.45f;
	// Small amounts are saved up until three steps are due: 15 points for a total of 1000.
	if(curScore - shownScore < 3 * StepScore())
		return;

	const Vec2 anywhere{float(Random::Range(-480, 481)), float(Random::Range(-200, 241))};
	Ref<Node> coins = Load("1501_fakegold");
	if(!coins)
		return;

	Ref<LabelBase> text = coins->FindFirst<LabelBase>(WITH_HIDDEN);
	if(text)
		text->text = "+" + Numbers::Format((curScore - shownScore) * weaponMultiple);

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
		const Vec2 size{text ? text->PreferredWidth() : COINS_HEIGHT, COINS_HEIGHT};
		point = PassingPlaces::TakeNear({.owner = coins, .at = anywhere, .size = size * MAX_SCALE}, SHOWN_SECONDS);
	}

	// The next amount includes these coins.
	if(!point)
		return Destroy(coins);
	coins->localPos = *point;

	shownScore = curScore;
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
	if(carrierBallPanel)
		GameEffectBossPanelRoundGain::ReplaceNameBySum(carrierBallPanel);
	// The product comes before the division, because curScore / totalScore in whole numbers would
	// be 0 until the end. A gain of 5005 with 250 of 500 points gives 2502.
	if(curScore == totalScore)
		gainText->Roll(gain, SecondsToFullSum());
	else
		gainText->Roll(gain * curScore / totalScore, ROLL_SECONDS);
}

void GameEffectFish1501::SetSparkRate(float perSecond)
{
	if(comboEffect)
		comboEffect->emissionRate = perSecond;
}
}
