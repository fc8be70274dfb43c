/*
 * Simulates a ball that falls through the pinball board and packs the fall into a binary record.
 * The constructor repeats Run until a fall reaches the floor. Each Run first clears what an
 * earlier try left, then moves the ball in small steps, lets it bounce off discs and walls, and
 * collects the path, the touches and the bucket. Record only reads these results.
 */
#include "PinballFall.h"

#include "Random.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BALL = 13, PEG = 8, WALL = 330, TOP = 196, FLOOR = -213, DIVIDERS = -166, WIDTH = 60;
	constexpr float GRAVITY = 900, SECONDS = 0.004f, STRAY = 6;
	constexpr float BOUNCE = 0.55f, WALL_BOUNCE = 0.7f, BUCKET_BOUNCE = 0.4f;
	// A point of the path is kept every 5 steps of 4 ms, which is 20 ms. So 750 points are 15
	// seconds, and a longer fall is given up.
	constexpr int STEPS_A_FRAME = 5, LONGEST = 750;

	// Shells at the walls are obstacles whose hits nobody counts.
	constexpr int SHELL = -1;
	struct Disc {
		Vec2 at;
		float radius;
		int32_t type, index;
	};

	// Pegs that leave no room for a ball beside a prize are left out. The others keep their numbers.
	vector<Disc> Board(bool hasPrizes)
	{
		constexpr int ROWS = 8;
		constexpr float FIRST = 150, APART = 44;
		vector<Disc> discs;
		if(hasPrizes)
			discs = {{{-180, 62}, 24, 1, 0}, {{180, 62}, 24, 2, 0}, {{0, -26}, 34, 3, 0}};
		int32_t index = 0;
		for(int row = 0; row < ROWS; ++row) {
			// Every other row is shifted by half the distance of the pegs: from -240 to 240 there
			// is room for 9, from -270 to 270 for 10.
			float y = FIRST - APART * float(row), side = row % 2 ? 270 : 240;
			for(float x = -side; x <= side; x += WIDTH, ++index)
				if(ranges::none_of(discs,
					   [&](const Disc &d) { return d.type > 0 && (d.at - Vec2{x, y}).Length() < d.radius + PEG + 2 * BALL; }))
					discs.push_back({{x, y}, PEG, 0, index});
			for(float wall : {-WALL, WALL})
				discs.push_back({{wall, y}, row % 2 ? 13.f : 31.f, SHELL, 0});
		}
		return discs;
	}

	// Copies the bytes as they lie in memory. The type of the number sets its width in the record,
	// hence the casts at the calls.
	template <class N> void Put(Text &to, N number) { to.append(reinterpret_cast<const char *>(&number), sizeof number); }
}

PinballFall::PinballFall(int slot, bool hasPrizes) : slot(clamp(slot, 0, SLOTS - 1))
{
	while(!Run(hasPrizes))
		;
}

// False when the ball comes to rest on the board, which should never happen.
bool PinballFall::Run(bool hasPrizes)
{
	constexpr float SLOT_WIDTH = 72, SOFT = 30;
	// Built at the first fall and shared by all later ones; hasPrizes serves as the index.
	static const array<vector<Disc>, 2> boards{Board(false), Board(true)};
	touches.clear();
	ballPath.clear();
	hits = {};
	touchesOfWalls = 0;
	Vec2 at{float(slot - SLOTS / 2) * SLOT_WIDTH + Random::Range(-4.f, 4.f), TOP}, speed{Random::Range(-30.f, 30.f), 0};
	for(int step = 0; at.y > FLOOR; ++step) {
		if(step % STEPS_A_FRAME == 0)
			ballPath.push_back(at);
		if(ballPath.size() > LONGEST)
			return false;
		speed.y -= GRAVITY * SECONDS;
		at = at + speed * SECONDS;
		for(const Disc &disc : boards[hasPrizes]) {
			Vec2 off = at - disc.at, out = off.Unit();
			// The speed towards the disc: above 0 the ball comes nearer, below 0 it already
			// leaves.
			float room = disc.radius + BALL, into = -(speed.x * out.x + speed.y * out.y);
			if(off.Length() >= room)
				continue;
			// Moves the ball out to the edge even if it is leaving, so it does not stay inside the
			// disc. It bounces only if it comes nearer.
			at = disc.at + out * room;
			if(into <= 0)
				continue;
			speed = (speed + out * (into * (1 + (disc.type == SHELL ? WALL_BOUNCE : BOUNCE)))).Rotated(Random::Range(-STRAY, STRAY));
			// A soft touch bounces but is not counted; otherwise a ball that rolls over a peg
			// would add a touch at every step.
			if(into < SOFT)
				continue;
			if(disc.type == SHELL)
				++touchesOfWalls;
			else
				touches.push_back({disc.type, disc.index, int32_t(ballPath.size())});
			if(disc.type > 0)
				++hits[size_t(disc.type - 1)];
		}
		// Worked out at each step, so the last one gives the result. An x of 0 gives 330 / 60,
		// bucket 5 in the middle; an x of 330 would give 11 and is held at 10.
		bucket = clamp(int((at.x + WALL) / WIDTH), 0, BUCKETS - 1);
		bool isInside = at.y < DIVIDERS;
		// The limits are for the ball's centre. Between the dividers, bucket 5 leaves it -15 to
		// 15; above them it has the whole board.
		float left = (isInside ? float(bucket) * WIDTH - WALL + 2 : -WALL) + BALL,
			  right = (isInside ? float(bucket + 1) * WIDTH - WALL - 2 : WALL) - BALL;
		if(at.x < left || at.x > right) {
			at.x = clamp(at.x, left, right);
			speed.x *= isInside ? -BUCKET_BOUNCE : -WALL_BOUNCE;
		}
	}
	// The end of the fall seldom meets a kept frame, so it is added here. With the starting point
	// there are at least two points, which Record needs for the speed.
	ballPath.push_back(at);
	return true;
}

Text PinballFall::Record() const
{
	constexpr float FRAME = 0.02f;
	// The map lists each touched disc once with its count, sorted by type and index.
	map<pair<int32_t, int32_t>, int32_t> counts;
	for(const Touch &touch : touches)
		++counts[{touch.type, touch.index}];
	Text record;
	for(int32_t number : {1, slot, bucket})
		Put(record, int32_t(number));
	Put(record, float(ballPath.size()) * FRAME);
	Put(record, (ballPath.back() - ballPath[ballPath.size() - 2]).Length() / FRAME);
	for(size_t number : {touches.size(), size_t(touchesOfWalls), counts.size()})
		Put(record, int32_t(number));
	for(const auto &[disc, count] : counts)
		for(int32_t number : {disc.first, disc.second, count})
			Put(record, number);
	Put(record, int32_t(touches.size()));
	for(const Touch &touch : touches)
		for(int32_t number : {touch.type, touch.index, min(touch.frame, int32_t(ballPath.size()) - 1)})
			Put(record, number);
	Put(record, int32_t(ballPath.size()));
	// Tenths in 16 bits: 12.34 is written as 123. The board's coordinates stay within a few
	// thousand.
	for(Vec2 at : ballPath)
		for(float number : {at.x, at.y})
			Put(record, int16_t(lround(number * 10)));
	return record;
}
}
