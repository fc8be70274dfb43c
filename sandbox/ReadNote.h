#pragma once

#include "Account.h"

namespace Rivu {
// A note in the account: a number, or something that can Read itself. `otherwise` when there is none.
template <class T> T ReadNote(const Account &account, const Text &name, T otherwise = {})
{
	ReadMember(account.notes, name, otherwise);
	return otherwise;
}
}
