#pragma once

namespace Rivu::Accounts {
// A desktop has no platform for logins and payments. After this call the player logs in as a guest at the account server, and
// purchases are paid on the server's page.
void UseAccountServer();
}
