/*
 * Answers what page scripts ask of the game and carries out their orders, mostly by turning script
 * values into typed ones and handing them to the class in charge. Purchases for coupons go through
 * CouponSale::Offer, which receives the order to place instead of placing it here. Rewards are
 * read and booked once, then shown at once or held for later. The countdown texts compare a given
 * time with the server's clock. The one state kept here is the cooldown of the lucky strike draw.
 */
#include "LuaServices.h"

#include "AddStatic.h"
#include "FeastSender.h"
#include "LuckyStrikeSender.h"
#include "client/View.h"
#include "client/core/Global.h"
#include "client/core/ItemId.h"
#include "client/core/Numbers.h"
#include "client/core/ServerClock.h"
#include "client/core/SignedRequests.h"
#include "client/messages/paid/PaidRewards.h"
#include "client/models/Bag.h"
#include "client/models/HolidaySkinModel.h"
#include "client/models/SlotsLevelModel.h"
#include "client/net/NetSender.h"
#include "client/platform/BI.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/player/PlayerSetting.h"
#include "client/rewards/GameReward.h"
#include "client/slots/messages/Slots.h"
#include "client/store/CouponSale.h"
#include "client/store/StoreSender.h"
#include "client/store/offers/DoleMain.h"
#include "client/store/offers/LobbyPopGifts.h"
#include "client/tables/Products.h"
#include "client/tables/Readable.h"
#include "client/tables/Weapons.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/DateTime.h"

using namespace std;

namespace Rivu {
namespace {
	// A span of time, split for a countdown.
	struct TimeParts {
		// Each remainder drops the larger units before the division: a span of 93784 seconds gives
		// 1 day, 2 hours, 3 minutes and 4 seconds. Callers rule out spans below zero first, as
		// their parts would be negative.
		explicit TimeParts(int64_t span)
			: days(span / DateTime::DAY_SECONDS), hours(span % DateTime::DAY_SECONDS / DateTime::HOUR_SECONDS),
			  minutes(span % DateTime::HOUR_SECONDS / 60), seconds(span % 60)
		{}

		int64_t days, hours, minutes, seconds;
	};

	DateTime ReadTime(const Text &text) { return DateTime::Parse(text, "yyyy-MM-dd HH:mm:ss"); }

	// Opens a page and passes it two numbers.
	void OpenBonus(const char *view, const char *method, int diceNum, int64_t baseCoins)
	{
		if(Ref<Node> page = Popup::Show("ui_warcraft", view)) {
			// The first component whose class has the method gets the call, and the search ends
			// there. If the page did not open, nothing is called.
			for(Ref<Component> component : page->GetAll<Component>()) {
				if(Class::Of(*component).FindMethod(method)) {
					CallMethod(component, method, {diceNum, baseCoins});
					return;
				}
			}
		}
	}
}

int64_t LuaServices::GetItemCount(int itemId)
{
	const BagItemInfo *item = Bag::GetItemInfoById(itemId);
	// -1 means that the bag has no entry for the item, which differs from an entry with a count of
	// 0.
	return item ? item->count : -1;
}

Text LuaServices::CurrentScene() { return Global::currentScene(); }
int LuaServices::WeaponLevel() { return Config::weapons.Get(Me::weaponId(), &Config::Weapon::multiple); }
int LuaServices::SlotLevel() { return NS_SLOTS::SlotsLevelModel::Level(); }
Text LuaServices::MoneyFormat(int64_t coins, int minLength) { return Readable::MoneyFormat(coins, minLength); }
Text LuaServices::DecodeBase64(const Text &text) { return SignedRequests::DecodeBase64(text); }

// If the request spends coupons, the player has to agree here to the price that the game knows.
void LuaServices::SendRequest(const Text &name, const Args &args)
{
	const bool isOrder = name == "OrderTransaction" || name == "OrderTransactionNormal" || name == "RequestStoreTransaction";
	// Buys a pack of coupons, and with these the second product.
	const bool isExchange = name == "RequestStoreTransactionAutoExchange";
	// An order names its product in the first argument, an exchange in the second. For all other
	// requests the product stays null, and they go straight to NetSender.
	Obj<Config::ProductConf> product = isOrder || isExchange ? Config::GetProduct(args.At(isExchange ? 1 : 0).ToText()) : nullptr;
	// For a product paid with coupons the function ends here: the offer gets the product's own id,
	// name and price, and the script's arguments are not sent. The cast drops any fraction of the
	// price.
	if(product && product->prodType == Config::ProductConf::COUPONS)
		return CouponSale::Offer({.order = product->id, .name = product->displayName, .price = int(product->price)}, "string_spendcoupon");
	NetSender::Call(name, args);
}

void LuaServices::SetLayer(Ref<Node> root, const Text &layerName)
{
	root->layer = layerName;
	for(Ref<Node> descendant : root->Descendants())
		descendant->layer = layerName;
}

// Scripts call this only for rewards that were paid.
void LuaServices::ShowReward(const Variant &rewards) { GameReward::ShowReward(ReadAndBookRewards(Json::FromValue(rewards))); }

Variant LuaServices::HoldReward(Ref<Node> show, const Variant &rewards)
{
	// The script gets back the rewards that were already read and booked. ShowHeldReward only
	// shows them, so holding a reward does not book it twice.
	Rewards paid = ReadAndBookRewards(Json::FromValue(rewards));
	GameReward::ShowAfter(show, paid);
	return Wrap(paid);
}

void LuaServices::ShowHeldReward(const Variant &paid) { GameReward::ShowReward(paid.As<Rewards>()); }

void LuaServices::PopActivity(const Text &tab) { ActivityUtils::PopActivity(tab); }
void LuaServices::JumpToNewDice(int diceNum, int64_t baseCoins) { OpenBonus("warcraft_dice", "Init", diceNum, baseCoins); }

void LuaServices::JumpToWarcraftFreeCoinRoulette(int diceNum, int64_t baseCoins) { OpenBonus("roulette", "InitData", diceNum, baseCoins); }

void LuaServices::PopUpStoreWindow() { LobbyPopGifts::PopStoreWindow(); }
bool LuaServices::CanToSlotGame() { return NS_SLOTS::Slots::IsLastMachineReady(); }
void LuaServices::ToSlotGame() { NS_SLOTS::Slots::EnterLastMachine(); }

bool LuaServices::GetWarcraftTipSign(const Text &name)
{
	const PlayerSetting shown{"tip/", "/" + name};
	// This must be asked before SetToday, or the first call of the day would already find the tip
	// shown.
	if(shown.IsFromToday())
		return false;
	shown.SetToday();
	// Where there is no room to remember it, it would come again and again.
	return shown.IsFromToday();
}

Text LuaServices::CalcCountdown(const Text &endTime)
{
	// The cast cuts off fractions, so with 0.9 seconds left the countdown is already over and the
	// text is empty.
	auto left = int64_t(ReadTime(endTime) - ServerClock::GetServerDateTime());
	if(left < 1)
		return "";
	const TimeParts parts(left);
	return Texts::Format(Config::Str("string_shengyushijian5"), parts.days, parts.hours, parts.minutes, parts.seconds);
}

Text LuaServices::CalcWeekLeft(const Text &startTime, int week)
{
	// Week 1 starts at startTime itself, and week 3 starts 14 days later.
	DateTime start = ReadTime(startTime).AddDays((week - 1) * 7);
	DateTime end = start.AddDays(7);
	DateTime now = ServerClock::GetServerDateTime();
	// The exact start still counts as before the week, while the exact end already counts as after
	// it.
	if(now <= start)
		return "";
	if(now >= end)
		return Config::Str("string_weekzerolefttime");
	const TimeParts left(int64_t(end - now));
	return Texts::Format(Config::Str("string_weeklefttime"), left.days, left.hours);
}

Text LuaServices::CalcDayLeft(const Text &startTime, int week)
{
	const double left = ReadTime(startTime).AddDays(week * 7) - ServerClock::GetServerDateTime();
	if(left <= 0)
		return "";

	// Days are rounded up: 129600 seconds, a day and a half, give 2. Rounding down to whole
	// seconds first keeps 86400.4 seconds at 1 day instead of 2.
	const auto days = int64_t(ceil(floor(left) / DateTime::DAY_SECONDS));
	return Texts::Format(Config::Str("string_Xtian2"), days);
}

Text LuaServices::CalcLeftTime(const Text &endTime)
{
	const int64_t left = Moment(Texts::ToInt64(endTime)) - ServerClock::NowSeconds();
	if(left < 1)
		return "";
	// Here days are rounded down, unlike in CalcDayLeft: 129600 seconds give 1.
	if(left >= DateTime::DAY_SECONDS)
		return Texts::Format(Config::Str("string_Xtian2"), left / DateTime::DAY_SECONDS);
	// The countdown is longer than a number of days, so it gets a line of its own.
	return "\n" + Readable::FormatCountdown(left);
}

void LuaServices::Buy(const Text &name, int price, const Text &cmd, const Text &action, const Text &paramName, const Variant &paramValue)
{
	// The lambda copies all its values, because the order may be placed after this function has
	// returned and its references are gone.
	auto buy = [=] {
		NetSender::JObjectWrapper request = NetSender::WrapFishMsg(cmd, NetSender::OnceOnly(action.c_str()));
		// An empty paramName means that the request carries no parameter, and paramValue is then
		// ignored.
		if(!paramName.empty())
			request.SetParam(paramName, Json::FromValue(paramValue));
		NetSender::Send(request);
	};
	CouponSale::Offer({.order = buy, .name = name, .price = price}, "string_spendcoupon");
}

void LuaServices::BuyFishCoin(int count, int price)
{
	// Too few coupons only add a report. The offer below is made either way.
	if(Me::conch() < price)
		BI::Report(POP_SHOP_LUCKY_STRIKE);
	auto buy = [=] { NetSender::BuyLuckyStrikeStones(count); };
	CouponSale::Offer({.order = buy, .name = "string_item3115", .price = price, .subject = {.itemId = ItemId::CRYSTAL_RAW, .count = count}},
		"string_goumaiyuanjingshi");
}

void LuaServices::BuySlotsDeal(const Text &proId, int price) { DoleMain::Buy(proId, price); }

void LuaServices::LuckyStrikeDraw(int type)
{
	if(isLuckyStrikeDraw())
		return;
	// The cooldown starts before the request is sent, so a second tap finds a draw running and
	// returns.
	SetLuckyStrikeDraw(true);
	NetSender::LuckyStrikeDraw(type);
}

void LuaServices::SetLuckyStrikeDraw(bool isRunning)
{
	constexpr double DRAW_SECONDS = 2;
	// A running draw ends by itself after DRAW_SECONDS, even if no script reports its end. Passing
	// false ends it earlier and allows the next draw at once.
	if(isRunning)
		luckyStrikeDraw.Restart(DRAW_SECONDS);
	else
		luckyStrikeDraw.End();
}

void LuaServices::LuckyStrikeBox(int index) { NetSender::OpenLuckyStrikeBox(index); }
void LuaServices::ThemeGet(const Variant &taskId) { NetSender::ClaimFeastTaskReward(Json::FromValue(taskId)); }
void LuaServices::ThemeExchange(const Variant &rewardId) { NetSender::ExchangeFeastReward(Json::FromValue(rewardId)); }
void LuaServices::ThemeSetRemind(const Variant &rewardId, bool isOn) { NetSender::SetFeastReminder(Json::FromValue(rewardId), isOn); }

// These join the functions of Utils for scripts. The quest model is looked up by its name at the
// time of the call, so this code needs no header of it.
AT_START
{
	AddStatic<Utils>("CompetitionSkinType", &HolidaySkinModel::CompetitionType);
	AddStatic<Utils>("NextTriggerType", [] { return CallStatic("NS_SLOTS.SlotFortuneQuestModel", "NextTriggerType", {}).ToText(); });
	AddStatic<Utils>("ClearTriggerType", [] { CallStatic("NS_SLOTS.SlotFortuneQuestModel", "ClearTriggerType", {}); });
}
}
