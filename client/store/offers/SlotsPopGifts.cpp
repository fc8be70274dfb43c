/*
 * Picks and opens offers that need no tap. In a hall, the idle clock restarts in each frame while
 * pop-ups are busy or no return from play is noted; after six quiet seconds the one attempt for
 * this hall is made. A spin short of coins calls CheckAndShowGift directly.
 */
#include "SlotsPopGifts.h"

#include "GiftAction.h"
#include "LobbyPopGifts.h"
#include "SlotsExposureGiftsModel.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "client/player/Where.h"
#include "client/ui/notices/PopUpQueue.h"

using namespace std;

namespace NS_SLOTS {
bool SlotsPopGifts::CheckAndShowGift(const Text &moment)
{
	Log::Info("CheckAndShowGift::" + moment);
	const Obj<Config::SlotsConfig_Gift> row = SlotsExposureGiftsModel::IsOpen() ? Config::GetGiftConfig(moment) : nullptr;
	// The row is checked first, so a login without one doesn't use up the login turn.
	if(!row || (moment == "login" && !SlotsExposureGiftsModel::TakeLoginTurn()))
		return false;

	// The return leaves the lambda at the first gift whose window shows; later gifts are not
	// tried.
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

void SlotsPopGifts::OnStart()
{
	idleStartTime = Time::GameTime();
	// Decided once: if 3 logins are needed and this is the first, with the login offer not taken,
	// this hall offers nothing.
	popEnd = !SlotsExposureGiftsModel::show5Pop();
}

void SlotsPopGifts::OnFrame()
{
	constexpr double IDLE_SECONDS = 6;
	if(popEnd)
		return;
	if(!PopUpQueue::IsQuiet() || !SlotsExposureGiftsModel::canShowHall())
		idleStartTime = Time::GameTime();
	if(Time::GameTime() - idleStartTime < IDLE_SECONDS)
		return;
	// Stops before asking for the turn, so a refused turn also ends the attempts and isn't asked
	// for again in each frame.
	StopOffering();
	if(SlotsExposureGiftsModel::TakeHallTurn())
		CheckAndShowGift(Where::IsInSlotsGame() ? "toSlotsHall" : "toFishHall");
}

void SlotsPopGifts::OnWindow(const Text &window)
{
	static const set<Text> OFFERS{"shop", "FirstCharge", "dole_main", "SlotsNewStoreGift"};
	if(OFFERS.contains(window))
		StopOffering();
}

void SlotsPopGifts::StopOffering()
{
	popEnd = true;
	SlotsExposureGiftsModel::MarkHallOfferDone();
}

// A spin without enough coins leads to the store.
LISTEN("evt_slots_short_of_coins", const Text &moment)
{
	if(moment == "chip")
		LobbyPopGifts::OpenStore(ShopType::CHIP);
	else
		SlotsPopGifts::CheckAndShowGift(moment);
}

REFLECT(SlotsPopGifts, Component) { ON_EVENT("popup_show_window", OnWindow); }
}
