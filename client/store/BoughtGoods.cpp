#include "BoughtGoods.h"

#include "Numbers.h"
#include "RenderOrder.h"
#include "StoreGoods.h"
#include "View.h"

namespace Rivu {
void BoughtGoods::Show(const Text &text, const Text &picture, int64_t count, const MessageBox::MessageCallback &onClosed,
	const MessageBox::MessageCallback &onOk)
{
	constexpr float ART_WITHOUT_AMOUNT_Y = 38;
	Ref<MessageBox> box = MessageBox::Inst();
	if(!box)
		return;
	box->ShowWithDestroy(onOk, text, onClosed);

	Ref<BoughtGoods> goods = Asset::LoadPrefab<BoughtGoods>(box->node, "ui_base", "bought_goods");
	if(!goods)
		return;
	goods->art->Show(picture);
	goods->amount->text = count ? Numbers::Format(count) : "";
	if(!count)
		goods->art->node->localPos.y = ART_WITHOUT_AMOUNT_Y;
	goods->hill->SetActive(picture.starts_with("store_coin"));
	goods->RestyleBox(box);
}

// Removes the box's frame, and draws its text and button in front of the light and the coins.
void BoughtGoods::RestyleBox(Ref<MessageBox> box) const
{
	constexpr float WORDS_Y = -94, BUTTON_Y = -172;
	box->anchor->ToLast();
	box->anchor->GetOrAdd<SortingNode>();
	box->bg->SetActive(false);
	box->tips->color = {1, 1, 1, 1};
	box->tips->node->localPos.y = WORDS_Y;
	box->btnOk->node->localPos.y = BUTTON_Y;
}

REFLECT(BoughtGoods, Component) { FIELDS(art, amount, hill); }
}
