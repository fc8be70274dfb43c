#pragma once

#include "Account.h"

namespace Rivu {
// A note in the account: a number, or something that can Read itself. `otherwise` when there is none. A document is a copy:
// to change the note, Set it again.
template <class T> T ReadNote(const Account &account, const Text &name, T otherwise = {})
{
	ReadMember(account.notes, name, otherwise);
	if constexpr(std::same_as<T, Json>)
		return otherwise.Clone();
	else
		return otherwise;
}
}
