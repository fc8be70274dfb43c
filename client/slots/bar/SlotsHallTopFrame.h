#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
class CountUpLabel;
}

namespace NS_SLOTS {
// The bar above the slots hall and every machine: the player's coins, level and offers.
class SlotsHallTopFrame : public Component {
public:
	void OnStart() override;
	void OnRectChange() override { Arrange(); }

	void OnBtnBack();
	void OnBtnHead();
	void OnBtnCharge();

	void OnEventCoinChg();
	void OnEventConchChange() { ShowCoupons(); }
	void OnEventStoreGiftDone() { ShowGift(); }
	void OnUserChgPurl() { ShowHead(); }
	// Shows the gift's button while the store has that gift, and makes room for it.
	void ShowGift();
	void OnCompetitionChange() { AfterLayout(&SlotsHallTopFrame::Arrange); }

	Ref<Image> userHead;
	Ref<Label> textConch;
	Ref<Node> iconCoin, middle_btn, btnCharge, head, btnLobby;
	Ref<CountUpLabel> userChip;
	// The parts on both sides of `middle_btn`. The first and the last one are fixed, the visible ones between them are spread evenly.
	Ref<Node> topLeft1, topLeft2, topLeft3, topRight1, topRight2, topRight3, topRight4;

private:
	void ShowCoupons();
	void ShowHead();
	void LeaveWithoutAnswer();
	// Spreads the visible parts evenly over the width.
	void Arrange();
	// Flying coins end at the wallet's icon.
	void SetCoinTarget();
};
}
