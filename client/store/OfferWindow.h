#pragma once

#include "MsgGiftItem.h"
#include "WindowBase.h"

namespace Rivu {
// A window that offers one thing for coupons; its template says which. One that came before the store leads on to it when it is
// closed, and to nothing once the thing is his.
class OfferWindow : public WindowBase {
public:
	void OnCreate() override;
	void OnStart() override;
	void OnDestroy() override;
	void OnBtnBuy();
	void OnBtnClose();
	void OnDelivered(Args args);
	void OnBought(Args);
	void OnShelf(Args);
	void OnRelic(Args args);

	// The name may be a key. The question has a place for the price.
	Text prodId, count, itemName, question;
	// Of what it brings, in the order in which the server lists it. Until it has, the template's own stand there.
	List<Ref<Label>> amounts;
	// Where it stands: what it costs, and the coins that the store's shelf has for the same price.
	Ref<Label> price, usual;

protected:
	virtual void ShowAmounts(const Rewards &items);

private:
	// As the table of goods says.
	int Price() const;

	bool isBought = false;
	// What his relic adds to coins that he buys, in percent, here and on the shelf.
	int64_t relicShare = 0;
};

// For the first purchase: things, and a cannon that the player has on at once.
class FirstCharge : public OfferWindow {};
}

namespace NS_SLOTS {
using namespace Rivu;

class SlotsNewStoreGift : public OfferWindow {};

// Its button in the slots hall; the bar that it stands in takes it away when the pack is sold.
class SlotsNewStoreGiftBtn : public Component {
public:
	void OnBtnClick();
};
}
