#include "SlotsExposureGiftsModel.h"

#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/slots/messages/SlotsDataParser.h"
#include "client/ui/notices/PopUpQueue.h"

using namespace std;

namespace NS_SLOTS {
using namespace Rivu;

void SlotsExposureGiftsModel::Apply(const GameData &msg)
{
	GiftsConfig &config = giftsConfig;
	if(const Json &popup = msg.gdata.popup_setting; popup.IsObject()) {
		config.isOpen = SlotsDataParser::Int(popup, "is_open") == 1;
		config.judgeCd = SlotsDataParser::Int(popup, "pop_judge_cd");
		config.popup_daily_login_times = SlotsDataParser::Int(popup, "pop_daily_login_times");
	}
	config.daily_login_times = max(config.daily_login_times, msg.gdata.daily_login_times);
}

bool SlotsExposureGiftsModel::TakeHallTurn()
{
	if(!giftsConfig.isOpen || Time::RealTime() < nextOfferTime)
		return false;
	nextOfferTime = Time::RealTime() + giftsConfig.judgeCd;
	return true;
}

bool SlotsExposureGiftsModel::CheckAndShowGift(const Text &type)
{
	Log::Info("CheckAndShowGift::" + type);
	if(!giftsConfig.isOpen || (type == "login" && !showLogin()))
		return false;

	Obj<Config::SlotsConfig_Gift> row = Config::GetGiftConfig(type);
	if(!row)
		return false;

	if(type == "login")
		showEnd = true;
	const bool isOpen = GiftAction::OpenByItself([&] {
		for(const Text &gift : row->gifts) {
			const Obj<GiftAction> action = GiftAction::GetGiftModel(gift);
			if(action && action->Enable() && action->ShowWindow(row.Get()))
				return;
		}
	});

	// Drops the windows that an earlier button has queued.
	if(isOpen)
		LobbyPopGifts::ClearPops();
	return isOpen;
}

HANDLE("game_data", const MsgGameData &msg) { SlotsExposureGiftsModel::Apply(msg); }

LISTEN("evt_enter_scene", Args args)
{
	const Place place = Where::PlaceOf(args.At(0).ToText());
	if(place == Place::TABLE || place == Place::MACHINE)
		SlotsExposureGiftsModel::MarkPlayed();
}

// A spin without enough coins leads to the shop.
LISTEN("evt_slots_short_of_coins", Args args)
{
	const Text moment = args.At(0).ToText();
	if(moment == "chip")
		LobbyPopGifts::OpenStore(ShopType::CHIP);
	else
		SlotsExposureGiftsModel::CheckAndShowGift(moment);
}

void SlotsPopGifts::OnStart()
{
	idleStartTime = Time::GameTime();
	popEnd = !SlotsExposureGiftsModel::show5Pop();
}

void SlotsPopGifts::OnFrame()
{
	constexpr double IDLE_SECONDS = 6;
	if(popEnd)
		return;
	if(!PopUpQueue::IsQuiet() || !SlotsExposureGiftsModel::canShowHall)
		idleStartTime = Time::GameTime();
	if(Time::GameTime() - idleStartTime < IDLE_SECONDS)
		return;
	StopOffering();
	if(SlotsExposureGiftsModel::TakeHallTurn())
		SlotsExposureGiftsModel::CheckAndShowGift(Where::IsAmongSlots() ? "toSlotsHall" : "toFishHall");
}

void SlotsPopGifts::OnWindow(Args args)
{
	static const set<Text> OFFERS{"shop", "FirstCharge", "dole_main", "SlotsNewStoreGift"};
	if(OFFERS.contains(args.At(0).ToText()))
		StopOffering();
}

void SlotsPopGifts::StopOffering()
{
	popEnd = true;
	SlotsExposureGiftsModel::MarkHallOfferDone();
}

REFLECT(SlotsExposureGiftsModel, Shared) { STATICS(IsOpen); }
REFLECT(SlotsPopGifts, Component) { ON_EVENT("popup_show_window", OnWindow); }
}
