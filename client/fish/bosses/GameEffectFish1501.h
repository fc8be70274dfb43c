#pragma once

#include "GameEffectBossBase.h"
#include "WinPanelPlaces.h"

namespace Rivu {
class RollingNumber;

// The phoenix counts in place of rounds: "x1", "x2", faster and faster, up to the value of the catch in shots. The last blow
// takes the fish around the middle.
class GameEffectFish1501 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(Args args) override;
	// The counter already shows the only round.
	void OnEventBossRound(Args) override {}

	// The counter.
	Ref<Node> ComboPanel;
	Ref<LabelBase> scoreText;
	// The lightning around a high number.
	Ref<Node> comboTextEffect;
	int64_t curScore = 0, totalScore = 200;
	// The price of a shot of the cannon that has caught the phoenix, in coins.
	int weaponMultiple = 1;
	// Flies around the counter.
	Ref<Node> circlingPhoenix;
	// The phoenix's sparks.
	Ref<ParticleSystem> comboEffect;
	// The sum on the panel.
	Ref<RollingNumber> gainText;
	// Lies behind the sum while it counts.
	Ref<Node> gainTextMask;

protected:
	void _CarrierBallPanel() override;
	void _CounterEffect() override {}
	void _CaleExplodeFish() override;

private:
	// A moment of the counter: it grows, and shrinks again.
	struct Pulse {
		float size, growSeconds, shrinkSeconds;
	};

	// How long the circling phoenix is away, after a while.
	struct Absence {
		float wait, seconds;
	};

	void InitData();
	void PlayEffect();
	void PlayComboEffect();
	void NextStage();
	void SingleStage();
	void DoubleStage();
	void MultipleStage();
	void FinalStage();
	void PlayFinalEffect();

	Ref<Node> LoadBehindCounter(const Text &name, float seconds);
	void CheerPhoenix();
	void HidePhoenix(Absence absence);
	void LandPhoenix();
	void PlaySmallExplodeEffect();

	int GetSingleComboMultiple() const;
	int GetComboMultiple() const;
	int GetFinalMultiple() const;

	// Adds a beat of the counter, which counts on by `step`.
	void AddBeat(Actions &actions, Pulse pulse, int64_t step);
	void CountUp(int64_t step);
	void FakeGoldFly();
	void SetGainRollingNumber();
	void SetSparkRate(float perSecond);
	// The next step in ones reaches a full hundred.
	bool ReachesHundred() const { return (curScore + 1) % 100 == 0; }

	// How many shots each step of a rich catch is worth, so that it takes no longer than others.
	int64_t stepScore = 1;
	double comboStartTime = 0;
	// The score whose coins have been shown.
	int64_t shownScore = 0;
};
}
