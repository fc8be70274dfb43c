/*
 * Fills the offer of golden balls from the model once, when it opens. OnBtnOK passes the product
 * and price to the coupon sale and leaves this window open; it closes when a bought game arrives.
 * OnBtnCancel also closes the game's window behind it.
 */
#include "BallinkoProUnlock.h"

#include "Ballinko.h"
#include "client/View.h"
#include "client/core/GameRules.h"
#include "client/core/Numbers.h"
#include "client/store/CouponSale.h"
#include "client/tables/ItemPicture.h"

using namespace std;

namespace Rivu {
void BallinkoProUnlock::OnStart()
{
	// Leaving by the back key would skip OnBtnCancel, and the game's window would stay open.
	DelBackKey();
	price->text = Numbers::Format(Ballinko::offer().price);
	int64_t highest = 0;
	// Buckets of 100, 500 and 200 give 500. Without buckets the value stays 0 and the label is
	// hidden.
	for(int64_t prize : Ballinko::pro().buckets)
		highest = max(highest, prize);
	best->node->SetActive(highest > 0);
	best->text = Texts::Format(Config::Str("string_pinball_best"),
		{Numbers::Format(highest), to_string(GameRules::GOLDEN_BALLS_PER_PURCHASE)});

	const auto &[prizeA, prizeB, prizeC] = Ballinko::pro().prizes;
	for(auto [icon, reward] : {pair{reward1, prizeA.reward}, {reward2, prizeB.reward}}) {
		if(reward)
			icon->sprite = ItemPicture::Of(reward->itemId, Heap::LARGE);
	}
	ballinkoBall1->ShowPro(prizeA.hits);
	ballinkoBall2->ShowPro(prizeB.hits);
	ballinkoBall3->ShowPro(prizeC.hits);
	// A prize without hits has nothing to keep, so its mark is hidden.
	tip1->SetActive(prizeA.hits > 0);
	tip2->SetActive(prizeB.hits > 0);
}

void BallinkoProUnlock::OnBtnOK()
{
	CouponSale::Offer({.order = Ballinko::offer().productId,
						  .name = "幸运弹球",
						  .price = Ballinko::offer().price,
						  .subject = {.picture = "pinball-ball"}},
		"string_xiaohaodianquanxingyuntanqiu");
	EventCenter::Trigger("evt_ballinko_pro_start");
}

void BallinkoProUnlock::OnBtnCancel()
{
	Ballinko::ForgetReconnect();
	EventCenter::Trigger("evt_ballinko_close");
	CloseWindow();
}

REFLECT(BallinkoProUnlock, WindowBase)
{
	FIELDS(reward1, reward2, price, best, tip1, tip2, ballinkoBall1, ballinkoBall2, ballinkoBall3);
	METHODS(OnBtnOK, OnBtnCancel);
	ON_EVENT("evt_ballinko_show_pro", CloseWindow);
}
}
