#pragma once

#include "SDKInterface.h"

namespace Rivu {
// The platform of all desktops, which have none for logins and payments.
class MacInterface : public SDKInterface {
public:
	// From now on the player logs in as a guest at the account server, and purchases are paid on the server's page.
	static void UseAccountServer();

	MacInterface();
};
}
