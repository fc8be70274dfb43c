#pragma once

#include "GameEffectBossBase.h"

namespace Rivu {
// Marks a place on a boss's model for the boss's show.
class GameEffectPositionNode : public Component {};

// Bosses that play their rounds themselves, as large as the screen and before a dark table. With the highest number of rounds, the
// last one is greater.
class GameEffectBossBaseRole : public GameEffectBossBase {
public:
	void OnEventCatchBoss(const BossCaught &caught) override;
	void OnEventBossRound(const BossRound &answer) override;

protected:
	void _DieEventRound() override;
	void OnModelEffectFinish() override;
	void PlayEndEffect(EndTimes times) override;
	// Plays the greater last round.
	virtual Ref<Node> _ExtendModelEffect();
	// Darkens the table for the rounds.
	void PlayBlackMask();
	// Ends what PlayBlackMask has begun.
	void DisPlayBlackMask();
	// Starts the rounds of a boss without a carrier.
	virtual void BeginFight();
	// Coins spring from the place that the model marks.
	Routine PlayFakeCoinOnModelPosition(Ref<Node> model, float seconds);

	// The last round of a catch that brings as many rounds as the boss can have.
	virtual bool IsGreatestRound(int number) const { return round() == maxRound() && number == maxRound(); }

	float PlainRoundSeconds() const override { return IsGreatestRound(roundCounter()) ? config().extendRoundTime : config().roundTime; }

private:
	// The shade over the table during the rounds.
	Ref<Node> blackMaskGo;
};
}
