// The numbers of big catches.
#pragma once

#include "Catch.h"
#include "client/core/Owned.h"
#include "client/player/PlayerEvents.h"
#include "client/ui/widgets/CountUp.h"
#include "engine/scene/Component.h"

namespace Rivu {
// How the window of a big win shows its sum.
enum class SumStyle {
	COUNTS_UP,
	// All at once: the player has already seen the sum grow.
	WHOLE,
};

// What shows a player's catch over the seat. It goes with the player.
class SeatPrize : public Component {
public:
	void OnPlayerLeave(const PlayerLeft &player);

	Owned<int, SeatPrize> seatId = 0;

protected:
	void StandAboveSeat(int newSeatId);
};

// A panel with the name of the prize, and the payout.
class SeatPrizePanel : public SeatPrize {
public:
	Ref<LabelBase> numberText, nameText;
};

// A wheel whose number rolls up to the payout step by step.
class GameEffectTurntable : public SeatPrizePanel {
public:
	// The last of the steps is the payout.
	void Play(const Catch &caught, std::vector<int64_t> steps);
	void OnFrame() override;

	Ref<Animator> ani;
	Owned<std::vector<int64_t>, GameEffectTurntable> scores;

private:
	// How long the number rolls to the next step.
	static constexpr float floatNumberTime = 1.85f;

	void Roll();
	void End();
	void Show(int64_t amount);

	// Id of the held-back amount to release at the end.
	int evtId = 0;
	// The step that the number has reached, or rolls to.
	size_t step = 0;
	CountUp rolling;
};

// A wheel whose number starts at 0 and flashes at each step.
class GameEffectFloatTurntable : public SeatPrize {
public:
	// The last of the steps is the payout.
	void Play(const Catch &caught, std::vector<int64_t> steps);
	void OnFrame() override;

	Owned<std::vector<int64_t>, GameEffectFloatTurntable> scores;
	Ref<LabelBase> text, textBlur;

private:
	void SetStep();
	void NumberFlash();
	void TextBlur();
	void DisappareFlash();
	void RollToNextStep();
	void DisplayGoldEffect03();
	bool changeOver() const { return count >= scores().size(); }

	// How many steps have been reached.
	size_t count = 0;
	// The number rolls to each step, and stands still while it flashes.
	CountUp rolling;
};

// Shows the whole payout at once.
class GameEffectGoldScroll : public SeatPrizePanel {
public:
	void Play(const Catch &caught);

	Owned<int64_t, GameEffectGoldScroll> gold = 0;
};

// The window of a big win, whose number counts up to the payout.
class GameEffectBigwin : public Component {
public:
	// `heldEvtId` is the held-back amount to release when the number is complete, 0 for none.
	void Play(int64_t newGain, int heldEvtId, SumStyle style);
	void OnFrame() override;

	Ref<LabelBase> text;
	Text sound = "bigwin";
	Owned<int64_t, GameEffectBigwin> gain = 0;

private:
	// Seconds that the number counts.
	static constexpr float durTime = 2;

	void ShowGain();

	int evtId = 0;
	CountUp counting;
};

// Counts the hits of a bomb, or the rounds of a boss.
class GameEffectCounter : public Component {
public:
	void OnStart() override { Init(); }
	void Init();
	void NumberAdd();
	// The counter jumps at the viewer.
	void AddEffect();
	// The counter pops up. The caption says what it counts.
	void AppareEffect(const Text &newCaption);
	// Fades out after these seconds, and removes the counter.
	void DisappareEffect(float delayTime);

	Ref<LabelBase> text, captionText;
	// What the number stands on, if anything. It is hidden at 0.
	Ref<Node> background;
	int count = 0;

private:
	// The word beside the number. It is hidden at 0.
	Text caption;
};

// "-120", the health that a monster has lost.
class GameEffectBeastLoseHp : public Component {
public:
	// The lost life stands below the Sea Beast's bar, where no wins are shown.
	void Play(Vec2 fishPos, int64_t loseHp, bool isOwnHit);
	// Hits within a moment are added up: one number for the player, one for all others. False if this number does not take the hit.
	bool Add(int64_t loseHp, bool isOwnHit);
	void DestroySelf() { Destroy(node); }

	Ref<LabelBase> hp;

private:
	static constexpr float SHOWN_SECONDS = 1.2f, FADE_SECONDS = 0.2f;

	int64_t lostHp = 0;
	// Whether the player's hits are added up here, or those of all others.
	bool isOwn = false;
	double appearTime = 0;
};

// A number that counts up to the payout, and pops.
class GameEffectCarrierBallFloatNumber : public Component {
public:
	// `heldEvtId` is the held-back amount to release after the count, 0 for none.
	void Play(int64_t gain, int heldEvtId = 0);
	void OnFrame() override;

	Ref<LabelBase> text;

private:
	int evtId = 0;
	CountUp counting;
};
}
