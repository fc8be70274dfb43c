#include "CollectWindow.h"

#include "GameReward.h"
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
}

void CollectWindow::OnStart()
{
	countdown->node->SetActive(false);
	// Other rewards are collected by themselves, so their button is invisible.
	btnCollect->GetOrAdd<CanvasGroup>()->alpha = HasButton() ? 1 : 0;

	Ref<LabelBase> title = anchor->Find("ribbon/text")->Get<LabelBase>();
	if(occasion == Occasion::PURCHASE)
		title->text = Config::Str("string_reward_thanks");
	else if(IsSingle())
		title->text = Config::Str("string_reward_one");
	// "Top-up Rewards" says it all.
	if(cause->text.find(title->text) != Text::npos) {
		title->text = cause->text;
		cause->node->SetActive(false);
	}
	PlaceParts();
	if(celebrationLevel == CelebrationLevel::GREAT) {
		celebration->SetActive(true);
		NS_SLOTS::SlotsAudio::PlayEffect("coin_spray");
	}
	if(!Behaviour().isCard && celebrationLevel == CelebrationLevel::CALM)
		anim->Play("calm", NIGHT_LAYER);

	CallEvery(&CollectWindow::CountDown, 1);
	NS_SLOTS::SlotsAudio::PlayEffect("reward_firework");
}

void CollectWindow::OnBtnMask()
{
	if(Behaviour().takesTapBeside)
		Collect();
}

void CollectWindow::ShowCause(const Text &causeName)
{
	cause->text = causeName;
	cause->node->SetActive(!causeName.empty());
}

void CollectWindow::CloseEarly()
{
	constexpr double MIN_SECONDS = 0.6;
	if(Behaviour().isCard && Time::GameTime() - openTime > MIN_SECONDS)
		Collect();
}

void CollectWindow::ShowRelic(const optional<MsgArtifactAddition> &addition)
{
	relic->text = RelicText(addition);
	relic->node->SetActive(!relic->text.empty());
}

void CollectWindow::TriggerEnd() { EventCenter::Trigger("lottery_reward_ani_finish"); }

void CollectWindow::FlyFrom(Ref<Node> from, int64_t count, HeldGains::HoldId evtId)
{
	constexpr float FLIGHT_SECONDS = 0.6f;
	using NS_SLOTS::SlotsEffectGoldFly;
	const auto trail = Behaviour().isCard ? SlotsEffectGoldFly::SHORT_TRAIL : SlotsEffectGoldFly::FULL_TRAIL;
	SlotsEffectGoldFly::ToWallet(from, {MsgGiftItem(CurrencyId::COINS, count, WalletChange(evtId))}, FLIGHT_SECONDS, trail);
}

void CollectWindow::CountDown()
{
	// The countdown waits while another window covers this one.
	Ref<Node> top = Touch::NodeAt(Touch::ToScreen(Behaviour().isCard ? *btnCollect : *countdown->node));
	const bool isCovered = top && top->FindAbove<RewardWindow>() != Ref<RewardWindow>(this);
	if(isCovered) {
		--secondsToWaitCovered;
		if(secondsToWaitCovered > 0)
			return;
	}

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
		const float y = celebrationLevel == CelebrationLevel::GREAT ? ANSWER_Y + HALF_COIN_HILL : ANSWER_Y;
		for(Ref<Node> part : {anchor, rays})
			part->localPos.y += y;
	}
	// A relic's bonus is shown in the button's place, which moves down for it.
	relic->node->localPos.y = btnCollect->localPos.y;
	if(HasButton() && relic->node->IsActive()) {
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
	if(cause->node->IsActive())
		card->size.y += CAUSE_HEIGHT;
	if(relic->node->IsActive()) {
		const float lowerEdge = relic->node->localPos.y - RELIC_HEIGHT / 2;
		card->size.y += card->localPos.y - lowerEdge;
		card->localPos.y = lowerEdge;
	}

	btnCollect->localPos.y = BUTTON_Y;
	btnCollect->size.y = BUTTON_HEIGHT;
	btnCollect->ToLast();

	// The card comes out of the tapped spot.
	anchor->localPos = Touch::ToLocal(*node, Input::Pos());
	RunAction(anchor, MoveTo(MOVE_SECONDS, {0, ANSWER_Y})->Ease(EaseType::CubicOut));
}

void CollectWindow::Collect()
{
	constexpr float HIDE_SECONDS = 0.5f;
	if(exchange(isCollected, true))
		return;
	MarkSeen();
	Cancel(&CollectWindow::CountDown);
	FlyCoins();
	ClosesAfterRewards::MarkRewardsRead();
	anim->Play("reward_hide");
	CallIn(&CollectWindow::CloseWindow, HIDE_SECONDS);
}

REFLECT(CollectWindow, WindowBase)
{
	FIELDS(anim, countdown, btnCollect, mask, rays, celebration, cause, relic);
	METHODS(OnBtnCollect, OnBtnMask);
}
}

namespace NS_SLOTS {
void SlotsRewardCoin::ShowReward(const Rewards &rewards, const optional<MsgArtifactAddition> &artifactAddition)
{
	ShowRelic(artifactAddition);
	const MsgGiftItem gift = rewards.At(0);
	count = gift._count;
	coins->text = Numbers::Format(count);
	ShowHeap();
	evtId = BookUnlessHeld(gift);
}

void SlotsRewardCoin::OnDisable() { HeldGains::Release(evtId); }

void SlotsRewardCoin::OnHide() { TriggerEnd(); }

// The balance counts the coins as they arrive.
void SlotsRewardCoin::FlyCoins()
{
	if(evtId)
		FlyFrom(coins->node, count, exchange(evtId, 0));
}

void SlotsRewardCoin::ShowHeap()
{
	int64_t neededCoins = 10'000;
	for(Ref<Node> pair : pairs) {
		pair->SetActive(count >= neededCoins);
		neededCoins *= 10;
	}
}

void SlotsRewardView::ShowReward(const Rewards &rewards, const optional<MsgArtifactAddition> &artifactAddition)
{
	ShowRelic(artifactAddition);
	for(int i = 0; i < rewards.Size(); ++i) {
		if(i < rewardItems.Size()) {
			rewardItems.At(i)->node->SetActive(true);
			rewardItems.At(i)->SetItemData(rewards.At(i));
		}
		else
			giftItemTmp.Add(rewards.At(i));
	}

	shownCells = min(rewards.Size(), rewardItems.Size());
	SpreadOverRows(shownCells);
	if(shownCells && shownCells <= scalesOfFew.Size()) {
		// On the whole screen there is more room than on a card. Coins that stand out need some of it for themselves.
		constexpr float SCALE_ON_SCREEN = 1.18f, SCALE_BESIDE_COINS = 1.08f;
		const bool isLarger = shownCells > 1 && !Behaviour().isCard;
		const float scaleOfMany = celebrationLevel == CelebrationLevel::GREAT ? SCALE_BESIDE_COINS : SCALE_ON_SCREEN;
		const float size = scalesOfFew.At(shownCells - 1) * (isLarger ? scaleOfMany : 1);
		bg->localScale = {size, size, 1};
	}

	if(celebrationLevel == CelebrationLevel::GREAT && rewards.At(0)._id == CurrencyId::COINS)
		EnlargeCoins(*rewardItems.At(0)->node);
	for(int i = 0; shownCells > 1 && i < shownCells; ++i) {
		if(rewards.At(i)._id == ItemId::GANGZHU)
			NameBalls(*rewardItems.At(i));
	}
	if(itemName && rewards.Size() == 1)
		ShowName(rewards.At(0));
}

void SlotsRewardView::OnHide()
{
	if(giftItemTmp.Size())
		GameReward::ShowReward(giftItemTmp);
	else
		TriggerEnd();
}

void SlotsRewardView::FlyCoins()
{
	for(Ref<GameRewardItem> cell : rewardItems) {
		if(cell->itemType == GameRewardItem::gold && cell->evtId)
			FlyFrom(cell->node, cell->count, exchange(cell->evtId, 0));
	}
}

float SlotsRewardView::ReadingSeconds() const { return CollectWindow::ReadingSeconds() + Behaviour().secondsPerThing * float(shownCells); }

float SlotsRewardView::ContentWidth() const
{
	const int columns = bg->ChildCount() == 2 ? (shownCells + 1) / 2 : shownCells;
	return float(columns) * (rewardItems.At(0)->node->size.x + CELL_SPACING) * bg->localScale.x;
}

// Spreads the cells evenly over both rows.
void SlotsRewardView::SpreadOverRows(int count)
{
	if(bg->ChildCount() != 2)
		return;
	Ref<Node> upper = bg->Child(0);
	Ref<Node> lower = bg->Child(1);
	while(upper->ChildCount() > (count + 1) / 2) {
		Ref<Node> last = upper->Child(upper->ChildCount() - 1);
		last->AttachTo(lower);
		last->ToFirst();
	}
}

// In a celebration, the coins stand out among the other gifts.
void SlotsRewardView::EnlargeCoins(Node &cell)
{
	constexpr float COINS_SCALE = 1.2f;
	cell.size = cell.size * COINS_SCALE;
	for(const char *name : {"card/icon", "card/num"}) {
		Ref<Node> part = cell.Find(name);
		part->localPos = part->localPos * COINS_SCALE;
		part->localScale = {COINS_SCALE, COINS_SCALE, 1};
	}
}

// A golden ball alone does not tell its game: its name takes the count's place, and the count stands on the ball.
void SlotsRewardView::NameBalls(GameRewardItem &cell)
{
	cell.title->wrap = false;
	cell.title->node->SetActive(true);
	cell.num->text = "x" + to_string(cell.count);
	cell.num->node->localPos = {43, 0};
}

// A single piece shows its name in place of the count. Everybody knows a diamond.
void SlotsRewardView::ShowName(const MsgGiftItem &gift)
{
	if(gift._id == CurrencyId::DIAMONDS)
		return;
	Obj<Config::Item> item = Config::GetItem(gift._id);
	if(item && gift._count != 1)
		itemName->text = Config::Str(item->itemName);
}

REFLECT(SlotsRewardCoin, CollectWindow) { FIELDS(coins, pairs); }
REFLECT(SlotsRewardView, CollectWindow) { FIELDS(bg, rewardItems, scalesOfFew, itemName); }
}
