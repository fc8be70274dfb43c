/*
 * Tells the player how long today still lasts and offers a way to free coins, which depends on
 * whether he is in the slots hall when he answers. The time is formatted once and does not count
 * down.
 */
#include "FreeCoinsHint.h"

#include "ActivityUtils.h"
#include "Config.h"
#include "Me.h"
#include "MessageBox.h"
#include "Popup.h"
#include "Readable.h"
#include "ServerClock.h"
#include "Texts.h"

namespace Rivu {
namespace {
	void OpenFreeCoins()
	{
		if(Me::isInSlotsHall)
			Popup::Show("slots_lucky_benefit", "lucky_benefit");
		else
			ActivityUtils::PopActivity("free_coin_lottery");
	}
}

void FreeCoinsHint::Show()
{
	const Text timeLeft = Readable::FormatCountdown(ServerClock::SecondsLeftToday());
	MessageBox::Ask(Texts::Format(Config::Str("string_relief_used_up"), {timeLeft}), "string_free_title", &OpenFreeCoins);
}
}
