/*
 * Turns the rows of the path table into timed routes and tells where a fish is on its route at a
 * given moment. Init parses each row and stores a Path under its id, and Get hands out pointers
 * into that store. The constructor cuts each curve into short straight steps, with a time and an
 * angle for each point. SpotAt then only has to search by time and blend two neighbouring points.
 */
#include "Path.h"

#include "client/fish/table/Position.h"
#include "client/tables/Table.h"

using namespace std;

namespace Rivu {
namespace {
	const Config::ConfigFile pathFile("path", &Path::Init);

	constexpr int STEPS_PER_CURVE = 10;
	constexpr Vec2 CENTRE{Position::DESIGN_SIZE.x / 2, Position::DESIGN_SIZE.y / 2};

	struct PathTable {
		// An unordered_map does not move its elements when it grows, which keeps the pointers from
		// Get valid. A container that moves them would break this.
		unordered_map<int, Path> byId;
	};

	unordered_map<int, Path> &Paths() { return Service<PathTable>().byId; }

	vector<string_view> SplitFilled(string_view text, char separator)
	{
		vector<string_view> pieces = Config::Split(text, separator);
		// Without the empty pieces, a separator at the end adds no entry: "1,2;3,4;" still gives
		// two.
		erase(pieces, "");
		return pieces;
	}

	// "1,2;3,4" is two entries of two numbers each.
	vector<vector<float>> NumberLists(string_view text)
	{
		vector<vector<float>> entries;
		for(string_view entry : SplitFilled(text, ';')) {
			entries.emplace_back();
			for(string_view number : SplitFilled(entry, ','))
				Config::ReadCell(number, entries.back().emplace_back());
		}
		return entries;
	}
}

// Fish keep pointers to their paths, so a reload replaces them in place.
void Path::Init(const Text &table)
{
	enum Column { ID, NOT_READ, POINTS, HANDLES, SPEEDS, COLUMN_COUNT };
	Config::ReadEach(Config::Lines(table), [](string_view line) {
		vector<string_view> fields = Config::Split(line, '|');
		Config::ReadWithName("path, row " + Text(fields[ID]), [&] {
			if(fields.size() < COLUMN_COUNT)
				throw ParseError("five cells are needed");

			int id = 0;
			vector<Vec2> points;
			vector<Handles> handles;
			vector<float> speeds;

			Config::ReadCell(fields[ID], id);
			for(const auto &point : NumberLists(fields[POINTS]))
				points.push_back({point.at(0), point.at(1)});
			// Two numbers for each handle; three if it has a height.
			for(const auto &handle : NumberLists(fields[HANDLES])) {
				// Four numbers are two flat handles, so the second starts at index 2. Six numbers
				// have heights at 2 and 5, which are skipped, and the second starts at 3. A list
				// that is too short makes at() throw.
				const size_t second = handle.size() == 4 ? 2 : 3;
				handles.push_back({{handle.at(0), handle.at(1)}, {handle.at(second), handle.at(second + 1)}});
			}
			for(string_view speed : SplitFilled(fields[SPEEDS], ';'))
				Config::ReadCell(Config::Split(speed, ',')[0], speeds.emplace_back());

			Paths().insert_or_assign(id, Path(points, handles, speeds));
		});
	});
}

const Path *Path::Get(int pathId)
{
	auto found = Paths().find(pathId);
	return found == Paths().end() ? nullptr : &found->second;
}

optional<Path::Spot> Path::SpotAt(double time) const
{
	if(time >= Duration())
		return nullopt;

	time = max(time, 0.);
	// The first point strictly later than time is taken, so from.time <= time < to.time. The
	// division below therefore never meets a zero, even where points share the same time.
	const auto next = ranges::upper_bound(route, time, {}, &Point::time);
	const Point &to = *next, &from = *prev(next);
	const float fraction = float((time - from.time) / (to.time - from.time));
	const float turn = NormalAngle(to.angle - from.angle);
	return Spot{from.at + (to.at - from.at) * fraction, NormalAngle(from.angle + turn * fraction)};
}

Path::Path(const vector<Vec2> &points, const vector<Handles> &handles, const vector<float> &speeds)
{
	// The order matters: once there are two points and enough speeds, the list of speeds cannot be
	// empty, as ranges::min requires. The speeds are divisors later, so 0 is refused too.
	if(points.size() < 2 || handles.size() < points.size() || speeds.size() < points.size() - 1 || ranges::min(speeds) <= 0)
		throw ParseError("a path lacks points, handles or speeds");

	route.push_back({.at = points[0] - CENTRE});
	for(size_t i = 0; i + 1 < points.size(); ++i) {
		for(int k = 1; k <= STEPS_PER_CURVE; ++k) {
			const float t = float(k) / STEPS_PER_CURVE;
			const float s = 1 - t;
			// A cubic Bézier curve from point i to the next, bent by the handle after the one and
			// the handle before the other. Three points give 21 route points.
			Vec2 next = points[i] * (s * s * s) + handles[i].after * (3 * s * s * t) + handles[i + 1].before * (3 * s * t * t) +
				points[i + 1] * (t * t * t) - CENTRE;
			Point &last = route.back();
			const Vec2 step = next - last.at;
			// The angle belongs to the step that begins at a point, so it is set once the next
			// point is known. The last point keeps the angle of the step before it.
			last.angle = step == Vec2() ? 0 : (-step).Angle();
			route.push_back({.at = next, .time = last.time + double(step.Length() / speeds[i]), .angle = last.angle});
		}
	}
}
}
