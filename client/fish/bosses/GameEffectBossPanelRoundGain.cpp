/*
 * Rolls a sum on a plate and shows the amounts that make it up one at a time. Coins reported for
 * the same bossId go through QueueAmount, wait for their flight and gather in waitingCoins, from
 * which OnFrame takes a part at each interval. The gain caps what may be queued, and Roll adds
 * what no event has reported.
 */
#include "GameEffectBossPanelRoundGain.h"

#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/ui/widgets/CountUpLabel.h"
#include "engine/scene/Template.h"

using namespace std;

namespace Rivu {
void GameEffectBossPanelRoundGain::Begin(int64_t newGain, float rollingTime)
{
	gain = newGain;
	amountsSum = newGain;
	ShowNumber();
	// Nobody looks at small change: the count begins with half of the first sum.
	number->Set(gain / 2);
	number->Roll(gain, rollingTime);
}

void GameEffectBossPanelRoundGain::StartRolling(int64_t newGain, float rollingTime)
{
	// Set before the flight, not after it: QueueAmount measures against gain, and reports of the
	// new round may come while the coins still fly.
	gain = newGain;
	countEnd = Time::GameTime() + double(COINS_FLIGHT_SECONDS + rollingTime);
	// By then it is known what the fish of the round bring.
	CallIn([this, rollingTime] { Roll(rollingTime); }, COINS_FLIGHT_SECONDS);
}

void GameEffectBossPanelRoundGain::_NumberTextRollingEnd()
{
	constexpr float GROWN_SCALE = 1.1f, SECONDS = 0.4f;
	for(Ref<Node> part : {node->Parent()->Find("plaque"), number->node}) {
		if(part) {
			part->localScale = {GROWN_SCALE, GROWN_SCALE, 1};
			RunAction(part, ScaleTo(SECONDS, 1));
		}
	}
}

void GameEffectBossPanelRoundGain::QueueAmount(int64_t coins)
{
	// A part of the first ones has fallen out of the boss before.
	coins = min(coins, gain - amountsSum);
	// With a gain of 1000 and an amountsSum of 900, a report of 250 is cut to 100, and the next
	// one ends here.
	if(coins <= 0)
		return;
	// Counted before the flight ends, so that neither a second report nor Roll brings the same
	// coins again.
	amountsSum += coins;
	CallIn([this, coins] { waitingCoins += coins; }, COINS_FLIGHT_SECONDS);
}

void GameEffectBossPanelRoundGain::OnFishOfRound(const FishExploded &blown)
{
	if(blown.bossId == bossId)
		QueueAmount(blown.coins);
}

void GameEffectBossPanelRoundGain::OnCoinsCounted(const CoinsCounted &counted)
{
	if(counted.bossId == bossId)
		QueueAmount(counted.coins);
}

void GameEffectBossPanelRoundGain::OnFrame()
{
	constexpr float INTERVAL_SECONDS = 1.4f;
	// Begin does not set isRolling, so the first sum ends without swelling.
	if(isRolling && !number->IsRolling()) {
		isRolling = false;
		_NumberTextRollingEnd();
	}
	ascendTimer += Time::StepTime();
	if(!waitingCoins || ascendTimer < INTERVAL_SECONDS)
		return;
	ascendTimer = 0;
	// The amounts keep pace with the sum. They are round, and the last one brings the rest.
	constexpr int DIGITS = 3;
	// With 3 seconds left, two more parts fit after this one, so 1000 waiting coins give 1002 / 3
	// = 334 now. With no time left, all that waits is shown at once.
	const int partsAfter = max(int(float(countEnd - Time::GameTime()) / INTERVAL_SECONDS), 0);
	int64_t coins = (waitingCoins + partsAfter) / (partsAfter + 1);
	if(partsAfter)
		coins = Numbers::RoundToSignificant(double(coins), DIGITS);
	waitingCoins -= coins;
	ShowAmount(coins);
}

void GameEffectBossPanelRoundGain::Roll(float floatNumberTime)
{
	// The phoenix counts by itself.
	const int64_t missing = gain - max<int64_t>(amountsSum, number->Amount());
	// The flight is over by now, so the missing coins go straight to those that wait.
	if(missing > 0) {
		amountsSum += missing;
		waitingCoins += missing;
	}
	ShowNumber();
	isRolling = true;
	number->Roll(gain, floatNumberTime);
}

void GameEffectBossPanelRoundGain::ShowNumber()
{
	for(Ref<Node> part : {backgroundPanel, number->node}) {
		if(part)
			part->SetActive(true);
	}
}

void GameEffectBossPanelRoundGain::ShowAmount(int64_t coins)
{
	constexpr Vec2 TO_PLATE{0, 8};
	constexpr float GROWTH_SECONDS = 0.15f, READING_SECONDS = 0.6f, FLIGHT_SECONDS = 0.2f;
	Ref<Node> flash = Instantiate(flashTextGo, root);
	flash->FindFirst<LabelBase>(WITH_HIDDEN)->text = "+" + Numbers::Format(coins);
	flash->SetActive(true);
	flash->localScale = {0, 0, 0};

	// An amount lives for 0.95 seconds, less than the interval in OnFrame, so two of them never
	// overlap.
	RunAction(flash,
		Sequence({
			ScaleTo(GROWTH_SECONDS, 1),
			DelayTime(READING_SECONDS),
			Spawn({MoveBy(FLIGHT_SECONDS, TO_PLATE)->Ease(EaseType::QuadIn), CanvasGroupAlphaFadeTo(FLIGHT_SECONDS, 0)}),
			RemoveSelf(),
		}));
}

REFLECT(GameEffectBossPanelRoundGain, Component)
{
	FIELDS(number, backgroundPanel, flashTextGo, root);
	HEARS(FishExploded, OnFishOfRound);
	HEARS(CoinsCounted, OnCoinsCounted);
}
}
