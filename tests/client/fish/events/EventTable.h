#pragma once

#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/TableFixture.h"

namespace Rivu {
// A table of which a test wants one event.
struct EventTable : TableFixture {
	// Sits down at a table where the event starts by itself.
	template <class T> void SitWith(const SavedValue<T> &note, std::type_identity_t<T> value)
	{
		server->account.Write(note, value);
		Sit();
	}

	int64_t Paid() const { return server->account.Coins(); }
	static int64_t Shown() { return HandlerPlayerProperty::gold(); }
};
}
