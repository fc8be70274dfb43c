/*
 * Checks the player's coupons, then asks for consent before buying.
 */
#include "CouponSale.h"

#include "Orders.h"
#include "StoreEx.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"

namespace Rivu {
void CouponSale::Offer(const CouponGoods &goods, const Text &question)
{
	const Text *prodId = std::get_if<Text>(&goods.order);
	// A second tap is ignored while the product's order is unanswered. Goods without a product id
	// skip this check.
	if(prodId && Orders::AwaitsAnswer(*prodId))
		return;
	// A balance equal to the price is enough.
	if(Me::conch() < goods.price)
		return StoreEx::Buy(goods);

	const Text text = Texts::Format(Config::Str(question), {Numbers::Format(goods.price), Config::Str(goods.name)});
	// The goods are copied into the callback, because the reference may be gone when the player
	// answers.
	MessageBox::AskAbout(goods.subject, text, "string_goumai", [goods] { goods.Buy(); });
}
}
