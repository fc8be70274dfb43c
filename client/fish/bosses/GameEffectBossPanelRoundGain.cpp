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
	Roll(rollingTime);
}

void GameEffectBossPanelRoundGain::StartRolling(int64_t newGain, float rollingTime)
{
	gain = newGain;
	CallIn([this, rollingTime] { Roll(rollingTime); }, COINS_FLIGHT_SECONDS);
}

// A number that still rolls calls this again at its end.
void GameEffectBossPanelRoundGain::_NumberTextRollingEnd()
{
	if(!isRolling)
		number->Pulse(1);
}

void GameEffectBossPanelRoundGain::QueueAmount(int64_t coins)
{
	if(coins <= 0)
		return;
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
	// Until then, the last amount has gone.
	constexpr float INTERVAL_SECONDS = 1.2f;
	if(isRolling && !number->IsRolling()) {
		isRolling = false;
		_NumberTextRollingEnd();
	}
	if(Ref<Node> name = node->Parent()->Find("name"))
		name->GetOrAdd<CanvasGroup>()->alpha = root->ChildCount() ? 0.f : 1.f;
	ascendTimer += Time::StepTime();
	if(!waitingCoins || ascendTimer <= INTERVAL_SECONDS)
		return;
	ascendTimer = 0;
	ShowAmount(exchange(waitingCoins, 0));
}

void GameEffectBossPanelRoundGain::Roll(float floatNumberTime)
{
	for(Ref<Node> part : {backgroundPanel, number->node}) {
		if(part)
			part->SetActive(true);
	}
	isRolling = true;
	// Nobody looks at small change: the count begins with half of the first sum.
	if(!number->Amount())
		number->Set(gain / 2);
	number->Roll(gain, floatNumberTime);
}

void GameEffectBossPanelRoundGain::ShowAmount(int64_t coins)
{
	constexpr Vec2 INTO_SUM{0, -40};
	constexpr float GROWTH_SECONDS = 0.15f, READING_SECONDS = 0.8f, FALL_SECONDS = 0.2f;
	Ref<Node> flash = Instantiate(flashTextGo, root);
	flash->FindFirst<LabelBase>(WITH_HIDDEN)->text = "+" + Numbers::Format(coins);
	flash->SetActive(true);
	flash->localScale = {0, 0, 0};

	RunAction(flash,
		Sequence({
			ScaleTo(GROWTH_SECONDS, 1),
			DelayTime(READING_SECONDS),
			Spawn({MoveBy(FALL_SECONDS, INTO_SUM)->Ease(EaseType::QuadIn), CanvasGroupAlphaFadeTo(FALL_SECONDS, 0)}),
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
