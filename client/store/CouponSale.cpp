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
	// Keeps the function for the question's answer.
	Callback<void()> ToCallback(std::function<void()> buy)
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
		Text words = Texts::Format(Config::Str(question), {Numbers::Format(price), Config::Str(name)});
		MessageBox::Ask(words, "string_goumai", ToCallback(std::move(buy)));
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

void CouponSale::Offer(const Text &name, int price, const Text &question, std::function<void()> buy)
{
	if(Me::conch < price)
		return StoreEx::Buy("", "", name, float(price), ToCallback(std::move(buy)));
	Ask(name, price, question, std::move(buy));
}

// The player has ordered at another price than the server's.
LISTEN("evt_price_changed", Args args)
{
	const auto changed = ReadArgs<PriceChanged>(args);
	const Text name = Config::products.Get(changed.prodId, &Config::ProductConf::displayName);
	CouponSale::Offer(changed.prodId, "", name, changed.price, "string_price_has_changed");
}

// Nothing is bought at a price that the player cannot have read: the next start brings the new ones.
LISTEN("evt_price_unknown", Args) { MessageBox::ShowText("string_newcontent"); }
}
