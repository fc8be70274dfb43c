#include "CollectWindow.h"

#include "SlotsEffectGoldFly.h"
#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/sound/SlotsAudio.h"
#include "client/ui/notices/ClosesAfterRewards.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	// The animator's layers for what lies behind the reward, and for how it stands there.
	constexpr int NIGHT_LAYER = 1, REWARD_LAYER = 2;
	// Where the middle of a window without a button lies.
	constexpr float Y_WITHOUT_BUTTON = -96;
}

void CollectWindow::OnStart()
{
	countdown->node->SetActive(false);
	// Other rewards are collected by themselves, so their button is invisible.
	btnCollect->GetOrAdd<CanvasGroup>()->alpha = HasButton() ? 1 : 0;

	ShowTexts();
	PlaceParts();
	if(content.celebrationLevel == CelebrationLevel::GREAT) {
		celebration->SetActive(true);
		NS_SLOTS::SlotsAudio::PlayEffect("coin_spray");
	}
	if(!Behaviour().isCard && content.celebrationLevel == CelebrationLevel::CALM)
		anim->Play("calm", NIGHT_LAYER);

	CallEvery(&CollectWindow::CountDown, 1);
	NS_SLOTS::SlotsAudio::PlayEffect("reward_firework");
}

void CollectWindow::OnBtnMask()
{
	if(Behaviour().takesTapBeside)
		Collect();
}

void CollectWindow::CloseEarly()
{
	constexpr double MIN_SECONDS = 0.6;
	if(Behaviour().isCard && Time::GameTime() - openTime > MIN_SECONDS)
		Collect();
}

void CollectWindow::TriggerEnd() { EventCenter::Trigger("lottery_reward_ani_finish"); }

void CollectWindow::FlyFrom(Ref<Node> from, int64_t count, int holdId)
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	using NS_SLOTS::SlotsEffectGoldFly;
	const auto trail = Behaviour().isCard ? SlotsEffectGoldFly::SHORT_TRAIL : SlotsEffectGoldFly::FULL_TRAIL;
	SlotsEffectGoldFly::ToWallet(from, {MsgGiftItem(CurrencyId::COINS, count, WalletChange(holdId))}, FLIGHT_SECONDS, trail);
}

void CollectWindow::ShowTexts()
{
	Ref<LabelBase> title = anchor->Find("ribbon/text")->Get<LabelBase>();
	if(content.occasion == Occasion::PURCHASE)
		title->text = Config::Str("string_reward_thanks");
	else if(IsSingle())
		title->text = Config::Str("string_reward_one");
	// "Top-up Rewards" says it all, and why something comes unasked is all that he wonders.
	const bool isUnasked = content.occasion == Occasion::UNASKED && !content.cause.empty();
	if(isUnasked || content.cause.find(title->text) != Text::npos)
		title->text = content.cause;
	else
		causeBelowTitle = content.cause;

	for(auto [label, text] : {pair{cause, causeBelowTitle}, {relic, content.relicBonus}}) {
		label->text = text;
		label->node->SetActive(!text.empty());
	}
}

void CollectWindow::CountDown()
{
	// The countdown waits while another window covers this one.
	Ref<Node> top = Touch::NodeAt(Touch::ToScreen(Behaviour().isCard ? *btnCollect : *countdown->node));
	const bool isCovered = top && top->FindAbove<RewardWindow>() != Ref<RewardWindow>(this);
	if(isCovered && --secondsToWaitCovered > 0)
		return;

	MarkSeen();
	if(!HasButton()) {
		Cancel(&CollectWindow::CountDown);
		return CallIn(&CollectWindow::Collect, ReadingSeconds() - 1);
	}
	constexpr int SHOWN_SECONDS = 6;
	const int secondsLeft = Behaviour().countdownSeconds - ++countedSeconds;
	countdown->node->SetActive(secondsLeft < SHOWN_SECONDS);
	if(secondsLeft > 0)
		countdown->text = Texts::Format(Config::Str("string_Xmiaohoulingqu"), {secondsLeft});
	else
		Collect();
}

void CollectWindow::PlaceParts()
{
	constexpr float HALF_COIN_HILL = 44, RELIC_RISE = 35, BUTTON_DROP = 32;
	if(IsSingle() && !Behaviour().isCard)
		anim->Play("single", REWARD_LAYER);
	// Without the button, the rest stands in the middle, or in that of what the coins leave free.
	if(!HasButton()) {
		const float y = content.celebrationLevel == CelebrationLevel::GREAT ? Y_WITHOUT_BUTTON + HALF_COIN_HILL : Y_WITHOUT_BUTTON;
		for(Ref<Node> part : {anchor, rays})
			part->localPos.y += y;
	}
	// A relic's bonus is shown in the button's place, which moves down for it.
	relic->node->localPos.y = btnCollect->localPos.y;
	if(HasButton() && !content.relicBonus.empty()) {
		relic->node->localPos.y += RELIC_RISE + (relic->node->pivot.y - 0.5f) * relic->node->size.y;
		btnCollect->localPos.y -= BUTTON_DROP;
	}
	if(Behaviour().isCard)
		ShowAsCard();
}

// The card lies above a screen that the player goes on using: only its button takes taps, and collects at once.
void CollectWindow::ShowAsCard()
{
	constexpr float BUTTON_Y = 32, BUTTON_HEIGHT = 150;
	constexpr float MOVE_SECONDS = 0.25f;
	constexpr float BORDERS_WIDTH = 60, RIBBON_ENDS_WIDTH = 90, CAUSE_HEIGHT = 84, RELIC_HEIGHT = 60;

	node->Add<LetsTapsThrough>();
	mask->SetActive(false);
	anim->Play("card", NIGHT_LAYER);
	Ref<Node> card = anchor->Find("card");
	card->size.x = max(card->size.x, ContentWidth() + BORDERS_WIDTH);
	anchor->Find("ribbon")->size.x = card->size.x + RIBBON_ENDS_WIDTH;
	cause->node->size.x = card->size.x - BORDERS_WIDTH;
	if(!causeBelowTitle.empty())
		card->size.y += CAUSE_HEIGHT;
	if(!content.relicBonus.empty()) {
		const float lowerEdge = relic->node->localPos.y - RELIC_HEIGHT / 2;
		card->size.y += card->localPos.y - lowerEdge;
		card->localPos.y = lowerEdge;
	}

	btnCollect->localPos.y = BUTTON_Y;
	btnCollect->size.y = BUTTON_HEIGHT;
	btnCollect->ToLast();

	// The card comes out of the tapped spot.
	anchor->localPos = Touch::ToLocal(*node, Input::Pos());
	RunAction(anchor, MoveTo(MOVE_SECONDS, {0, Y_WITHOUT_BUTTON})->Ease(EaseType::CubicOut));
}

void CollectWindow::ShowOnStage()
{
	anim->Play("stage", REWARD_LAYER);
	// His gold lies before his land.
	celebration->SetActive(true);
	celebration->SetSiblingIndex(anchor->SiblingIndex() - 1);
	cause->node->ToLast();
	// The plate stands there at once, as he does.
	StopAllActions(anchor);
	anchor->localScale = {1, 1, 1};
}

void CollectWindow::Collect()
{
	if(exchange(isCollected, true))
		return;
	MarkSeen();
	Cancel(&CollectWindow::CountDown);
	FlyCoins();
	ClosesAfterRewards::MarkRewardsRead();
	anim->Play("reward_hide");
	CallIn(&CollectWindow::CloseWindow, anim->ClipLength("reward_hide"));
}

REFLECT(CollectWindow, WindowBase)
{
	FIELDS(anim, countdown, btnCollect, mask, rays, celebration, cause, relic);
	METHODS(OnBtnCollect, OnBtnMask);
}
}
