#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The order in the hall: the free dice, then the golden dice or an offer.
class SlotsSigninView : public Component {
public:
	void OnHallData();
	void ShowSigninPaid();
	void OnBought();
	void OnPaidInfo();
	void RemoveSigninPaid();

	// The golden dice, or the gifts when the dice of today are thrown.
	static void OpenDiceOrGifts();
	// The golden dice open unasked only if the player has the coupons, or has bought a throw: the server tells that.
	static void OfferGoldenDice();

private:
	void ShowFirstWindow();
	void ShowGifts();

	bool hasQueuedFirstWindow = false;
};
}
