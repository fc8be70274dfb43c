/*
 * Opens a message box and fills in the goods by their kind: coins, coupons or just a picture. Show
 * creates the box and sets its message and button, then hands over to the BoughtGoods component on
 * the same node.
 */
#include "BoughtGoods.h"

#include "GoodsCard.h"
#include "client/View.h"
#include "client/core/Numbers.h"

namespace Rivu {
void BoughtGoods::Show(const Text &text, const Goods &goods, const MessageBox::MessageCallback &onClosed,
	const MessageBox::MessageCallback &onOk)
{
	Ref<MessageBox> box = MessageBox::Inst("bought_goods");
	if(!box)
		return;
	box->ShowWithDestroy(onOk, text, onClosed);

	box->node->Get<BoughtGoods>()->ShowGoods(goods);
	// What has an amount goes to the purse.
	if(goods.coins || goods.coupons)
		box->btnOkText->text = Config::Str("string_lingqu");
}

void BoughtGoods::ShowGoods(const Goods &goods) const
{
	constexpr float ART_WITHOUT_AMOUNT_Y = 18, ART_WITHOUT_AMOUNT_SCALE = 1.5f;
	constexpr float ART_ON_CARD_Y = 46, ART_ON_CARD_SCALE = 1.29f;
	// Without a title, the template's own text stays.
	if(!goods.title.empty())
		title->text = Config::Str(goods.title);
	art->Show(goods.picture);
	// The amount is hidden together with its parent, so nothing around it remains when there are
	// no coins.
	amount->node->Parent()->SetActive(goods.coins);
	amount->text = Numbers::Format(goods.coins);
	for(Ref<Node> part : {card, cardAmount->node})
		part->SetActive(goods.coupons);
	cardAmount->text = Numbers::Format(goods.coupons);

	auto placeArt = [this](float y, float scale) {
		art->node->localPos.y = y;
		art->node->localScale = {scale, scale, 1};
	};
	// Coupons decide the place even if there are coins as well. With coins alone, the picture
	// stays where the template has it.
	if(goods.coupons)
		placeArt(ART_ON_CARD_Y, ART_ON_CARD_SCALE);
	else if(!goods.coins)
		placeArt(ART_WITHOUT_AMOUNT_Y, ART_WITHOUT_AMOUNT_SCALE);
}

REFLECT(BoughtGoods, Component) { FIELDS(title, art, amount, card, cardAmount); }
}
