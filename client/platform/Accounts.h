#pragma once

namespace Rivu::Accounts {
// A desktop has no platform that logs players in and takes their money. From now on the account server is asked itself,
// as a guest, and what is bought is paid on its page.
void AskServer();
}
