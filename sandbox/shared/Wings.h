#pragma once

#include "client/core/GameRules.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// When each pair of wings ends, by its server id.
struct WingEnds {
	std::map<int, int64_t> endTimes;

	void Read(const Json &in)
	{
		for(const auto &[serverId, end] : in.Members())
			endTimes[std::stoi(serverId)] = end.As<int64_t>();
	}

	Json Write() const
	{
		Json out = Json::Object();
		for(auto [serverId, end] : endTimes)
			out.Set(std::to_string(serverId), end);
		return out;
	}
};

// The player's wings. Rewards count them in hours: "item:13902" 72 is three days. They come off by themselves when their time is over.
class Wings : public ServerFeature {
public:
	static inline const Note<WingEnds> ENDS{"wings"};

	using ServerFeature::ServerFeature;
	void Update() override;

	// This number of hours stands for wings that are the player's for good.
	static constexpr int PERMANENT_HOURS = GameRules::PERMANENT_HOURS;
	// Wings and boxes are numbered as in ItemId.
	static bool HasWings(const Account &account, double now, int itemId);
	// The wings in a box; none for a box without wings. They are for good.
	static std::optional<int> WingsInBox(int boxId);
	static bool ArePermanent(const Account &account, int itemId);
	// Whether the player has those wings for good, or a box with them: a second pair would be of no use.
	static bool OwnsForever(const Account &account, int wingsOrBoxId);
	// The seconds that are left of each pair by its server id, as clients read them.
	static Json SecondsLeft(const Account &account, double now);
	// Turns hours that lie in the bag into time that runs, and tells the client.
	void ConvertHours();

private:
	double nextCheckTime = 0;
};
}
