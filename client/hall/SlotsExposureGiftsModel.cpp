/*
 * Picks at most one offer to open for an occasion such as the login or a lack of coins. The game
 * data sets the limits, events name the occasion, and the config row for it lists the gifts in
 * order of preference. Each gift is looked up in ACTIONS, which knows its window and its
 * condition.
 */
#include "SlotsExposureGiftsModel.h"

#include "Asset.h"
#include "FishStore.h"
#include "GameDataMessage.h"
#include "Listen.h"
#include "LobbyPopGifts.h"
#include "NetCenter.h"
#include "Popup.h"
#include "Products.h"
#include "Reflect.h"
#include "SlotsDataParser.h"

using namespace std;

namespace NS_SLOTS {
using namespace Rivu;
using Model = SlotsExposureGiftsModel;

namespace {
	struct GiftAction {
		const char *name, *bundle, *view;
		bool (*enable)();
	};
	// A gift in the config has an effect only if its name stands here. The shop has no condition,
	// so at the end of a row it serves as the fallback.
	const GiftAction ACTIONS[] = {
		{"firstCharge", "slots_hall_store", "FirstCharge", [] { return Rivu::Store::isPenny == 0; }},
		{"slotsNewStoreGift", "slots_new_store_gift", "SlotsNewStoreGift", [] { return Rivu::Store::isSlotsNewStoreGift == 1; }},
		{"deal", "slots_hall_store", "SlotsDeal", [] { return LobbyPopGifts::IsDealOn(); }},
		{"shop", "ui_shop", "shop", [] { return true; }}};
}

void SlotsExposureGiftsModel::CheckAndShowGift(const Text &type)
{
	Log::Info("CheckAndShowGift::" + type);
	// Only the login has a limit by day: with a limit of 3 the third login still gets an offer,
	// the fourth does not.
	if(!giftsConfig.isOpen || (type == "login" && !giftsConfig.showLogin()))
		return;
	Obj<Config::SlotsConfig_Gift> row = Config::GetGiftConfig(type);
	if(!row)
		return;
	// Set before a window is tried, so a login at which no offer fits is used up as well.
	giftsConfig.showEnd |= type == "login";
	for(const Text &gift : row->gifts)
		for(const GiftAction &action : ACTIONS)
			if(gift == action.name && action.enable() && Asset::Find(action.bundle, action.view) && Popup::Show(action.bundle, action.view))
				return;
}

HANDLE("game_data", const MsgGameData &msg)
{
	GiftsConfig &config = Model::giftsConfig;
	if(const Json &popup = msg.gdata.popup_setting; popup.IsObject()) {
		config.isOpen = SlotsDataParser::Int(popup, "is_open") == 1;
		config.judgeCd = SlotsDataParser::Int(popup, "pop_judge_cd");
		config.popup_daily_login_times = SlotsDataParser::Int(popup, "pop_daily_login_times");
	}
	// The larger count wins, so a message with a smaller one cannot bring the login offer back.
	config.daily_login_times = max(config.daily_login_times, msg.gdata.daily_login_times);
}

LISTEN("evt_exposure_gift", Args args) { Model::CheckAndShowGift(args.At(0).ToText()); }

// Whoever wants to spin and cannot pay is led to the shop.
LISTEN("evt_slots_short_of_coins", Args args)
{
	// Coins skip the table and its isOpen switch and go straight to the store.
	if(args.At(0).ToText() != "chip")
		return Model::CheckAndShowGift(args.At(0).ToText());
	LobbyPopGifts::InitPopsStore(ShopType::CHIP);
	LobbyPopGifts::PopStoreWindow();
}

REFLECT(SlotsExposureGiftsModel, Shared) { STATICS(IsOpen); }
}
