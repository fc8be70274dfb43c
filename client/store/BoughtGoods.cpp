#include "BoughtGoods.h"

#include "MessageBox.h"
#include "Numbers.h"
#include "RenderOrder.h"
#include "StoreGoods.h"
#include "View.h"

namespace Rivu {
void BoughtGoods::ShowIn(Ref<MessageBox> box, const Text &picture, int64_t count)
{
	constexpr float WORDS_Y = -94, BUTTON_Y = -172;
	Ref<BoughtGoods> goods = Asset::LoadPrefab<BoughtGoods>(box->node, "ui_base", "bought_goods");
	if(!goods)
		return;
	goods->art->Show(picture);
	goods->amount->text = count ? Numbers::Format(count) : "";
	goods->hill->SetActive(picture.starts_with("store_coin"));

	// The words and the button stand before the light and the coins, without their frame.
	box->anchor->ToLast();
	box->anchor->GetOrAdd<SortingNode>();
	box->bg->SetActive(false);
	box->tips->color = {1, 1, 1, 1};
	box->tips->node->localPos.y = WORDS_Y;
	box->btnOk->node->localPos.y = BUTTON_Y;
}

REFLECT(BoughtGoods, Component) { FIELDS(art, amount, hill); }
}
