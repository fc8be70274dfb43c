#pragma once

#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/QuietTable.h"

namespace Rivu {
// A table of which a test wants one event.
struct EventTable : QuietTable {
	// Sits down at a table where the event starts by itself.
	template <class T> void SitWith(const Note<T> &note, std::type_identity_t<T> value)
	{
		server->account.Write(note, value);
		Sit();
	}

	int64_t Paid() const { return server->account.Coins(); }
	static int64_t Shown() { return HandlerPlayerProperty::gold(); }
};
}
