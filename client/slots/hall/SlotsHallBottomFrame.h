#pragma once

#include "engine/scene/Component.h"

namespace NS_SLOTS {
// The bar on the lower edge of the slots hall.
class SlotsHallBottomFrame : public Component {
public:
	void OnStart() override;
	void OnRectChange() override { Arrange(); }
	// The running activities have changed: relics have a button of their own.
	void OnActivities();
	void OnMailView();
	// The server may close the rankings.
	void AllowRanking();

	// The bag opens once its content is there: see SlotsSlientSync.
	void OnBtnBag() {}
	void OnBtnInbox();
	void OnBtnVIP();
	void OnBtnRanking();

	// The buttons from the left: bag, inbox, ranking, VIP, activities, relics.
	Ref<Node> bottom_3, bottom_4, bottom_5, bottom_6, bottom_7, bottom_8;
	// The lines between the buttons.
	Ref<Node> deviding_1, deviding_2, deviding_3, deviding_4, deviding_5;

private:
	void Arrange();
	// Requests the relics once, when they open.
	void RequestRelics();

	bool hasRequestedRelics = false;
};
}
