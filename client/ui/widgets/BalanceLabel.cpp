/*
 * Reads the balance from HandlerPlayerProperty each time and keeps no copy: enabling sets it
 * directly, a change goes through ShowBalance. Every one of the four events leads to OnChange,
 * which reads only the label's own currency.
 */
#include "BalanceLabel.h"

#include "client/View.h"
#include "client/wallet/HandlerPlayerProperty.h"

namespace Rivu {
void BalanceLabel::OnEnable() { text->Set(Amount()); }
void BalanceLabel::OnChange() { text->ShowBalance(Amount()); }

int64_t BalanceLabel::Amount() const
{
	switch(currency) {
		case COINS: return HandlerPlayerProperty::gold();
		case DIAMONDS: return HandlerPlayerProperty::diamond();
		case COUPONS: return HandlerPlayerProperty::conch();
		// Leaves the switch for the last return, which also answers for a value outside the enum.
		case MEDALS: break;
	}
	return HandlerPlayerProperty::medal();
}

REFLECT(BalanceLabel, Component)
{
	FIELDS(currency, text);
	HEARS(CoinsChanged, OnChange);
	HEARS(DiamondsChanged, OnChange);
	ON_EVENT("conch_info_chg", OnChange);
	ON_EVENT("medal_info_chg", OnChange);
}
}
