#pragma once

#include "client/core/Owned.h"
#include "client/fish/effects/TableShow.h"
#include "engine/core/Range.h"

namespace Rivu {
class GameEffectCounter;
class GameEffectBossPanelRoundGain;

// What the show of a caught boss looks like: the boss and its parts on the stage, and the panel with its name, which counts the gain.
// GameEffectBossBase says when each of them comes.
class BossPresentation : public TableShow {
public:
	// Whether the table shows the boss, or what stands for it.
	bool HasPartOnStage() const { return bool(partOnStage); }

protected:
	struct EarlyCount {
		// When the early count begins and ends, in seconds of the show.
		Range seconds;
		// The part of the whole gain that is counted early.
		float fraction;
	};

	// Loads a picture below the score, which only the ball may cover. Removes it after `seconds`, else with the show.
	Ref<Node> LoadPart(const Text &name, Vec2 at, std::optional<float> seconds = {});
	// Loads a picture as large as the stage, or as the bubble of a small show.
	Ref<Node> LoadStagePart(const Text &name, std::optional<float> seconds = {});
	// Plays a burst with its sound, and leaves the camera still.
	Ref<Node> Burst(const Text &name);
	// Uses the place for bursts that the part on stage may have: the boss's face stays free.
	Ref<Node> LoadBurst(const Text &name, float seconds);
	// Shrinks a picture in a small show: a bubble has no room for spread wings or long leaps.
	Ref<Node> ShrinkInBubble(Ref<Node> part, float scale);
	// Replaces the part on stage, which stays for `overlap` more seconds: the boss is always in sight.
	Ref<Node> PutOnStage(Ref<Node> part, float overlap = 0);
	// The part on stage stays when the next one comes.
	void KeepPartOnStage() { partOnStage = nullptr; }
	// Shows the fallen boss until the first round begins.
	void ShowFallenBoss();
	// Rays of light for the carrier.
	void ShowRays(Vec2 at);
	void FadeIn(Ref<Node> part);
	void FadeMask(Ref<Node> &mask, const char *state);
	// Plays "boss_1501_bonus" for the suffix "_bonus".
	void PlayBossSound(const char *suffix);
	// While the sum grows, the boss throws up gold again and again, and swells with pride each time.
	void Cheer();
	virtual void ThrowGold() { LoadBurst("boss_gives", 3); }

	// Shows the panel with the boss's name, which counts the gain later.
	virtual void _CarrierBallPanel();
	// Shows the counter of rounds.
	virtual void _CounterEffect();
	void CountTo(int64_t sum, float seconds);
	// Counts up to that part of the gain before the server's response, once the player has read the boss's name.
	void CountAhead(EarlyCount count);
	// Counts the coins that burst out when the boss falls, before the first round.
	void CountFirstCoins() { CountAhead({.seconds = {3.3f, 11}, .fraction = 0.03f}); }
	// The gain of all rounds so far, to which the panel counts.
	int64_t roundGain() const;
	// Says when the show will play its big win: the panel has counted to the whole gain by then.
	void ExpectBigWinIn(float seconds) { bigWinTime = Time::GameTime() + double(seconds); }
	// The panel has counted to the whole gain a little before the big win, so that the player can read it.
	float SecondsToFullSum() const;

	enum PartOverSeat { PANEL, BALL };

	// Whether the gain comes in a ball, without a show.
	virtual bool ComesInBall() const { return false; }
	Vec2 ReserveBossPanelPlace();
	// Reserves the last place of the boss's panel, or of the ball above it.
	Vec2 ReservePlaceOverSeat(PartOverSeat part);
	void KeepPanelInFront();
	// The panel had moved aside for another one with a score, which may have gone by now.
	void BringPanelBack();
	// Sends the panel to the seat, where it fades.
	void _PanelRecovery();

	// The boss's picture, for the time when the fish has gone.
	Text bossPicture;
	// The part of the show that has the boss now.
	Owned<Ref<Node>, BossPresentation> partOnStage;
	// The panel with the boss's name.
	Ref<Node> carrierBallPanel;
	// The sum that takes the place of the boss's name.
	Owned<Ref<GameEffectBossPanelRoundGain>, BossPresentation> roundRollingNumberGo;
	// Counts the rounds.
	Ref<GameEffectCounter> counterGo;

private:
	// Loads the panel with the boss's name. False if there is no template.
	bool EnsurePanel();
	bool EnsureRoundNumber();
	void HideCounter();

	// Set by ExpectBigWinIn, in game time.
	double bigWinTime = 0;
};
}
