#pragma once

#include "Account.h"

namespace Rivu {
// Fills in what depends on the player and the time in data files: "$now+3600", "$user:chip" and the others that README.md lists.
class Placeholders {
public:
	// `params` are those of the request, or none.
	Placeholders(const Account &account, double now, Json params) : account(account), now(now), params(std::move(params)) {}
	// Returns a copy with values in place of all placeholders. It lacks members and items for features that are closed.
	Json Fill(const Json &value) const;

private:
	Json FillText(const Text &text) const;
	// The value for a placeholder without "$" and sum.
	Json ValueOf(const Text &name) const;

	const Account &account;
	const double now;
	const Json params;
};
}
