#pragma once

#include "Component.h"

namespace Rivu { class RollingNumber; }

namespace NS_SLOTS {
using namespace Rivu;

// The bar above the slots hall and above every machine: what the player has, his level, offers. At a machine the bet goes
// from the coins at once, a win comes when it has been shown.
class SlotsHallTopFrame : public Component {
public:
	void OnStart() override;
	void OnRectChange() override { Arrange(); }
	void OnLateFrame() override;

	void OnBtnBack();
	void OnBtnHead();
	void OnBtnCharge();

	void OnEventUserInfo(Args);
	void OnEventStartSpin(Args);
	void OnEventCoinChg(Args);
	void OnEventRewardsShown(Args);
	// So many coins more than there are, until the server tells; or what there is.
	void OnEventUpdateCoin(Args args);
	// Whoever has brought coins to the icon says how slowly they are counted.
	void OnEventRollAddCoin(Args args);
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
	// Spreads the parts evenly over the width, whatever of them is to be seen.
	void Arrange();
	void NoteCoinPlace();
	// While a spin or a show runs, what the player has would tell what he wins.
	static bool IsHeldBack();

	bool isStale = false;
};
}
