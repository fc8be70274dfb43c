#include "FishTracks.h"

#include "client/tables/Config.h"
#include "client/tables/FishTables.h"
#include "engine/core/Vec.h"
#include "sandbox/shared/FishFacts.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr Vec2 TABLE_SIZE{1136, 640};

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

	float RadiusOf(int kind)
	{
		constexpr float SMALL_RADIUS = 35;
		constexpr float MIDDLE_RADIUS = 53;
		constexpr float GREAT_RADIUS = 95;
		constexpr float BOSS_RADIUS = 170;
		switch(FishFacts::TypeOfFish(kind)) {
			case Config::Fish::SMALL: return SMALL_RADIUS;
			case Config::Fish::MIDDLE: return MIDDLE_RADIUS;
			case Config::Fish::BOSS: return BOSS_RADIUS;
			default: return GREAT_RADIUS;
		}
	}

	struct Box {
		Vec2 from = TABLE_SIZE, to;

		void Add(Vec2 at, float radius)
		{
			from = {min(from.x, at.x - radius), min(from.y, at.y - radius)};
			to = {max(to.x, at.x + radius), max(to.y, at.y + radius)};
		}

		float Area() const { return max(to.x - from.x, 0.f) * max(to.y - from.y, 0.f); }

		Box Intersection(const Box &other) const
		{
			return {{max(from.x, other.from.x), max(from.y, other.from.y)}, {min(to.x, other.to.x), min(to.y, other.to.y)}};
		}
	};

	bool IsInside(Vec2 at) { return at.x > 0 && at.y > 0 && at.x < TABLE_SIZE.x && at.y < TABLE_SIZE.y; }

	// The area that a group takes in each second after it has entered.
	const vector<Box> &BoxesOf(const Text &track)
	{
		static const map<int, SwimPath> paths = ReadPaths();
		static map<Text, vector<Box>> known;
		auto [found, isNew] = known.try_emplace(track);
		if(!isNew)
			return found->second;

		for(const FishFacts::TrackFish &fish : FishFacts::FishOfTrack(track)) {
			const auto path = paths.find(fish.pathId);
			if(path == paths.end())
				continue;

			const float radius = RadiusOf(fish.kind);
			found->second.resize(max(found->second.size(), size_t(fish.leaveSeconds) + 1));
			for(size_t second = 0; second < found->second.size(); ++second) {
				if(optional<Vec2> at = path->second.At(double(second) - fish.enterSeconds); at && IsInside(*at))
					found->second[second].Add(*at, radius);
			}
		}
		return found->second;
	}
}

double FishTracks::Overlap(const Text &track, double enterTime, const Text &other, double otherEnterTime)
{
	const vector<Box> &boxes = BoxesOf(track);
	const vector<Box> &otherBoxes = BoxesOf(other);
	const int lateSeconds = int(lround(enterTime - otherEnterTime));
	double overlap = 0;
	for(int second = max(0, -lateSeconds); second < ssize(boxes) && second + lateSeconds < ssize(otherBoxes); ++second) {
		const Box &box = boxes[second], &otherBox = otherBoxes[second + lateSeconds];
		if(float smaller = min(box.Area(), otherBox.Area()); smaller > 0)
			overlap += double(box.Intersection(otherBox).Area() / smaller);
	}
	return overlap;
}
}
