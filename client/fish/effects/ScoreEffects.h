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
	// Whether the player has had time to read the whole sum.
	bool IsRead() const;
	// A neighbour's prize that has made room is told at his cannon instead.
	void TellIfHidden();

	Owned<int, SeatPrize> seatId = 0;

protected:
	void SetWin(int newSeatId, int64_t newCoins);
	void StandAboveSeat(const Catch &caught);
	// The balance grows with the sum that the wheel tells, and not before.
	void HoldUntilTold(int holdId);
	void PayUpTo(int64_t amount);
	void MarkWhole();

private:
	int64_t coins = 0, paid = 0;
	// When the whole sum has appeared.
	std::optional<double> wholeTime;
};

// A panel with the name of the prize, and the win.
class SeatPrizePanel : public SeatPrize {
public:
	Ref<LabelBase> numberText, nameText;
};

// A wheel whose number rolls up to the win step by step.
class GameEffectTurntable : public SeatPrizePanel {
public:
	// The last of the steps is the win.
	void Play(const Catch &caught, std::vector<int64_t> steps);
	void OnFrame() override;
	// Rolls to the next step.
	void Roll();
	// A show begins: whoever still waits for the last step reads it at once.
	void EndCount();

	Ref<Animator> ani;
	Owned<std::vector<int64_t>, GameEffectTurntable> scores;

private:
	// How long the number rolls to the next step.
	static constexpr float floatNumberTime = 1.85f;

	void GiveSumThePlate();
	void End();
	void Show(int64_t amount);

	// The step that the number has reached, or rolls to.
	size_t step = 0;
	CountUp rolling;
};

// A wheel whose number starts at 0 and flashes at each step.
class GameEffectFloatTurntable : public SeatPrize {
public:
	// The last of the steps is the win.
	void Play(const Catch &caught, std::vector<int64_t> steps, SumStyle style);
	void OnFrame() override;
	void EndCount();

	Owned<std::vector<int64_t>, GameEffectFloatTurntable> scores;
	Ref<LabelBase> text, textBlur;

private:
	void SetStep();
	void NumberFlash();
	void Glitter();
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

// Shows the whole win at once.
class GameEffectGoldScroll : public SeatPrizePanel {
public:
	void Play(const Catch &caught);

	Owned<int64_t, GameEffectGoldScroll> gold = 0;
};

// The window of a big win, whose number counts up.
class GameEffectBigwin : public Component {
public:
	// `holdId` is the held-back amount to release when the number is complete, 0 for none.
	void Play(int64_t newGain, int holdId, SumStyle style);
	void OnFrame() override;

	Ref<LabelBase> text;
	Text sound = "bigwin";
	Owned<int64_t, GameEffectBigwin> gain = 0;

private:
	// Seconds that the number counts.
	static constexpr float durTime = 2;

	void ShowGain();
	// Early, as the player has read the sum before.
	void Close();

	int evtId = 0;
	CountUp counting;
};

// A number that counts up to the win, and pops.
class GameEffectCarrierBallFloatNumber : public Component {
public:
	// `holdId` is the held-back amount to release after the count, 0 for none.
	void Play(int64_t gain, int holdId = 0);
	void OnFrame() override;

	Ref<LabelBase> text;

private:
	int evtId = 0;
	CountUp counting;
};
}
