#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
class RollingNumber;

// The phoenix counts in place of rounds: "x1", "x2", faster and faster, up to the value of the catch in shots. The last blow
// takes the fish around the middle.
class GameEffectFish1501 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;
	// The counter already shows the only round.
	void OnEventBossRound(const BossRound &) override {}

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

	// Measures the gain in shots, which the counter counts.
	void InitData();
	void PlayEffect();
	void PlayFinalEffect();
	void PlaySmallExplodeEffect();
	Ref<Node> LoadBehindCounter(const Text &name, float seconds);
	void CheerPhoenix();
	// Hides the circling phoenix: another picture shows its flight.
	void HidePhoenix(Absence absence);
	// Takes the phoenix to the place where it is cheered next.
	void LandPhoenix();

	// The counter, in PhoenixCombo.cpp.

	// Shows the counter, and begins to count.
	void PlayComboEffect();
	// Counts on in one of the next three ways, by chance, until only the last blow is left.
	void NextStage();
	// A single beat.
	void SingleStage();
	// Two or three beats.
	void DoubleStage();
	// A quick series of beats, while the phoenix flies across the table.
	void MultipleStage();
	// The last blow counts all that is left.
	void FinalStage();

	// How many shots a step counts: more for a rich catch, which takes no longer than others.
	int64_t StepScore() const;
	// How many steps a single beat counts.
	int GetSingleComboMultiple() const;
	// How many steps a beat of a quick series counts.
	int GetComboMultiple() const;
	// The part of the score that the last blow counts.
	int GetFinalMultiple() const;

	// Adds a beat of the counter, which counts on by `step`.
	void AddBeat(Actions &actions, Pulse pulse, int64_t step);
	void CountOn(int64_t step);
	// Shows the coins since the last amount, anywhere on the table.
	void FakeGoldFly();
	// Rolls the sum on the panel to what has been counted.
	void SetGainRollingNumber();
	void SetSparkRate(float perSecond);
	// The next step in ones reaches a full hundred.
	bool ReachesHundred() const { return (curScore + 1) % 100 == 0; }

	// The counter, and its number.
	Ref<Node> ComboPanel;
	Ref<LabelBase> scoreText;
	// The lightning around a high number.
	Ref<Node> comboTextEffect;
	// What the counter shows, and will show in the end: the gain, in shots.
	int64_t curScore = 0, totalScore = 0;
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
	double comboStartTime = 0;
	// The score whose coins have been shown.
	int64_t shownScore = 0;
};
}
