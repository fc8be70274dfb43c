#pragma once

#include "client/store/MedalStore.h"
#include "client/ui/windows/WindowBase.h"

namespace Rivu {
// An item that is sold for medals.
class MedalShopItem : public Component {
public:
	void SetItemData(const MedalStore::Item &newItem);
	void OnBtnItem();
	void OnExchanged(Args args);
	static void AskBeforeEachPurchase() { confirmedIds.clear(); }

	Ref<Label> textName, medalNum, textCount;
	Ref<Image> icon;

private:
	void SendOrder();

	// While the shop is open, these items are bought without asking again.
	static inline PerPlayer<std::set<Text>> confirmedIds;
	MedalStore::Item item;
};

// Medals are won in play, and exchanged here.
class MedalShop : public WindowBase {
public:
	// For the lobby's buttons.
	static void Open();
	void OnStart() override;
	void OnEvtMedalDataChange(Args) { InitScrollView(); }

	Ref<LongList> content;

private:
	void InitScrollView();
	void ShowItem(int i, Ref<Node> row) { row->Get<MedalShopItem>()->SetItemData(MedalStore::medalShopItems()[i]); }
};
}
