/*
 * Runs the window that sells the two packs, and the dock button that leads to the offer while it
 * lasts. The window draws what DoleData holds and redraws on each "dole_update". A purchase
 * arrives as "dole_buy", plays the celebration of its side and then gives way to the wheel's
 * window. The dock listens to the same update, and hides when the time is over.
 */
#include "DoleMain.h"

#include "DoleData.h"
#include "DoleReel.h"
#include "DoleSender.h"
#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/platform/BI.h"
#include "client/store/CouponSale.h"
#include "client/ui/docks/Dock.h"
#include "client/ui/windows/Popup.h"

using namespace std;

namespace Rivu {
namespace {
	// One side of the window.
	struct PackCard {
		// ShowPacks fills these members by position, so their order must match the lists there.
		Ref<Label> coins, maxCoins, maxBonus, price;
		Ref<Node> wheel;

		void Show(const DoleUpdate::GiftInfo &pack) const
		{
			coins->text = Numbers::Format(pack.gold);
			maxCoins->text = Texts::Format(Config::Str("string_dole_most"), {Numbers::Format(pack.gold * pack.maxMultiple)});
			maxBonus->text = DoleReel::BonusText(float(pack.maxMultiple));
			price->text = Numbers::Format(pack.price);
			DoleReel::ShowDesign(wheel, pack);
		}
	};
}

void DoleMain::OnStart()
{
	if(DoleData::info()) {
		BI::Report(POP_SHOW_GIFT,
			{
				{"price", DoleData::info()->gift1.price},
				{"proj_product_id", DoleData::info()->gift1.prodId},
				{"pop_name", "DoleMain"},
			});
	}
	ShowPacks();
	// The stored offer is on screen already; the answer to this request raises "dole_update",
	// which runs ShowPacks again with the new data.
	NetSender::RequestWheelOffer();
}

void DoleMain::OnBought()
{
	if(!DoleData::info() || !DoleData::buyGift())
		return;
	// When both packs are the same, as they are without an earlier one, the ids match and the left
	// side celebrates.
	const char *celebration = DoleData::buyGift()->prodId == DoleData::info()->gift1.prodId ? "dole_left" : "dole_right";
	anim->Play(celebration);
	// The wheel waits for the clip to end. Until then the call is pending, which keeps OnTimeOver
	// from closing the window.
	CallIn(&DoleMain::ShowWheel, anim->ClipLength(celebration));
}

void DoleMain::Buy(const Text &prodId, int price)
{
	CouponSale::Offer({.order = prodId, .name = "超值大转盘", .price = price, .subject = {.picture = "wheel"}},
		"string_goumaichaozhidazhuanpan");
}

void DoleMain::OnBtnBuyLeft()
{
	if(DoleData::info())
		Buy(DoleData::info()->gift1.prodId, DoleData::info()->gift1.price);
}

void DoleMain::OnBtnBuyRight()
{
	if(DoleData::info())
		Buy(DoleData::info()->gift2.prodId, DoleData::info()->gift2.price);
}

// A pack bought at the last moment still gets its wheel spin.
void DoleMain::OnTimeOver()
{
	if(!IsPending(&DoleMain::ShowWheel))
		CloseWindow();
}

void DoleMain::ShowPacks()
{
	if(!DoleData::info())
		return;

	// Started anew on each update, so a changed end time takes effect.
	countdown->Start(DoleData::LeftTime(), {this, &DoleMain::OnTimeOver});
	PackCard{buyTxtLeft, extraTxtLeft, extraLeft, priceLeft, reelLeftRoot}.Show(DoleData::info()->gift1);
	PackCard{buyTxtRight, extraTxtRight, extraRight, priceRight, reelRightRoot}.Show(DoleData::info()->gift2);
}

void DoleMain::ShowWheel()
{
	CloseWindow();
	Popup::Show("ui_dole", "dole_win");
}

void DoleBtn::OnBtnDole()
{
	if(NS_SLOTS::GiftActionDeal::IsOfSlots())
		LobbyPopGifts::OpenOffer(ShopType::CONCH, LobbyPopGifts::DEAL);
	else
		Popup::Show("ui_dole", "dole_main");
}

class DockDole : public Dock {
public:
	DockDole() : Dock("ui_dole", "dole_btn", LeftNext, 0) {}

	void OnStart() override
	{
		// Uses the data already held, then asks for the current offer, whose answer comes back
		// through OnOffer.
		ShowWhileRunning();
		NetSender::DoleUpdate();
	}

	void OnNextDay() { NetSender::DoleUpdate(); }
	void OnOffer() { ShowWhileRunning(); }
	void OnEnd() { Hide(); }
	int64_t SecondsLeft() const override { return DoleData::LeftTime(); }
	// Goes through an event, which OnEnd answers by hiding the dock.
	void OnTimeOver() override { EventCenter::Trigger("dole_end"); }

private:
	void ShowWhileRunning() { SetVisible(DoleData::IsRunning()); }
};

REFLECT(DoleMain, OfferWindow)
{
	FIELDS(anim, countdown, buyTxtLeft, buyTxtRight, extraTxtLeft, extraTxtRight, extraLeft, extraRight, priceLeft, priceRight,
		reelLeftRoot, reelRightRoot);
	METHODS(OnBtnBuyLeft, OnBtnBuyRight);
	ON_EVENT("dole_update", ShowPacks);
	ON_EVENT("dole_buy", OnBought);
}

REFLECT(DoleBtn, Component) { METHODS(OnBtnDole); }

DOCK(DockDole, "lobby", "game")
{
	ON_EVENT("dole_update", OnOffer);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
	ON_EVENT("dole_end", OnEnd);
}
}
