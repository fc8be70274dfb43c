#pragma once

#include "client/rewards/GameReward.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// Compares the gains that the player reads with the server's account: each window, flight of coins and catch may only tell what was given
// and not told before, and each gain must be readable somewhere.
class GainsReport {
public:
	explicit GainsReport(Sandbox &server);
	~GainsReport();
	// Reads the screen. Call this in each frame: amounts at a table grow together within moments.
	void Inspect();
	// Returns what was wrong since the last call.
	std::vector<Text> TakeFaults() { return std::exchange(faults, {}); }
	// The player may have missed the gains so far: he is away, or between two scenes.
	void ForgiveUnread();
	// Whether the player has yet to read what he was given. At a table catches go on.
	bool HasUntold() const;
	// Reports gains that the player was not told of, although there was time.
	void ReportUntold();
	// From now on rewards are shown that no server has given.
	void AllowUnpaidRewards() { allowsUnpaidRewards = true; }

private:
	// Each number that rolls or flies, and what it shows.
	using ShownAmounts = std::unordered_map<Ref<Component>, int64_t>;

	// What the screen shows at one moment.
	struct Look {
		double time = 0;
		std::set<int64_t> numbers{};
		Text words{};
		ShownAmounts rolling{};
		ShownAmounts catches{};

		bool Has(int64_t count) const;
	};

	struct Gain {
		double time;
		// The request whose answer has brought it.
		Text request;
		int itemId;
		int64_t count;
		// The number of the window or flight that named the gain.
		std::optional<int> announcedBy = {};
		// Whether nothing is left to look for: the amount was on the screen, was reported as missing, or is forgiven.
		bool isSettled = false;
		// Whether a catch has told it.
		bool isToldByCatch = false;
	};

	// A great sum on the screen.
	struct ShownSum {
		double firstSeen = 0, lastSeen = 0;
		// Whether it was compared with the account, or needs no comparison.
		bool isChecked = false;
	};

	// The gains that add up to an amount. At a table there are too many to tell them apart: there they only have to suffice, and `parts` is
	// empty.
	struct Coverage {
		bool suffices = false;
		std::vector<Gain *> parts{};
	};

	void OnAnnounced(GameReward::Display how, const Text &cause, const Rewards &rewards);
	// Earlier entries of the list are taken before later ones.
	static Coverage FindCoverage(int64_t amount, std::vector<Gain *> open);
	// Whether gains that no window has named yet suffice for the count. They now belong to the latest window.
	bool ClaimGains(int itemId, int64_t count, const Text &cause);
	Text Latest() const;
	static Look ReadScreen(const Look &before);
	void InspectCatches(const Look &before);
	void InspectSums();
	void FindMissing(const Look &before);
	void MarkSeenSums(size_t index);
	// `earlier` is what the sum has besides.
	void MarkSeenSums(size_t first, int64_t earlier);
	bool NeedsWords(const Gain &gain) const;
	void ReportMissing(Gain &gain);
	// A catch has shown `coins`.
	void OnToldByCatch(int64_t coins);

	Look lastLook;
	Sandbox &server;
	std::deque<Gain> gains;
	// Windows and flights that have told of gains so far.
	int announcements = 0;
	// The coins of the last window, which fly to the balance when it closes.
	int64_t coinsInWindow = 0;
	bool allowsUnpaidRewards = false;
	std::map<int64_t, ShownSum> sums;
	std::vector<Text> faults;
};
}
