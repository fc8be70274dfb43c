#include "CouponSale.h"

#include "Orders.h"
#include "Store.h"
#include "StoreEx.h"
#include "client/core/Listen.h"
#include "client/core/Numbers.h"
#include "client/player/Me.h"
#include "client/tables/Config.h"
#include "client/tables/Products.h"
#include "client/ui/questions/MessageBox.h"
#include "engine/core/Format.h"

namespace Rivu {
void CouponSale::Offer(const CouponGoods &goods, const Text &question)
{
	const Text *prodId = std::get_if<Text>(&goods.order);
	if(prodId && Orders::AwaitsAnswer(*prodId))
		return;
	if(Me::conch < goods.price)
		return StoreEx::Buy(goods);

	const Text words = Texts::Format(Config::Str(question), {Numbers::Format(goods.price), Config::Str(goods.name)});
	MessageBox::AskAbout(goods.subject, words, "string_goumai", [goods] { goods.Buy(); });
}

// The player has ordered at another price than the server's.
LISTEN_TO(const PriceChanged &changed)
{
	const Text name = Config::products.Get(changed.prodId, &Config::ProductConf::displayName);
	CouponSale::Offer({.order = changed.prodId, .name = name, .price = changed.price}, "string_price_has_changed");
}

// The price on the screen is outdated, so nothing is bought: the next start loads the new prices.
LISTEN("evt_price_unknown", Args) { MessageBox::ShowText("string_newcontent"); }
}
