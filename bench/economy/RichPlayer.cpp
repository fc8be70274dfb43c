#include "RichPlayer.h"

#include "sandbox/shared/Worth.h"

namespace Rivu {
Obj<Sandbox> NewServer()
{
	Obj<Sandbox> server = New<Sandbox>();
	server->account.Set(Account::COINS, START_COINS);
	return server;
}

void GiveCannon(Account &account, int cannon)
{
	Worth::SetBestCannon(account, cannon);
	account.Write(Notes::LAST_CANNON, cannon);
}
}
