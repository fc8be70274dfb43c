#include "FishTracks.h"

#include "client/tables/Config.h"
#include "client/tables/FishTables.h"
#include "engine/core/Vec.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 TABLE_SIZE{1136, 640};
	// Ways are as wide as the screen, fish are not: on the narrowest one they are closest.
	constexpr float NARROWEST = 0.75f;

	// The way of a fish, straight from waypoint to waypoint.
	struct SwimPath {
		struct Waypoint {
			double time;
			Vec2 pos;
		};
		vector<Waypoint> waypoints;

		optional<Vec2> At(double time) const
		{
			if(waypoints.empty() || time < 0 || time >= waypoints.back().time)
				return nullopt;
			const auto next = ranges::upper_bound(waypoints, time, {}, &Waypoint::time);
			const auto last = prev(next);
			return last->pos + (next->pos - last->pos) * float((time - last->time) / (next->time - last->time));
		}
	};

	// Each line: id | course | points | handles | speeds.
	map<int, SwimPath> ReadPaths()
	{
		// The curves are longer than the lines between their points.
		constexpr float CURVE_FACTOR = 1.04f;

		map<int, SwimPath> paths;
		istringstream lines(Config::ReadFile("path"));
		for(Text line; getline(lines, line);) {
			istringstream cells(line);
			Text id, course, points, handles, speeds;
			for(Text *cell : {&id, &course, &points, &handles, &speeds})
				getline(cells, *cell, '|');

			SwimPath &path = paths[stoi(id)];
			istringstream places(points), paces(speeds);
			for(Text place; getline(places, place, ';');) {
				Vec2 at;
				char comma;
				istringstream(place) >> at.x >> comma >> at.y;

				double time = 0;
				if(Text pace; !path.waypoints.empty() && getline(paces, pace, ';')) {
					const SwimPath::Waypoint &last = path.waypoints.back();
					time = last.time + double((at - last.pos).Length() * CURVE_FACTOR / stof(pace));
				}
				path.waypoints.push_back({time, at});
			}
		}
		return paths;
	}

	constexpr float SCHOOL_RADIUS = 30;

	// Those in schools are smaller than others.
	float RadiusOf(int kind, bool isInSchool)
	{
		constexpr float SMALL_RADIUS = 48, MIDDLE_RADIUS = 62, GREAT_RADIUS = 95, BOSS_RADIUS = 170;
		switch(FishFacts::TypeOfFish(kind)) {
			case Config::Fish::SMALL: return isInSchool ? SCHOOL_RADIUS : SMALL_RADIUS;
			case Config::Fish::MIDDLE: return MIDDLE_RADIUS;
			case Config::Fish::BOSS: return BOSS_RADIUS;
			default: return GREAT_RADIUS;
		}
	}

	// Where the fish of a group are at a moment.
	struct Places {
		struct Place {
			Vec2 at;
			float radius;
			// Its place in the group.
			int fish;
		};
		vector<Place> fishes;
		// The box around all of them.
		Vec2 least{INFINITY, INFINITY}, most{-INFINITY, -INFINITY};

		void Add(Vec2 at, float radius, int fish)
		{
			fishes.push_back({at, radius, fish});
			least = {min(least.x, at.x - radius), min(least.y, at.y - radius)};
			most = {max(most.x, at.x + radius), max(most.y, at.y + radius)};
		}

		bool Meets(const Places &other) const
		{
			return least.x < other.most.x && most.x > other.least.x && least.y < other.most.y && most.y > other.least.y;
		}
	};

	bool IsInside(Vec2 at) { return at.x > 0 && at.y > 0 && at.x < TABLE_SIZE.x && at.y < TABLE_SIZE.y; }

	constexpr double STEP_SECONDS = 0.5;

	struct Track {
		uint64_t number;
		// The places of the group at each step after it has entered.
		vector<Places> places;
	};

	const Track &TrackOf(const Text &name)
	{
		static const map<int, SwimPath> paths = ReadPaths();
		static unordered_map<Text, Track> known;
		auto [found, isNew] = known.try_emplace(name, Track{.number = known.size()});
		if(!isNew)
			return found->second;

		constexpr size_t SMALLEST_SCHOOL = 4;
		const vector<FishFacts::TrackFish> &group = FishFacts::FishOfTrack(name);
		vector<Places> &places = found->second.places;
		for(int place = 0; place < ssize(group); ++place) {
			const FishFacts::TrackFish &fish = group[place];
			const auto path = paths.find(fish.pathId);
			if(path == paths.end())
				continue;

			const float radius = RadiusOf(fish.kind, group.size() >= SMALLEST_SCHOOL);
			places.resize(max(places.size(), size_t(fish.leaveSeconds / STEP_SECONDS) + 1));
			for(size_t step = 0; step < places.size(); ++step) {
				if(optional<Vec2> at = path->second.At(double(step) * STEP_SECONDS - fish.enterSeconds); at && IsInside(*at))
					places[step].Add({at->x * NARROWEST, at->y}, radius, place);
			}
		}
		return found->second;
	}

	// How many fish lie below others: 1 for each that is covered wholly.
	double Covered(const Places &places, const Places &others)
	{
		if(!places.Meets(others))
			return 0;
		double covered = 0;
		for(const auto &[at, radius, fish] : places.fishes) {
			for(const auto &[otherAt, otherRadius, otherFish] : others.fishes) {
				const float reach = radius + otherRadius;
				const Vec2 away = at - otherAt;
				const float squared = away.x * away.x + away.y * away.y;
				if(squared >= reach * reach)
					continue;
				// Fins that touch are no harm.
				const float depth = min((reach - sqrt(squared)) / (2 * min(radius, otherRadius)), 1.f);
				covered += double(depth * depth);
			}
		}
		return covered;
	}
}

double FishTracks::Overlap(const Text &track, double enterTime, const Text &other, double otherEnterTime)
{
	constexpr uint64_t MOST_STEPS = 1024, MOST_TRACKS = 4096;
	const Track &first = TrackOf(track), &second = TrackOf(other);
	const int lateSteps = int(lround((enterTime - otherEnterTime) / STEP_SECONDS));
	const int firstStep = max(0, -lateSteps), steps = min(int(ssize(first.places)), int(ssize(second.places)) - lateSteps);
	if(firstStep >= steps)
		return 0;

	// Servers look for free lanes all the time, among few tracks.
	static unordered_map<uint64_t, double> known;
	const uint64_t key = (first.number * MOST_TRACKS + second.number) * MOST_STEPS + uint64_t(lateSteps + int(MOST_STEPS / 2));
	auto [found, isNew] = known.try_emplace(key);
	if(isNew) {
		for(int step = firstStep; step < steps; ++step)
			found->second += Covered(first.places[step], second.places[step + lateSteps]) * STEP_SECONDS;
	}
	return found->second;
}

double FishTracks::FilledMiddle(const Text &track, double seconds, const function<bool(int fish)> &isThere)
{
	constexpr float HALF_WIDTH = 310 * NARROWEST;
	// Beside the largest one, the water is as empty.
	constexpr double MOST_OF_ONE = 4;
	const vector<Places> &places = TrackOf(track).places;
	const int step = int(lround(seconds / STEP_SECONDS));
	double filled = 0;
	if(step < 0 || step >= ssize(places))
		return filled;
	for(const auto &[at, radius, fish] : places[step].fishes) {
		if(abs(at.x - TABLE_SIZE.x / 2 * NARROWEST) < HALF_WIDTH && isThere(fish))
			filled += min(double(radius / SCHOOL_RADIUS * (radius / SCHOOL_RADIUS)), MOST_OF_ONE);
	}
	return filled;
}
}
