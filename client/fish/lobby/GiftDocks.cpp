// The lobby's side buttons for gifts and offers.
#include "Benefit.h"
#include "Dock.h"
#include "EventCenter.h"
#include "GrowthGiftData.h"
#include "Me.h"
#include "PlayerEvents.h"
#include "Store.h"
#include "StoreSender.h"
#include "ThreeDayGiftModel.h"

namespace Rivu {
// Whether it shows is read from the model anew at the start and at every refresh event, so
// OnChange simply repeats OnStart.
class Dock3DayGift : public Dock {
public:
	Dock3DayGift() : Dock("ui_lobby", "3day_gift_btn", Left, 0) {}
	void OnStart() override { SetVisible(ThreeDayGiftModel::canShow); }
	void OnChange(Args) { OnStart(); }
};

class DockGrowthGift : public Dock {
public:
	DockGrowthGift() : Dock("ui_growth_gift", "growth_gift_btn", Right) {}
	// Only asks the server. The button's visibility is settled in OnInfo, when growth_gift_info is
	// raised; a new day asks again.
	void OnStart() override { NetSender::RequestGrowthGifts(); }
	void OnNextDay(Args) { OnStart(); }
	void OnInfo(Args) { SetVisible(!GrowthGiftData::finished()); }
	void OnDone(Args) { Hide(); }
};

// The pack for the first purchase.
class DockCharge : public Dock {
public:
	DockCharge() : Dock("ui_lobby", "btnCharge", Top, 8) {}
	// Decided at the start, so a purchase made later has to hide the button through OnBought.
	void OnStart() override { SetVisible(Store::isPenny < 1); }
	void OnBought(Args) { Hide(); }
};

// Coins for a player who has none to play with.
class DockBenefit : public Dock {
public:
	DockBenefit() : Dock("ui_lobby", "benefit_lobby", BottomBig, 8) {}
	void OnStart() override { SetVisible(Benefit::IsOffered()); }

	void OnShowAlms(Args) { OnStart(); }

	void OnGold(Args args)
	{
		// Balances of other players come through the same event, hence the comparison of ids. This
		// handler can only hide the button; it comes back through show_alms, which asks
		// Benefit::IsOffered again.
		if(ReadArgs<BalanceChanged>(args).userId == Me::userId && !Benefit::isBankrupt())
			SetVisible(false);
	}

	void OnPaid(Args args)
	{
		// Another player's payment must not take the button away from this one.
		if(ReadArgs<BenefitReceived>(args).userId == Me::userId)
			SetVisible(false);
	}

	int64_t SecondsLeft() const override { return Benefit::getAlmsLeftTime(); }
};

DOCK(Dock3DayGift, "lobby") { ON_EVENT("EVT_REFRESH_THREE_DAY_UI", OnChange); }

DOCK(DockGrowthGift, "lobby")
{
	ON_EVENT("growth_gift_info", OnInfo);
	ON_EVENT("growth_gift_done", OnDone);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}

DOCK(DockCharge, "lobby") { ON_EVENT("penny_charge_success", OnBought); }

DOCK(DockBenefit, "lobby")
{
	ON_EVENT("show_alms", OnShowAlms);
	ON_EVENT("gold_info_change", OnGold);
	ON_EVENT("get_alms_success", OnPaid);
}
}
