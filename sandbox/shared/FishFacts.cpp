/*
 * Computes the mean payout of a kind of fish, and reads the list of tracks and their fish from
 * config files. Each is parsed on first use and then kept.
 */
#include "FishFacts.h"

#include "client/tables/Config.h"

using namespace std;

namespace Rivu {
double FishFacts::MeanMultiple(int kind)
{
	const SharedList<int> &multiples = Multiples(kind);
	double mean = 0, left = 1;
	for(int i = 0; i < multiples.Size(); ++i) {
		// The last multiple takes all the chance that is left. Multiples 2, 5 and 10 have chances
		// of 2/3, 2/9 and 1/9, so their mean is about 3.56.
		double more = i + 1 < multiples.Size() ? HIGHER_MULTIPLE_CHANCE : 0;
		mean += multiples.At(i) * left * (1 - more);
		left *= more;
	}
	return mean;
}

bool FishFacts::IsTrack(const Text &name)
{
	// The list of all tracks.
	static const set<Text> tracks = [] {
		istringstream names(Config::ReadFile("0"));
		return set<Text>(istream_iterator<Text>(names), {});
	}();
	return tracks.contains(name);
}

const vector<FishFacts::TrackFish> &FishFacts::FishOfTrack(const Text &name)
{
	static map<Text, vector<TrackFish>> tracks;
	if(auto known = tracks.find(name); known != tracks.end())
		return known->second;

	vector<TrackFish> allFish;
	istringstream in(Config::ReadFile(name));
	Text line;
	// The first line is skipped; fish begin on the second.
	getline(in, line);
	while(getline(in, line)) {
		TrackFish fish{};
		char bar;
		istringstream(line) >> fish.kind >> bar >> fish.enterSeconds >> bar >> fish.leaveSeconds >> bar >> fish.pathId;
		allFish.push_back(fish);
	}
	return tracks[name] = allFish;
}
}
