#pragma once

#include "client/wallet/HandlerPlayerProperty.h"
#include "tests/stage/TableFixture.h"

namespace Rivu {
// A table at which something starts that the test has prepared.
struct PreparedTable : TableFixture {
	// Sits down after the server has noted that it starts now.
	template <class T> void SitWith(const SavedValue<T> &note, std::type_identity_t<T> value)
	{
		server->account.Write(note, value);
		Sit();
	}

	int64_t Coins() const { return server->account.Coins(); }
	static int64_t ShownCoins() { return HandlerPlayerProperty::gold(); }
};
}
