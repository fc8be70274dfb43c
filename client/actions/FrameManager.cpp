/*
 * Builds the picture names of an animation at the first request for its name, and answers later
 * requests from the shared map.
 */
#include "FrameManager.h"

#include "engine/core/Shared.h"

using namespace std;

namespace Rivu {
unordered_map<Text, vector<Text>> &FrameManager::frameMap = Service<unordered_map<Text, vector<Text>>>();

AnimationParam FrameManager::GetParam(const Text &name, const Text &, const Text &prefix, const vector<int> &frameIds, float interval)
{
	auto [film, isNew] = frameMap.try_emplace(name);
	if(isNew) {
		// Numbers below 10 get a leading zero: 7 becomes "07", while 12 and 100 stay as they are.
		for(int id : frameIds)
			film->second.push_back(prefix + (id < 10 ? "0" : "") + to_string(id));
	}
	return {film->second, interval};
}

AnimationParam FrameManager::GetParam(const Text &name, const Text &atlasName, const Text &prefix, int frameCount, float interval)
{
	// A negative count becomes 0, as its conversion to size_t would ask for a huge list.
	vector<int> ids(size_t(max(frameCount, 0)));
	iota(ids.begin(), ids.end(), 1);
	return GetParam(name, atlasName, prefix, ids, interval);
}
}
