#pragma once

#include "Component.h"

namespace Rivu { class RollingNumber; }

namespace NS_SLOTS {
using namespace Rivu;

// The bar above the slots hall and above every machine: what the player has, his level, offers.
class SlotsHallTopFrame : public Component {
public:
	void OnStart() override;
	void OnRectChange() override { Arrange(); }

	void OnBtnBack();
	void OnBtnHead();
	void OnBtnCharge();

	void OnEventCoinChg(Args);
	void OnEventConchChange(Args);
	void OnEventStoreGiftDone(Args);
	void OnUserChgPurl(Args);
	void OnGameData(Args);

	Ref<Image> userHead;
	Ref<Label> textConch;
	Ref<Node> iconCoin, middle_btn, btnCharge, head, btnLobby;
	Ref<RollingNumber> userChip;
	Ref<Node> topLeft1, topLeft2, topLeft3, topRight1, topRight2, topRight3, topRight4;

private:
	void LeaveUnanswered();
	// Spreads the parts evenly over the width, whatever of them is to be seen.
	void Arrange();
	void NoteCoinPlace();
};
}
