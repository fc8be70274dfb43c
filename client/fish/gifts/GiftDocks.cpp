// The lobby's side buttons for gifts and offers.
#include "GiftSender.h"
#include "GrowthGiftData.h"
#include "ThreeDayGiftModel.h"
#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/models/Activity.h"
#include "client/models/Benefit.h"
#include "client/net/CommonSender.h"
#include "client/player/Me.h"
#include "client/player/PlayerEvents.h"
#include "client/store/Store.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/ui/docks/Dock.h"

namespace Rivu {
class Dock3DayGift : public Dock {
public:
	Dock3DayGift() : Dock("ui_lobby", "3day_gift_btn", Left, 0) {}
	void OnStart() override { Refresh(); }
	void OnChange() { Refresh(); }

private:
	void Refresh() { SetVisible(ThreeDayGiftModel::gifts().canShow); }
};

class DockGrowthGift : public Dock {
public:
	DockGrowthGift() : Dock("ui_growth_gift", "growth_gift_btn", Right) {}
	void OnStart() override { NetSender::RequestGrowthGifts(); }
	void OnNextDay() { NetSender::RequestGrowthGifts(); }
	void OnInfo() { SetVisible(!GrowthGiftData::finished()); }
	void OnDone() { Hide(); }
};

class DockGrowthFund : public Dock {
public:
	DockGrowthFund() : Dock("ui_lobby", "btnGrowth", Left) {}
	void OnStart() override { NetSender::RequestActivities(); }
	void OnList() { SetVisible(Activity::IsOn("grow_up_fund")); }
};

class DockMember : public Dock {
public:
	DockMember() : Dock("ui_shop", "member_btn", Top, USUAL_ORDER, SHOWN) {}
};

// The pack for the first purchase.
class DockCharge : public Dock {
public:
	DockCharge() : Dock("ui_lobby", "btnCharge", Top, 8) {}
	void OnStart() override { SetVisible(Store::isPenny() < 1); }
	void OnBought() { Hide(); }
};

// Opens the shop at the packs. Disappears with the first purchase.
class BtnCharge : public Component {
public:
	void OnBtnCharge() { LobbyPopGifts::OpenStore(ShopType::GIFT); }
	void OnBought() { Destroy(node); }
};

// Coins for a player who has none to play with.
class DockBenefit : public Dock {
public:
	DockBenefit() : Dock("ui_lobby", "benefit_lobby", BottomBig, 8) {}
	void OnStart() override { Refresh(); }
	void OnBenefitOffered() { Refresh(); }
	void OnCoinsChanged(const CoinsChanged &) { Refresh(); }
	void OnPaid(const BenefitClaimed &) { Refresh(); }
	int64_t SecondsLeft() const override { return Benefit::getAlmsLeftTime(); }

private:
	void Refresh() { SetVisible(Benefit::IsOffered()); }
};

// The button of that dock, which requests the coins.
class BenefitLobby : public Component {
public:
	void OnBtnGetBenefit() { NetSender::RequestSubsidyLobby(); }
};

REFLECT(BtnCharge, Component)
{
	METHODS(OnBtnCharge);
	ON_EVENT("penny_charge_success", OnBought);
}

REFLECT(BenefitLobby, Component) { METHODS(OnBtnGetBenefit); }
DOCK(Dock3DayGift, "lobby") { ON_EVENT("EVT_REFRESH_THREE_DAY_UI", OnChange); }

DOCK(DockGrowthGift, "lobby")
{
	ON_EVENT("growth_gift_info", OnInfo);
	ON_EVENT("growth_gift_done", OnDone);
	ON_EVENT("NEXT_DAY_TRIGGER", OnNextDay);
}

DOCK(DockMember, "lobby") {}
DOCK(DockCharge, "lobby") { ON_EVENT("penny_charge_success", OnBought); }

DOCK(DockBenefit, "lobby")
{
	ON_EVENT("show_alms", OnBenefitOffered);
	HEARS(CoinsChanged, OnCoinsChanged);
	HEARS(BenefitClaimed, OnPaid);
}

// Not placed on any screen by default: a template or a script may add it.
DOCK(DockGrowthFund) { ON_EVENT("evt_update_activity", OnList); }
}
