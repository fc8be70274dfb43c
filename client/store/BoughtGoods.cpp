#include "BoughtGoods.h"

#include "StoreGoods.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/rendering/RenderOrder.h"

namespace Rivu {
void BoughtGoods::Show(const Text &text, const Text &picture, int64_t count, const MessageBox::MessageCallback &onClosed,
	const MessageBox::MessageCallback &onOk)
{
	Ref<MessageBox> box = MessageBox::Inst();
	if(!box)
		return;
	box->ShowWithDestroy(onOk, text, onClosed);

	Ref<BoughtGoods> goods = Asset::LoadPrefab<BoughtGoods>(box->node, "ui_base", "bought_goods");
	if(!goods)
		return;
	goods->art->Show(picture);
	goods->words->text = text;
	goods->ShowAmount(count, picture.starts_with("store_coin"));
	goods->RestyleBox(box);
	// What has an amount goes to the purse.
	if(count)
		box->btnOkText->text = Config::Str("string_lingqu");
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

// Removes the box's frame, and gives its button the place and size of "Collect" in windows of rewards.
void BoughtGoods::RestyleBox(Ref<MessageBox> box) const
{
	constexpr float BUTTON_Y = -162;
	constexpr float BUTTON_SCALE = 76.f / 64;
	constexpr float BUTTON_WIDTH = 280 / BUTTON_SCALE;
	box->anchor->ToLast();
	box->anchor->GetOrAdd<SortingNode>();
	box->bg->SetActive(false);
	box->tips->node->SetActive(false);

	Ref<Node> button = box->btnOk->node;
	button->localPos.y = BUTTON_Y;
	button->localScale = {BUTTON_SCALE, BUTTON_SCALE, 1};
	button->size.x = BUTTON_WIDTH;
}

REFLECT(BoughtGoods, Component) { FIELDS(art, words, amount, card, cardAmount); }
}
