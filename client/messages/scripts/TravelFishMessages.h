// The travelling fish, a former game of the lobby.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
// Reads what the server tells about the travelling fish: honours, albums, the luck of other
// players, and the results of trips. Lists arrive as "datas" or "events", and each element reads
// itself through its own Read. A trip has the same core whether it is made alone or as one of ten,
// so both share one item type.
struct TravelFishHonours {
	int eventType = 0;
	Text name, artifact, msgText;
	void Read(const Json &in) { READ(in, eventType, name, artifact, msgText); }
};
using MsgTravelFiahHonours = Result<TravelFishHonours>;

struct MsgTravelFishAlbumsItemData {
	int64_t ctime = 0;
	Text name;
	void Read(const Json &in) { READ(in, ctime, name); }
};

struct TravelFishAlbums {
	std::vector<MsgTravelFishAlbumsItemData> datas;
	void Read(const Json &in) { READ_REQUIRED(in, datas); }
};
using MsgTravelFishAlbums = Result<TravelFishAlbums>;

struct MsgTravelFishEnvyOthersData {
	int eventType = 0, star = 0;
	int64_t chip = 0;
	Text name, msgText, artifact;
	void Read(const Json &in) { READ(in, eventType, star, chip, name, msgText, artifact); }
};

struct TravelFishEnvyOthers {
	std::vector<MsgTravelFishEnvyOthersData> datas;
	void Read(const Json &in) { READ_REQUIRED(in, datas); }
};
using MsgTravelFishEnvyOthers = Result<TravelFishEnvyOthers>;

// A single trip, and ten trips at once.
struct MsgTravelFishTenItemData {
	int64_t gain = 0;
	int star = 0, eventType = 0;
	Text png, text;
	void Read(const Json &in) { READ(in, png, text, eventType, star, gain); }
};

// The single trip is itself an item, with the state of the whole request added to it.
struct TravelFishOne : MsgTravelFishTenItemData {
	int code = 0, isUnlockMap = 0, isMaxStar = 0;
	Map<Text, int> foods;

	void Read(const Json &in)
	{
		// This Read hides the inherited one, so without this call png, text, eventType, star and
		// gain would keep their defaults.
		MsgTravelFishTenItemData::Read(in);
		READ(in, code, isUnlockMap, isMaxStar);
		READ_REQUIRED(in, foods);
	}
};
using MsgTravelFishOne = Result<TravelFishOne>;

struct TravelFishTen {
	int code = 0, isUnlockMap = 0;
	// Read from the reply's own "gain", not summed from the events, which each carry their own.
	int64_t gain = 0;
	Map<Text, int> foods;
	std::vector<MsgTravelFishTenItemData> events;

	void Read(const Json &in)
	{
		READ(in, code, gain, isUnlockMap);
		// Both are demanded even when the trip is refused, unlike the plain numbers above.
		READ_REQUIRED(in, foods, events);
	}
};
using MsgTravelFishTen = Result<TravelFishTen>;
}
