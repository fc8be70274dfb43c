#pragma once

#include "client/store/Orders.h"
#include "client/wallet/GainLedger.h"

namespace Rivu {
// The state of unfinished requests and unread rewards, for the case that the game is killed.
struct LastVisit {
	// The value of `seenGains` at this moment.
	static GainLedger::ItemCounts SeenGains();
	void Read(const Json &in);
	Text Dump() const;

	// The total of each item that the player has been shown.
	GainLedger::ItemCounts seenGains;
	std::vector<Orders::OpenOrder> orders;
	// The balance of coupons before these orders.
	int coupons = 0;
	// Only an order was open: the player may have left without paying.
	bool isOnlyOrder = false;
	// The cause of the unfinished reward.
	Text cause;
	// The time of this device's login, in seconds of the server's clock.
	int64_t loginTime = 0;
};

// Keeps a player's last visit on the disk while something is unfinished.
class LastVisitFile {
public:
	explicit LastVisitFile(int64_t userId);
	// None when nothing was unfinished, or when the file is old: the player may have used another device since.
	std::optional<LastVisit> Load() const;
	// Writes a state that has changed. Without one, nothing is unfinished.
	void Save(const std::optional<LastVisit> &visit);
	void Remove() const;
	// Whether this run of the game has saved something unfinished.
	bool IsWritten() const { return !content.empty(); }

private:
	Text path, content;
};
}
