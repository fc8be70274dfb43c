/*
 * Opens a message box with the time left of the server's day, and hands it the function that leads
 * to free coins.
 */
#include "FreeCoinsHint.h"

#include "client/core/ServerClock.h"
#include "client/names/Activities.h"
#include "client/player/Me.h"
#include "client/player/Where.h"
#include "client/tables/Config.h"
#include "client/tables/Readable.h"
#include "client/ui/docks/ActivityUtils.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/core/Format.h"
#include "engine/core/Texts.h"

namespace Rivu {
namespace {
	void OpenFreeCoins()
	{
		// The place is looked up when this function runs, not when the box opens.
		if(Where::IsInSlotsGame())
			Popup::Show("slots_lucky_benefit", "lucky_benefit");
		else
			ActivityUtils::PopActivity(ActivityId::FREE_COINS);
	}
}

void FreeCoinsHint::Show()
{
	// Formatted once, so the text does not count down.
	const Text timeLeft = Readable::FormatCountdown(ServerClock::SecondsLeftToday());
	MessageBox::Ask(Texts::Format(Config::Str("string_relief_used_up"), {timeLeft}), "string_free_title", &OpenFreeCoins);
}
}
