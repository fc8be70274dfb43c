#pragma once

#include "client/messages/paid/MsgGiftItem.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// A window that sells one product for coupons; the template names the product. Closing an offer on the way into the store opens the next
// window, a purchase does not.
class OfferWindow : public WindowBase {
public:
	void OnStart() override;
	void OnBtnBuy();
	void OnBtnClose() { Decline(); }
	void OnDelivered(const Text &productId);
	void OnBought() { EndOffer(); }
	void ShowContent();
	void OnRelicBonus(int64_t percent);

	Text prodId;
	// The amount that stands before the name, as in "1 starter pack".
	Text count;
	// The name, or the key of a text.
	Text itemName;
	// The key of the question before the purchase, which has a place for the price.
	Text question;
	// The amounts in the pack, in the order of the server's list. Until that arrives, the template's own texts show.
	SharedList<Ref<Label>> amounts;
	Ref<Label> price;
	// The coins that the store sells for the same price.
	Ref<Label> storeCoins;
	// How many more coins the pack has than `storeCoins`, in percent.
	Ref<Label> percentMore;

protected:
	virtual void ShowAmounts(const Rewards &items);
	void OnBack() override { Decline(); }

private:
	void Decline();
	void EndOffer();
	// The price in the table of goods.
	int Price() const;
	void CompareWithStore(const Rewards &content);

	bool isBought = false;
	// The player's relic bonus on bought coins, in percent.
	int64_t relicPercent = 0;
};
}
