#include "FishFacts.h"

#include "client/tables/FishTables.h"

using namespace std;

namespace Rivu {
bool FishFacts::IsBoss(int kind) { return TypeOfFish(kind) == Config::Fish::BOSS; }

Text FishFacts::Family(int kind)
{
	static const map<int, Text> families = ConfigTables::ReadTexts("ct_fish", "family");
	auto family = families.find(kind);
	return family == families.end() ? "" : family->second;
}

const vector<int> &FishFacts::Multiples(int kind)
{
	static const map<int, vector<int>> all = [] {
		map<int, vector<int>> read;
		for(const auto &[kind, cell] : ConfigTables::ReadTexts("ct_fish", "float_score")) {
			istringstream numbers(cell);
			for(Text number; getline(numbers, number, ',');)
				read[kind].push_back(stoi(number));
		}
		return read;
	}();

	static const vector<int> none;
	auto it = all.find(kind);
	return it == all.end() ? none : it->second;
}

double FishFacts::MeanMultiple(int kind)
{
	const vector<int> &multiples = Multiples(kind);
	double mean = 0, left = 1;
	for(size_t i = 0; i < multiples.size(); ++i) {
		double more = i + 1 < multiples.size() ? HIGHER_MULTIPLE_CHANCE : 0;
		mean += multiples[i] * left * (1 - more);
		left *= more;
	}
	return mean;
}

const vector<FishFacts::TrackFish> &FishFacts::FishOfTrack(const Text &name)
{
	static map<Text, vector<TrackFish>> tracks;
	auto [known, isNew] = tracks.try_emplace(name);
	vector<TrackFish> &allFish = known->second;
	if(!isNew)
		return allFish;

	istringstream in(ConfigTables::ReadTable(name));
	Text line;
	getline(in, line);
	while(getline(in, line)) {
		TrackFish fish{};
		char bar;
		istringstream(line) >> fish.kind >> bar >> fish.enterSeconds >> bar >> fish.leaveSeconds >> bar >> fish.pathId;
		allFish.push_back(fish);
	}
	return allFish;
}
}
