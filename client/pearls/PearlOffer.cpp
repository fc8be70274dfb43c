// The offer to players who run out of coins during the pearl activity: its button at the table, and its window.
#include "PearlGift.h"
#include "PearlSender.h"
#include "client/View.h"
#include "client/fish/table/Game.h"
#include "client/models/Benefit.h"
#include "client/models/PearlGiftData.h"
#include "client/store/CouponSale.h"
#include "client/store/offers/GiftAction.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/widgets/Countdown.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/WindowBase.h"

using namespace std;

namespace Rivu {
// The window opens without a tap once, unless the pack has been bought.
class DockPearlBankrupt : public Dock {
public:
	DockPearlBankrupt() : Dock("ui_lobby", "btnPearlBankrupt", LeftNext, 11) {}

	void OnStart() override
	{
		// The answer arrives as ZHENZHU_BANKRUPT_GIFTINFO and decides in OnGiftInfo whether the
		// button shows.
		if(Game::playing())
			NetSender::RequestFirstPearlBankruptGift();
	}

	void OnGiftInfo()
	{
		SetVisible(PearlGiftData::HasBankruptGift());
		// Each answer uses up the flag, so only the first one after running out of coins can open
		// the window. The answer to the request from OnStart just shows or hides the button.
		const bool hadRunOut = exchange(hasJustRunOut, false);
		if(!hadRunOut || !HasUnboughtPack() || PearlGiftData::isOpenBankruptGift())
			return;
		// Marks the offer as opened while it still waits in the queue, so that another answer
		// doesn't queue it twice.
		PearlGiftData::MarkOfferOpened();
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			// The queue may run this much later. By then the player may have bought the pack or
			// have coins again, so both are checked anew.
			if(HasUnboughtPack() && Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself([] { Popup::Show("ui_activity_pearlgift", "activity_pearlgift_bankrupt"); });
		});
	}

	void OnBankrupt(int64_t seatId)
	{
		// The event names a seat, and other players at the table run out of coins, too.
		if(!PearlGiftData::IsRunning() || seatId != Game::seatId())
			return;
		// Set before the request, as OnGiftInfo reads it when the answer comes. Without a table it
		// stays set for the next answer.
		hasJustRunOut = true;
		// The table may be gone after a lost connection.
		if(Game::playing())
			NetSender::RequestPearlBankruptGift();
	}

	void OnShowRoleMain()
	{
		// A second offer, which opens after this one.
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			if(Benefit::isBankrupt())
				NS_SLOTS::GiftAction::OpenByItself(&NS_SLOTS::GiftActionDeal::Open);
		});
	}

	void OnOver() { Hide(); }
	int64_t SecondsLeft() const override { return PearlGiftData::msgPearBankruptGift().countdown; }
	void OnTimeOver() override { Hide(); }

private:
	// A single purchase is enough to stop the window from opening by itself, even if the pack's
	// limit allows more. A missing pack counts as nothing to offer.
	static bool HasUnboughtPack() { return PearlGiftData::PaidPack() && !PearlGiftData::PaidPack()->buy_count; }

	// The player has run out of coins, and the server tells next what it offers.
	bool hasJustRunOut = false;
};

// Two packs for players without coins: the first one costs coupons, the second one is free after that purchase.
class ActivityPearlBankruptGift : public WindowBase {
public:
	void OnStart() override
	{
		// The window closes itself when the offer's time is over.
		timeText->Start(PearlGiftData::msgPearBankruptGift().countdown, {this, &ActivityPearlBankruptGift::CloseWindow});
		ShowPacks();
	}

	void RefrushUIFunc() { ShowPacks(); }

	void OnBuyFunc()
	{
		const MsgPearBankruptGiftInfo *pack = PearlGiftData::PaidPack();
		if(pack && !pack->IsSoldOut()) {
			CouponSale::Offer({.order = pack->product_id,
								  .name = "遗迹礼包",
								  .price = pack->exchange_count,
								  .subject = {.picture = "pack"}},
				"string_goumaiyijilibao");
		}
	}

	void OnFreeBuyFunc()
	{
		const MsgPearBankruptGiftInfo *paidPack = PearlGiftData::PaidPack(), *freePack = PearlGiftData::FreePack();
		if(!paidPack || !freePack)
			return;
		// The free pack is claimed, not bought. A successful answer ends in
		// ZHENZHU_BANKRUPT_FINISH_GIFT, which closes this window.
		if(paidPack->IsSoldOut())
			return PearlGift::ClaimFree(freePack->product_id);
		// As long as the paid pack can still be bought, a tap only shakes the lock and sends
		// nothing.
		Audio::PlayEffect("activity_pearlgift_freegift_lock");
		img_lock->Play("shake");
	}

	Ref<Countdown> timeText;
	Ref<Node> gift2, paidRewards, freeRewards, buyButton, freeButton, soldOut, effect_kai;
	Ref<Label> price, packsLeft;
	Ref<Animator> img_lock;

private:
	void ShowPacks()
	{
		const MsgPearBankruptGiftInfo *paidPack = PearlGiftData::PaidPack();
		const MsgPearBankruptGiftInfo *freePack = PearlGiftData::FreePack();
		// The free pack depends on the paid one, so without the latter the window has nothing to
		// show.
		if(!paidPack)
			return CloseWindow();

		PearlGift::ShowItems(paidRewards, paidPack->list);
		price->text = to_string(paidPack->exchange_count);
		// Shows what is left: with a limit of 3 and 1 bought, "2/3". The max keeps a count above
		// the limit from showing a negative number.
		packsLeft->text = Texts::Format("{0}/{1}", max(paidPack->buy_limit - paidPack->buy_count, 0), paidPack->buy_limit);
		buyButton->SetActive(!paidPack->IsSoldOut());
		soldOut->SetActive(paidPack->IsSoldOut());

		gift2->SetActive(freePack != nullptr);
		if(freePack)
			PearlGift::ShowItems(freeRewards, freePack->list);
		freeButton->SetActive(paidPack->IsSoldOut());
		SetFreePackLocked(!paidPack->IsSoldOut());
	}

	void SetFreePackLocked(bool isLocked)
	{
		// Acts only on a change, so the sound of the unlocking doesn't repeat with each refresh.
		// The first call with a locked pack does nothing, since the template already shows the
		// lock.
		if(exchange(isFreePackLocked, isLocked) == isLocked)
			return;
		img_lock->node->SetActive(isLocked);
		effect_kai->SetActive(!isLocked);
		if(!isLocked)
			Audio::PlayEffect("activity_pearlgift_freegift_unlock");
	}

	// As in the template.
	bool isFreePackLocked = true;
};

DOCK(DockPearlBankrupt, "game")
{
	ON_EVENT("ZHENZHU_BANKRUPT_GIFTINFO", OnGiftInfo);
	ON_EVENT("ZHENZHU_BANKRUPT_FINISH_GIFT", OnOver);
	ON_EVENT("bankrupt", OnBankrupt);
	ON_EVENT("ZHENZHU_SHOW_ROLEMAIN", OnShowRoleMain);
	// PearlGiftBtnBase::ActivityEndFunc triggers this one, so the button goes even if its own
	// countdown still runs.
	ON_EVENT("ZHENZHU_ACTIVITY_OVER", OnOver);
}

REFLECT(ActivityPearlBankruptGift, WindowBase)
{
	FIELDS(timeText, gift2, paidRewards, freeRewards, buyButton, freeButton, soldOut, effect_kai, price, packsLeft, img_lock);
	METHODS(OnBuyFunc, OnFreeBuyFunc);
	// A purchase changes the counts, and new gift info redraws the open window with them.
	ON_EVENT("ZHENZHU_BANKRUPT_GIFTINFO", RefrushUIFunc);
	ON_EVENT("ZHENZHU_BANKRUPT_FINISH_GIFT", CloseWindow);
}
}
