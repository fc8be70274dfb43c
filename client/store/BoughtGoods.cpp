#include "BoughtGoods.h"

#include "StoreGoods.h"
#include "client/View.h"
#include "client/core/Numbers.h"

namespace Rivu {
Ref<BoughtGoods> BoughtGoods::Show(const Text &text, const Text &picture, int64_t count, const MessageBox::MessageCallback &onClosed,
	const MessageBox::MessageCallback &onOk)
{
	Ref<MessageBox> box = MessageBox::Inst("bought_goods");
	if(!box)
		return nullptr;
	box->ShowWithDestroy(onOk, text, onClosed);

	Ref<BoughtGoods> goods = box->node->Get<BoughtGoods>();
	goods->art->Show(picture);
	goods->ShowAmount(count, picture.starts_with("store_coin"));
	// What has an amount goes to the purse.
	if(count)
		box->btnOkText->text = Config::Str("string_lingqu");
	return goods;
}

void BoughtGoods::ShowAmount(int64_t count, bool areCoins) const
{
	constexpr float ART_WITHOUT_AMOUNT_Y = 18, ART_WITHOUT_AMOUNT_SCALE = 1.5f;
	constexpr float ART_ON_CARD_Y = 46, ART_ON_CARD_SCALE = 1.29f;
	card->SetActive(count && !areCoins);
	amount->node->Parent()->SetActive(count && areCoins);
	amount->text = areCoins && count ? Numbers::Format(count) : "";
	cardAmount->text = areCoins || !count ? "" : Numbers::Format(count);

	auto placeArt = [this](float y, float scale) {
		art->node->localPos.y = y;
		art->node->localScale = {scale, scale, 1};
	};
	if(!count)
		placeArt(ART_WITHOUT_AMOUNT_Y, ART_WITHOUT_AMOUNT_SCALE);
	else if(!areCoins)
		placeArt(ART_ON_CARD_Y, ART_ON_CARD_SCALE);
}

REFLECT(BoughtGoods, Component) { FIELDS(title, art, amount, card, cardAmount); }
}
