/*
 * Shows a level-up in a window and sends its coins and diamonds to the wallet when it is
 * collected, at the latest by a timer that InitLevelUpView starts. Whoever waits for the window
 * hears "evt_level_up_end" when it hides, or at once if it could not be shown.
 */
#include "SlotsLevelUpSpecial.h"

#include "EventCenter.h"
#include "GoldFly.h"
#include "ItemId.h"
#include "Numbers.h"
#include "Popup.h"
#include "View.h"

using namespace std;

namespace NS_SLOTS {
void SlotsLevelUpSpecial::Open(const LevelUp &up)
{
	const char *view = up.wnd_type == LevelUp::RED_WINDOW ? "level_up_red" : "level_up_blue";
	// Without a window no OnHide will follow, so the event has to be raised here.
	if(Ref<SlotsLevelUpSpecial> window = Popup::Show<SlotsLevelUpSpecial>("slots_common_level_up", view))
		window->InitLevelUpView(up);
	else
		EventCenter::Trigger("evt_level_up_end");
}

void SlotsLevelUpSpecial::InitLevelUpView(const LevelUp &up)
{
	constexpr int MILESTONE_LEVEL = 20;
	constexpr float COLLECT_SECONDS = 5;

	level->text = to_string(up.level);
	for(Ref<LabelBase> text : {free_text1, free_text2})
		text->text = Numbers::Format(up.free_coin_base_chip);
	for(Ref<LabelBase> text : {bet_text1, bet_text2}) {
		text->text = Numbers::Format(up.max_bet_multiple);
		text->node->Find("tip")->SetActive(up.isShowMaxBetTip);
	}

	gold->text = Numbers::Format(up.CountOf("user:chip"));
	diamond_text->text = Numbers::Format(up.CountOf("user:diamond"));
	// Exactly one of the two is visible: none or one reward shows the first, two or more the
	// second.
	reward1->SetActive(up.reward.size() < 2);
	reward2->SetActive(up.reward.size() > 1);
	// Merged level-ups show their latest level, so going from 19 to 21 in one does not light this.
	novice_level_20->SetActive(up.level == MILESTONE_LEVEL);

	paid = up.paid;
	HoldFor(node, paid);
	Audio::PlayEffect("levelup");
	CallIn(&SlotsLevelUpSpecial::Collect, COLLECT_SECONDS);
}

// The coins fly over the game, which goes on.
void SlotsLevelUpSpecial::Collect()
{
	// When collected before the timer fires, the timer would otherwise send the same payment a
	// second time.
	Cancel(&SlotsLevelUpSpecial::Collect);
	SlotsEffectGoldFly::ToWallet(gold->node, paid, 0.8f);
	CloseWindow();
}

void SlotsLevelUpSpecial::OnHide() { EventCenter::Trigger("evt_level_up_end"); }

REFLECT(SlotsLevelUpSpecial, WindowBase)
{
	FIELDS(level, gold, reward1, reward2, bet_text1, free_text1, bet_text2, free_text2, diamond_text, btnCollect, novice_level_20);
	METHODS(OnBtnCollect);
}
}
