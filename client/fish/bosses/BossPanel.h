#pragma once

#include "client/core/Owned.h"
#include "client/fish/effects/TableShow.h"

namespace Rivu {
class GameEffectCounter;
class GameEffectBossPanelRoundGain;

// The panel of a caught boss: its name, the gain in large letters from the first coin on, and the counter of rounds.
class BossPanel : public TableShow {
protected:
	// Shows the panel, which counts from now on.
	virtual void _CarrierBallPanel();
	// Shows the counter of rounds.
	virtual void _CounterEffect();

	void CountTo(int64_t sum, float seconds);
	// What the panel counts before the server's first response.
	struct EarlyCount {
		float seconds;
		// The part of the whole gain.
		float fraction;
	};

	// Says so before the panel comes.
	void CountAhead(EarlyCount count) { earlyCount = count; }
	// The gain of all rounds so far, to which the panel counts.
	int64_t roundGain() const;
	// Says when the show will play its big win: the panel has counted to the whole gain by then.
	void ExpectBigWinIn(float seconds) { bigWinTime = Time::GameTime() + double(seconds); }
	bool IsBigWinPlanned() const { return bigWinTime != Time::NEVER; }
	// The panel has counted to the whole gain a little before the big win, so that the player can read it.
	float SecondsToFullSum() const;

	// Whether the gain comes in a ball, without a show.
	virtual bool ComesInBall() const { return false; }
	enum PartOverSeat { PANEL, BALL };
	// Reserves the last place of the panel, or of the ball above it.
	Vec2 ReservePlaceOverSeat(PartOverSeat part);
	void KeepPanelInFront();
	// The panel had moved aside for another one with a score, which may have gone by now.
	void BringPanelBack();
	// The panel grows for the whole gain. With the big win it flies to the seat, and fades.
	void _PanelRecovery();
	// The cheering figures need the counter's place.
	void HideCounter();
	void FadeIn(Ref<Node> part);

	// The panel with the boss's name.
	Ref<Node> carrierBallPanel;
	// The sum on the panel.
	Owned<Ref<GameEffectBossPanelRoundGain>, BossPanel> roundRollingNumberGo;
	// Counts the rounds.
	Ref<GameEffectCounter> counterGo;

private:
	float SecondsToBigWin() const { return float(bigWinTime - Time::GameTime()); }
	// Loads the panel with the boss's name. False if there is no template.
	bool EnsurePanel();
	bool EnsureRoundNumber();

	EarlyCount earlyCount{.seconds = 4, .fraction = 0.15f};
	// Set by ExpectBigWinIn, in game time.
	double bigWinTime = Time::NEVER;
};
}
