#pragma once

#include "CirclingPhoenix.h"
#include "GameEffectBossBase.h"
#include "PhoenixCounter.h"

namespace Rivu {
class CountUpLabel;

// The phoenix counts in place of rounds: "x1", "x2", faster and faster, up to the value of the catch in shots. The last blow
// takes the fish around the middle.
class GameEffectFish1501 : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;
	// The counter already shows the only round.
	void OnEventBossRound(const BossRound &) override {}

protected:
	CoinWay WayOfCoins() const override { return CoinWay::RING; }
	void _CarrierBallPanel() override;
	void _CounterEffect() override {}
	void _CaleExplodeFish() override;

private:
	// A beat of the counter: it grows, and shrinks again.
	struct Pulse {
		float size, growSeconds, shrinkSeconds;
	};

	void InitData();
	void PlayEffect();
	// Shows the counter, and begins to count.
	void PlayComboEffect();
	// Counts on in one of the next three ways, by chance, until only the last blow is left.
	void NextStage();
	// A single beat.
	void SingleStage();
	// Two or three beats.
	void DoubleStage();
	// A quick series of beats, while fire fills the sky behind the phoenix.
	void MultipleStage();
	void PlaySmallExplodeEffect();
	// The last blow counts all that is left.
	void FinalStage();
	void PlayFinalEffect();

	// Adds a beat that counts on by `score`.
	void AddBeat(Actions &actions, Pulse pulse, int64_t score);
	void CountOn(int64_t score);
	void ShowScore();
	// Shows the coins since the last amount, anywhere on the table.
	void FakeGoldFly();
	// Rolls the sum on the panel to what has been counted.
	void SetGainRollingNumber();

	PhoenixCounter counter;
	// The score whose coins have been shown.
	int64_t shownScore = 0;
	double comboStartTime = Time::NEVER;
	// The counter's picture, and its number.
	Ref<Node> ComboPanel;
	Ref<LabelBase> scoreText;
	// The lightning around a high number.
	Ref<Node> comboTextEffect;
	CirclingPhoenix circlingPhoenix;
	// The sum on the panel.
	Ref<CountUpLabel> gainText;
	// Lies behind the sum while it counts.
	Ref<Node> gainTextMask;
};
}
