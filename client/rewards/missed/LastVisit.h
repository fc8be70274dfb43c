#pragma once

#include "client/store/Orders.h"
#include "client/wallet/GainLedger.h"

namespace Rivu {
// The state of unfinished requests and unread rewards, for the case that the game is killed. The file exists only while something is
// unfinished.
struct LastVisit {
	// The value of `seenGains` at this moment.
	static GainLedger::ItemCounts SeenGains();
	// None when nothing was unfinished, or when the file is old: the player may have used another device since.
	static std::optional<LastVisit> Load(const Text &file);
	void Read(const Json &in);
	Text Dump() const;

	// The total of each item that the player has been shown.
	GainLedger::ItemCounts seenGains;
	std::vector<Orders::OpenOrder> orders;
	// The balance of coupons before these orders.
	int32_t coupons = 0;
	// Only an order was open: the player may have left without paying.
	bool isOnlyOrder = false;
	// The cause of the unfinished reward.
	Text cause;
	// The time of this device's login, in seconds of the server's clock.
	int64_t loginTime = 0;
};
}
