#pragma once

#include "client/core/GameRules.h"
#include "sandbox/Sandbox.h"

namespace Rivu {
// The wings that the player has, numbered as in ItemId, and when each pair ends; none for permanent ones.
struct OwnedWings {
	std::map<int, std::optional<int64_t>> endTimes;

	void Read(const Json &in)
	{
		for(const auto &[serverId, end] : in.Members()) {
			endTimes[ItemId::FromServer(ServerItemId(std::stoi(serverId)))] = end.As<int64_t>() < PERMANENT
				? std::optional(end.As<int64_t>())
				: std::nullopt;
		}
	}

	Json Write() const
	{
		Json out = Json::Object();
		for(auto [id, end] : endTimes)
			out.Set(ItemId::ServerText(id), end.value_or(PERMANENT));
		return out;
	}

private:
	// The end of a wing that stays: accounts save it as a moment in about a hundred years.
	static constexpr int64_t PERMANENT = 4'000'000'000;
};

namespace Saved {
	inline const SavedValue<OwnedWings> OWNED_WINGS{"ownedWings"};
}

// The player's wings. Rewards count them in hours: "item:13902" 72 is three days. They come off by themselves when their time is over.
class Wings : public ServerFeature {
public:
	using ServerFeature::ServerFeature;
	void Update() override;

	// Rewards and clients know permanent wings by this number of hours.
	static constexpr int PERMANENT_HOURS = GameRules::PERMANENT_HOURS;
	static bool HasWings(const Account &account, double now, int wingsId);
	// The wings in a box; none for a box without wings. They are permanent.
	static std::optional<int> WingsInBox(int boxId);
	static bool ArePermanent(const Account &account, int wingsId);
	// Whether the player has those wings permanently, or a box with them: a second pair would be of no use.
	static bool OwnsPermanently(const Account &account, int wingsOrBoxId);
	// The seconds that are left of each pair by its server id, as clients read them.
	static Json SecondsLeft(const Account &account, double now);
	// Turns hours that lie in the bag into time that runs, and tells the client.
	void ConvertHours();

private:
	double nextCheckTime = 0;
};
}
