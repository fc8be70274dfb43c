#include "GameEffectFish1501.h"

#include "Game.h"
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
	constexpr float TICK = 1.f / 30;
	// The latest start of the last blow, in seconds, and its number of steps.
	constexpr double LONGEST = 18, LONGEST_ASIDE = 1;
	constexpr int64_t LAST_STEPS = 30, CALM = 200, LIGHTNING = 300;
}

void GameEffectFish1501::OnEventCatchBoss(Args args)
{
	if(!ReadCatch(args))
		return;
	PlayLastHit();
	InitData();
	PlayEffect();
}

void GameEffectFish1501::InitData()
{
	weaponMultiple = max(Config::weapons.Get(catchWeaponId, &Config::Weapon::multiple), 1);
	totalScore = max(gain / weaponMultiple, int64_t(1));
	pace = max(totalScore / CALM, int64_t(1));
}

void GameEffectFish1501::PlayEffect()
{
	After(1.5f, [this] {
		_CarrierEffect(BOSS_PLACE);
		_CarrierBallPanel();
	});
	After(4, [this] { PutOnStage(ShrinkInBubble(Burst("effect_explode_fh"), 0.6f), 1.5f); });
	After(5.5f, [this] {
		PlayScreenEffect();
		Shake(2, 0.08f);
		if(carrierGo)
			Destroy(carrierGo);
	});
	After(7, [this] { PlayComboEffect(); });
}

void GameEffectFish1501::_CarrierBallPanel()
{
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
	began = Time::GameTime();
	circling = ShrinkInBubble(LoadPart("effect_prefab_fh", "comboEffect"), 0.75f);
	if(circling)
		comboEffect = circling->ChildCount() ? circling->Child(0)->FindFirst<ParticleSystem>(true) : nullptr;
	ComboPanel = PutOnStage(LoadPart("1501_combo", "ComboPanel"));
	PlaySound("boss_1501_bonus_single");
	if(!ComboPanel)
		return FinalStage();
	scoreText = ComboPanel->FindFirst<LabelBase>(true);
	comboTextEffect = ComboPanel->Find("lightning");
	// In a bubble, the counter would be unreadable and cover the phoenix.
	if(IsInBubble() && scoreText)
		scoreText->node->SetActive(false);
	ComboPanel->localScale = {0, 0, 1};
	RunAction(ComboPanel, Sequence({DelayTime(0.4f), ScaleTo(0.1f, 1.1f, 1.1f, 1), ScaleTo(TICK, 1, 1, 1), CallFunc(this, [this] {
										// The sum takes the place of the name.
										if(Ref<Node> name = carrierBallPanel ? carrierBallPanel->Find("name") : nullptr)
											name->SetActive(false);
										NextStage();
									})}));
	After(0.75f, [this] {
		if(gainTextMask)
			gainTextMask->SetActive(true);
	});
}

void GameEffectFish1501::NextStage()
{
	if(curScore >= LIGHTNING && comboTextEffect)
		comboTextEffect->SetActive(true);
	if(curScore >= totalScore - GetFinalMultiple() || Time::GameTime() - began > (IsInBubble() ? LONGEST_ASIDE : LONGEST))
		return FinalStage();
	float luck = Random::Range(0.f, 1.f);
	if(luck < 0.15f && curScore >= 15)
		MultipleStage();
	else if(luck < 0.4f)
		DoubleStage();
	else
		SingleStage();
}

int GameEffectFish1501::GetSingleComboMultiple() const
{
	int least = totalScore < 300 ? 1 : totalScore < 400 ? 2 : 3;
	return totalScore < 200 ? 1 : Random::Range(least, least + 2);
}

void GameEffectFish1501::Count(int64_t step)
{
	// Keeps the greatest part for the last blow.
	curScore = min(curScore + step, SecondsToBigWin() > 0 ? totalScore : totalScore - GetFinalMultiple());
	if(scoreText)
		scoreText->text = "x" + to_string(curScore);
	FakeGoldFly();
	SetGainRollingNumber();
}

void GameEffectFish1501::Beat(Actions &actions, Pulse pulse, int64_t step)
{
	actions.push_back(CallFunc(this, [this, step] { Count(step); }));
	actions.push_back(ScaleTo(pulse.up, pulse.size, pulse.size, 1));
	actions.push_back(ScaleTo(pulse.down, 1, 1, 1));
}

void GameEffectFish1501::SetRate(float perSecond)
{
	if(comboEffect)
		comboEffect->emissionRate = perSecond;
}

void GameEffectFish1501::SingleStage()
{
	bool isRound = IsRound();
	Actions beats;
	Beat(beats, {isRound ? 1.5f : 1.15f, TICK, isRound ? 0.6666667f : Random::Range(0.1f, 0.2f)}, GetSingleComboMultiple() * pace);
	beats.push_back(DelayTime(isRound ? 2 * TICK : Random::Range(2 * TICK, 5 * TICK)));
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetRate(4);
}

void GameEffectFish1501::DoubleStage()
{
	Actions beats;
	for(int i = Random::Range(2, 4); i > 0; --i)
		Beat(beats, {1.1f, TICK, IsRound() ? 0.6666667f : 0.1f}, pace);
	beats.push_back(CallFunc(this, &GameEffectFish1501::NextStage));
	RunAction(ComboPanel, Sequence(beats));
	SetRate(4);
}

void GameEffectFish1501::MultipleStage()
{
	Actions beats;
	for(int i = 0; i < 6; ++i)
		Beat(beats, {1.1f, 2 * TICK, 5 * TICK}, pace);
	beats.push_back(CallFunc(this, [this] {
		SetRate(12);
		Shake(3, 0.05f);
	}));
	// The steps that are left before the last blow.
	const int64_t step = GetComboMultiple() * pace, left = (totalScore - GetFinalMultiple() - curScore) / step - 6;
	for(int64_t i = min<int64_t>(Random::Range(19, 30), left); i > 0; --i)
		Beat(beats, {1.6f, TICK, 2 * TICK}, step);
	beats.push_back(ScaleTo(0.5f, 1, 1, 1));
	beats.push_back(CallFunc(this, [this] {
		Audio::StopEffect("boss_1501_bonus");
		PlaySound("boss_1501_bonus_single");
		NextStage();
	}));
	RunAction(ComboPanel, Sequence(beats));
	PlaySmallExplodeEffect();
}

Ref<Node> GameEffectFish1501::LoadBehindCounter(const Text &name, const char *what, float life)
{
	Ref<Node> part = LoadPart(name, what, {}, life);
	if(ComboPanel)
		ComboPanel->ToLast();
	return part;
}

void GameEffectFish1501::PlaySmallExplodeEffect()
{
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus");
	int which = Random::Range(1, 4);
	if(Ref<Node> flight = LoadBehindCounter("effect_prefab_fh00_" + to_string(which), "flight", 1.5f); flight && which == 1)
		flight->localEuler.z = float(Random::Range(0, 360));
	Hide(0.25f, 0.45f);
	After(1.5f, [this] { LoadBehindCounter("effect_explode_fh00_1", "explodeGo", 3); });
}

// Hides the circling phoenix: another picture shows its flight.
void GameEffectFish1501::Hide(float wait, float seconds)
{
	constexpr float FADES = 0.2f;
	Ref<Node> bird = circling ? circling->Find("bird") : nullptr;
	if(!bird)
		return;
	bird->GetOrAdd<CanvasGroup>();
	RunAction(bird,
		Sequence({DelayTime(wait), GAction::CanvasGroupAlphaFadeTo(FADES, 0), DelayTime(seconds),
			GAction::CanvasGroupAlphaFadeTo(FADES, 1)}));
}

// The place where the phoenix is cheered next.
void GameEffectFish1501::Land()
{
	constexpr float SECONDS = 0.7f, TURNS = 0.2f, SMALL = 0.7f;
	Ref<Node> bird = circling ? circling->Find("bird") : nullptr;
	if(!bird)
		return;
	bird->Get<Animator>()->SetEnabled(false);
	RunAction(bird, Spawn({MoveTo(SECONDS, BOSS_PLACE), ScaleTo(TURNS, SMALL, SMALL, 1)}));
}

void GameEffectFish1501::FinalStage()
{
	PlayFinalEffect();
	Audio::StopEffect("boss_1501_bonus");
	Audio::StopEffect("boss_1501_bonus_single");
	PlaySound("boss_1501_bonus_last");
	if(!ComboPanel)
		return;
	int64_t left = totalScore - curScore, step = max((left + LAST_STEPS - 1) / LAST_STEPS, int64_t(GetFinalMultiple() / 30));
	Actions beats{DelayTime(2.4f), CallFunc(this, [this] { Shake(3, 0.05f); }), ScaleTo(TICK, 1.3f, 1.3f, 1)};
	for(int64_t i = left / step - 1; i > 0; --i)
		Beat(beats, {1.45f, TICK, TICK}, step);
	beats.push_back(CallFunc(this, [this] {
		Count(totalScore);
		Audio::StopEffect("boss_1501_bonus_last");
	}));
	beats.push_back(ScaleTo(TICK, 1.8f, 1.8f, 1));
	beats.push_back(DelayTime(2 * TICK));
	beats.push_back(ScaleTo(1.2f, 1, 1, 1));
	RunAction(ComboPanel, Sequence(beats));
}

void GameEffectFish1501::PlayFinalEffect()
{
	ShrinkInBubble(LoadBehindCounter("effect_explode_fh01", "explodeGo", 7), 0.45f);
	Hide(1.8f, 2.8f);
	After(2, [this] {
		Shake(4, 0.1f);
		if(comboEffect)
			Destroy(comboEffect->node);
	});
	After(3.5f, [this] { _CaleExplodeFish(); });
	After(5, [this] {
		curScore = totalScore;
		SetGainRollingNumber();
	});
	After(8.5f, [this] {
		_PanelRecovery();
		BGMusicEnd();
		BossEnd();
	});
	After(6.2f, [this] { Land(); });
	After(7, [this] {
		constexpr Vec2 BESIDE{330, 130};
		constexpr float SMALL = 0.7f;
		onStage = circling;
		Cheer();
		if(!ComboPanel)
			return;
		ComboPanel->ToLast();
		RunAction(ComboPanel, Spawn({MoveTo(0.4f, BESIDE), ScaleTo(0.4f, SMALL, SMALL, 1)}));
	});
	After(10, [this] {
		DisPlayScreenEffect();
		if(ComboPanel)
			Fade(ComboPanel, 0, 0.3f);
	});
	const float over = OthersWins::IsOthers(seatId) ? 9.5f : 13;
	BigWinIn(over);
	After(over - 1, [this] {
		if(gainText)
			gainText->Pop(1);
	});
	After(over, [this] {
		BigWin(carrierBallPanel);
		Destroy(node, 1);
	});
}

void GameEffectFish1501::_CaleExplodeFish()
{
	if(IsOwn())
		NetSender::PloenixExplode(fishId, FishesAround({}, 10, 2), seatId);
}

// Shows the coins since the last amount, anywhere on the table.
void GameEffectFish1501::FakeGoldFly()
{
	if(curScore - told < 3 * pace)
		return;
	constexpr Vec2 SIZE{150, 50};
	constexpr float READ = 1.5f, IN_BUBBLE = 0.45f;
	Vec2 anywhere{float(Random::Range(-480, 481)), float(Random::Range(-200, 241))};
	Ref<Node> coins = Load("1501_fakegold");
	if(!coins)
		return;
	if(IsInBubble()) {
		FitToStage(coins);
		coins->ToFirst();
	}
	optional<Vec2> place = IsInBubble() ? anywhere * IN_BUBBLE : WinPanelPlaces::PlacePassingNear(coins, anywhere, SIZE, READ);
	// The next amount includes these coins.
	if(!place)
		return Destroy(coins);
	coins->localPos = *place;
	// In a small show, the text would be unreadable.
	if(Ref<LabelBase> text = coins->FindFirst<LabelBase>(true); text && IsInBubble())
		text->node->SetActive(false);
	else if(text)
		text->text = "+" + Numbers::Format((curScore - told) * weaponMultiple);
	told = curScore;
	coins->localScale = {0, 0, 1};
	RunAction(coins,
		Sequence({ScaleTo(0.1666667f, 1.5f, 1.5f, 1)->Ease(EaseType::QuadOut), DelayTime(TICK), ScaleTo(0.1f, 1, 1, 1), DelayTime(1),
			ScaleTo(0.1f, 1.2f, 1.2f, 1), ScaleTo(0.2f, 0, 0, 1), GAction::RemoveSelf()}));
}

void GameEffectFish1501::SetGainRollingNumber()
{
	constexpr float ROLL = 2;
	if(gainText)
		curScore == totalScore ? gainText->Roll(gain, SecondsToBigWin()) : gainText->Roll(gain * curScore / totalScore, ROLL);
}

REFLECT(GameEffectFish1501, GameEffectBossBase) {}
}
