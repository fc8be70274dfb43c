#pragma once

#include "Registered.h"
#include "sandbox/account/Account.h"

namespace Rivu {
// Fills in what depends on the player and the time in data files: "$now+3600", "$user:chip" and the others that README.md lists.
// A feature can compute values of its own:
//
//     DATA_VALUE("film", const Account &account, double now) { return IsFirstDay(account, now); }
class DataFiller {
public:
	using Compute = Json (*)(const Account &account, double now);
	static bool Register(const char *name, Compute compute);

	// `params` are those of the request, or none.
	DataFiller(const Account &account, double now, Json params) : account(account), now(now), params(std::move(params)) {}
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

#define DATA_VALUE(name, ...) REGISTERED(Json, (__VA_ARGS__), ::Rivu::DataFiller::Register, name)
