#pragma once

#include "client/core/Owned.h"
#include "client/fish/table/TableEvents.h"
#include "engine/scene/Component.h"

namespace Rivu {
class CountUpLabel;

// The gain of a boss's rounds so far. Each new amount, "+500", shows below the plate while the sum rolls.
class GameEffectBossPanelRoundGain : public Component {
public:
	static constexpr float COINS_FLIGHT_SECONDS = 1.2f;

	// The first sum, which the panel shows as soon as it comes.
	void Begin(int64_t newGain, float rollingTime);
	// Starts a moment later, when the coins have arrived.
	void StartRolling(int64_t newGain, float rollingTime);
	// The sum and its plate swell for a moment.
	void _NumberTextRollingEnd();
	// The amount shows after the last one, together with others that wait.
	void QueueAmount(int64_t coins);
	void OnFishOfRound(const FishExploded &blown);
	void OnCoinsCounted(const CoinsCounted &counted);
	void OnFrame() override;

	int bossId = 0;
	// The sum that the number shows or rolls to.
	Owned<int64_t, GameEffectBossPanelRoundGain> gain = 0;
	// The sum of all amounts, those that still wait included.
	Owned<int64_t, GameEffectBossPanelRoundGain> amountsSum = 0;
	Ref<CountUpLabel> number;
	Ref<Node> backgroundPanel;
	// The template of a new amount.
	Ref<Node> flashTextGo;
	// The parent of all amounts that are shown.
	Ref<Node> root;

private:
	void Roll(float floatNumberTime);
	void ShowNumber();
	void ShowAmount(int64_t coins);

	bool isRolling = false;
	// The sum of the amounts that wait to be shown.
	int64_t waitingCoins = 0;
	// When the number has rolled to the gain, in game time.
	double countEnd = 0;
	// Seconds since the last amount was shown.
	float ascendTimer = 0;
};
}
