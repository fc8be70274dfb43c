/*
 * Prepares sandboxes whose player owns START_COINS, and makes a given cannon both the best and the
 * last used.
 */
#include "RichPlayer.h"

#include "sandbox/shared/Economy.h"

namespace Rivu {
Obj<Sandbox> NewServer()
{
	Obj<Sandbox> server = New<Sandbox>();
	server->account.Set(CurrencyId::COINS, START_COINS);
	return server;
}

void GiveCannon(Account &account, int cannon)
{
	Economy::SetBestCannon(account, cannon);
	account.Write(Saved::LAST_CANNON, cannon);
}
}
