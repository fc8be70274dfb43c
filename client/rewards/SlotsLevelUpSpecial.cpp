/*
 * Shows a new level with its limits and gains, then sends the gains to the wallet. Open fills the
 * window, which takes charge of the gains and starts a timer; Collect launches the coins and
 * closes it. The event "evt_level_up_end" is triggered when the window hides, or at once if none
 * could be opened.
 */
#include "SlotsLevelUpSpecial.h"

#include "SlotsEffectGoldFly.h"
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace NS_SLOTS {
void SlotsLevelUpSpecial::Open(const LevelUp &levelUp)
{
	const char *templateName = levelUp.wnd_type == LevelUp::RED_WINDOW ? "level_up_red" : "level_up_blue";
	// Without a window there is no OnHide, so the other branch must report the end itself, or
	// listeners would wait in vain.
	if(Ref<SlotsLevelUpSpecial> window = Popup::Show<SlotsLevelUpSpecial>("slots_common_level_up", templateName))
		window->InitLevelUpView(levelUp);
	else
		EventCenter::Trigger("evt_level_up_end");
}

void SlotsLevelUpSpecial::InitLevelUpView(const LevelUp &levelUp)
{
	constexpr int MILESTONE_LEVEL = 20;
	constexpr float COLLECT_SECONDS = 5;

	level->text = to_string(levelUp.level);
	for(Ref<LabelBase> text : {free_text1, free_text2})
		text->text = Numbers::Format(levelUp.free_coin_base_chip);
	for(Ref<LabelBase> text : {bet_text1, bet_text2}) {
		text->text = Numbers::Format(levelUp.max_bet_multiple);
		text->node->Find("tip")->SetActive(levelUp.isShowMaxBetTip);
	}

	gold->text = Numbers::Format(levelUp.CountOf(CurrencyId::COINS));
	diamond_text->text = Numbers::Format(levelUp.CountOf(CurrencyId::DIAMONDS));
	const bool hasDiamonds = levelUp.CountOf(CurrencyId::DIAMONDS) > 0;
	// Exactly one of the two layouts is active: reward1 with 0 diamonds, reward2 from 1 on.
	reward1->SetActive(!hasDiamonds);
	reward2->SetActive(hasDiamonds);
	diamonds->SetActive(hasDiamonds);
	novice_level_20->SetActive(levelUp.level == MILESTONE_LEVEL);

	// Kept for Collect, which runs after `levelUp` may be gone.
	paid = levelUp.paid;
	HandTo(node, paid);
	Audio::PlayEffect("levelup");
	CallIn(&SlotsLevelUpSpecial::Collect, COLLECT_SECONDS);
}

void SlotsLevelUpSpecial::OnHide() { EventCenter::Trigger("evt_level_up_end"); }

// The coins fly over the game, which goes on.
void SlotsLevelUpSpecial::Collect()
{
	constexpr float FLIGHT_SECONDS = 0.8f;
	// If Collect runs before the five seconds are over, the pending call must not start a second
	// flight.
	Cancel(&SlotsLevelUpSpecial::Collect);
	// Comes before closing, because the flight takes its starting point from a node of this
	// window.
	SlotsEffectGoldFly::ToWallet(gold->node, paid, FLIGHT_SECONDS);
	CloseWindow();
}

REFLECT(SlotsLevelUpSpecial, WindowBase)
{
	FIELDS(level, gold, reward1, reward2, bet_text1, free_text1, bet_text2, free_text2, diamond_text, btnCollect, novice_level_20,
		diamonds);
	METHODS(OnBtnCollect);
}
}
