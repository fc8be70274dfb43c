#include "CouponSale.h"

#include "Config.h"
#include "Listen.h"
#include "Me.h"
#include "MessageBox.h"
#include "Numbers.h"
#include "Orders.h"
#include "Products.h"
#include "Purchases.h"
#include "StoreSender.h"

namespace Rivu {
namespace {
	Callback<void()> Keep(std::function<void()> buy)
	{
		struct Purchase : Shared {
			void Make() { buy(); }
			std::function<void()> buy;
		};
		auto purchase = New<Purchase>();
		purchase->buy = std::move(buy);
		return {purchase.Get(), &Purchase::Make};
	}

	void Ask(const Text &name, int price, const Text &question, std::function<void()> buy)
	{
		MessageBox::Ask(Texts::Format(Config::Str(question), {Numbers::Format(price), Config::Str(name)}), "string_goumai",
			Keep(std::move(buy)));
	}
}

void CouponSale::Offer(const Text &prodId, const Text &count, const Text &name, int price, const Text &question)
{
	if(Orders::IsPending(prodId))
		return;
	if(Me::conch < price)
		return StoreEx::Buy(prodId, count, name, float(price));
	Ask(name, price, question, [=] {
		Orders::Agree(prodId, price);
		NetSender::OrderTransaction(prodId);
	});
}

// The server's price, after an order at another one.
LISTEN("evt_price_changed", Args args)
{
	Text prodId = args.At(0).As<Text>();
	CouponSale::Offer(prodId, "", Config::products.Get(prodId, &Config::ProductConf::displayName), args.At(1).As<int>(),
		"string_price_has_changed");
}

// Nothing is bought at a price that the player cannot have read: the next start brings the new ones.
LISTEN("evt_price_unknown", Args) { MessageBox::ShowText("string_newcontent"); }

void CouponSale::Offer(const Text &name, int price, const Text &question, std::function<void()> buy)
{
	if(Me::conch < price)
		return StoreEx::Buy("", "", name, float(price), Keep(std::move(buy)));
	Ask(name, price, question, std::move(buy));
}
}
