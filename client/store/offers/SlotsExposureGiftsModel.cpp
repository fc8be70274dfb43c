/*
 * Decides when an offer may open by itself. The game data brings the server's rules, entering a
 * table or a machine allows the next hall offer, and the two Take methods hand out a turn and use
 * it up in the same call.
 */
#include "SlotsExposureGiftsModel.h"

#include "client/core/Listen.h"
#include "client/messages/GameDataMessage.h"
#include "client/net/NetCenter.h"
#include "client/player/Where.h"
#include "client/slots/messages/SlotsDataParser.h"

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
	// A smaller count leaves the held one: with 3 held, a message with 1 changes nothing.
	config.daily_login_times = max(config.daily_login_times, msg.gdata.daily_login_times);
}

bool SlotsExposureGiftsModel::TakeHallTurn()
{
	if(!giftsConfig.isOpen || Time::RealTime() < nextOfferTime)
		return false;
	// The pause starts when the turn is taken, even if no offer opens then.
	nextOfferTime = Time::RealTime() + giftsConfig.judgeCd;
	return true;
}

bool SlotsExposureGiftsModel::TakeLoginTurn()
{
	if(!showLogin())
		return false;
	// From here on show5Pop is true, which frees the hall offers.
	showEnd = true;
	return true;
}

HANDLE("game_data", const MsgGameData &msg) { SlotsExposureGiftsModel::Apply(msg); }

LISTEN("evt_enter_scene", const Text &scene)
{
	const Place place = Where::PlaceOf(scene);
	if(place == Place::TABLE || place == Place::MACHINE)
		SlotsExposureGiftsModel::MarkPlayed();
}

REFLECT(SlotsExposureGiftsModel, Shared) { STATICS(IsOpen); }
}
