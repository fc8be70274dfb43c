#pragma once

#include "Purchases.h"
#include "WindowBase.h"

namespace Rivu {
class GoodsArt;

// A thing for medals.
class MedalShopItem : public Component {
public:
	void SetItemData(const MedalStore::Item &record);
	void OnBtnItem();

	Ref<Label> textName, medalNum, textCount;
	Ref<Image> icon;

private:
	void Order();

	Text id, nameStr, count;
	int32_t price = 0;
};

// Medals are won in play, and exchanged here.
class MedalShop : public WindowBase {
public:
	void OnStart() override;
	void OnEvtMedalDataChange(Args) { InitScrollView(); }

	Ref<LongList> content;

private:
	void InitScrollView();
	void Show(int i, Ref<Node> row) { row->Get<MedalShopItem>()->SetItemData(MedalStore::medalShopItems[size_t(i)]); }
};
}
