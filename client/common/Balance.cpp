/*
 * Shows the player's amount of one currency and reads it anew whenever any of the four changes.
 */
#include "Balance.h"

#include "HandlerPlayerProperty.h"
#include "Numbers.h"
#include "View.h"

namespace Rivu {
void Balance::OnChange(Args)
{
	using Wallet = HandlerPlayerProperty;
	// Indexed by Kind, so both orders must agree.
	const int64_t all[] = {Wallet::gold, Wallet::diamond, Wallet::conch, Wallet::medal};
	text->text = Numbers::Short(std::max(all[kind], int64_t(0)));
}

REFLECT(Balance, Component)
{
	FIELDS(kind, text);
	HEARS("gold_info_change", OnChange);
	HEARS("diamond_info_change", OnChange);
	HEARS("conch_info_chg", OnChange);
	HEARS("medal_info_chg", OnChange);
}
}
