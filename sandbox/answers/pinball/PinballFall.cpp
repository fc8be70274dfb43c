#include "PinballFall.h"

#include "engine/core/Random.h"

using namespace std;

namespace Rivu {
namespace {
	// Places on the board, from its middle.
	constexpr float WALL_X = 330;
	constexpr float START_Y = 196;
	// The height at which balls end their fall.
	constexpr float FLOOR_Y = -213;
	// The upper ends of the dividers between the buckets.
	constexpr float DIVIDERS_Y = -166;
	constexpr float BUCKET_WIDTH = 60;
	constexpr float BALL_RADIUS = 13;
	constexpr float PEG_RADIUS = 8;
	constexpr float GRAVITY = 900;
	constexpr float STEP_SECONDS = 0.004f;
	constexpr int STEPS_PER_FRAME = 5, MAX_FRAMES = 750;
	// How much speed is left after a hit.
	constexpr float BOUNCE = 0.55f;
	constexpr float WALL_BOUNCE = 0.7f;
	constexpr float BUCKET_BOUNCE = 0.4f;

	// The types of discs by their numbers in records: pegs, and then the prizes. Shells at the walls are obstacles whose hits nobody
	// counts.
	enum DiscType : int { SHELL = -1, PEG, FIRST_PRIZE };
	struct Disc {
		Vec2 center;
		float radius;
		int type;
		int index = 0;
	};

	vector<Disc> MakeDiscs(PinballFall::Board board)
	{
		constexpr int ROWS = 8;
		constexpr float FIRST_ROW_Y = 150, ROW_HEIGHT = 44;
		// Shells fill the gaps between the walls and the outer pegs, which are wider in every second row.
		constexpr float SMALL_SHELL_RADIUS = 13, GREAT_SHELL_RADIUS = 31;
		auto isBesidePrize = [](const Disc &disc, Vec2 peg) {
			return disc.type >= FIRST_PRIZE && (disc.center - peg).Length() < disc.radius + PEG_RADIUS + 2 * BALL_RADIUS;
		};

		vector<Disc> discs;
		if(board == PinballFall::Board::GOLDEN) {
			discs = {
				{.center = {-180, 62}, .radius = 24, .type = FIRST_PRIZE},
				{.center = {180, 62}, .radius = 24, .type = FIRST_PRIZE + 1},
				{.center = {0, -26}, .radius = 34, .type = FIRST_PRIZE + 2},
			};
		}

		int index = 0;
		for(int row = 0; row < ROWS; ++row) {
			const float y = FIRST_ROW_Y - ROW_HEIGHT * float(row);
			const float side = row % 2 ? 270 : 240;
			for(float x = -side; x <= side; x += BUCKET_WIDTH, ++index) {
				// Without pegs that would leave no room for a ball beside a prize. The others keep their numbers.
				if(ranges::none_of(discs, [&](const Disc &disc) { return isBesidePrize(disc, {x, y}); }))
					discs.push_back({.center = {x, y}, .radius = PEG_RADIUS, .type = PEG, .index = index});
			}
			for(float wall : {-WALL_X, WALL_X})
				discs.push_back({.center = {wall, y}, .radius = row % 2 ? SMALL_SHELL_RADIUS : GREAT_SHELL_RADIUS, .type = SHELL});
		}
		return discs;
	}

	int BucketAt(float x) { return clamp(int((x + WALL_X) / BUCKET_WIDTH), 0, PinballFall::BUCKETS - 1); }

	template <class N> void Put(Text &record, N number) { record.append(reinterpret_cast<const char *>(&number), sizeof number); }
	void PutInt16(Text &record, long number) { Put(record, int16_t(number)); }
	void PutInt32(Text &record, size_t number) { Put(record, int(number)); }
	void PutFloat(Text &record, float number) { Put(record, number); }
}

PinballFall::PinballFall(int slot, Board board) : slot(clamp(slot, 0, SLOTS - 1))
{
	while(!Simulate(board))
		;
}

int PinballFall::Bucket() const { return BucketAt(ballPath.back().x); }

Text PinballFall::Record() const
{
	constexpr float FRAME_SECONDS = STEP_SECONDS * STEPS_PER_FRAME;
	constexpr int RECORD_VERSION = 1;

	map<pair<int, int>, int> touchesOfDisc;
	for(const Touch &touch : touches)
		++touchesOfDisc[{touch.type, touch.index}];

	Text record;
	PutInt32(record, RECORD_VERSION);
	PutInt32(record, size_t(slot));
	PutInt32(record, size_t(Bucket()));
	// The length of the fall, and the speed at its end.
	PutFloat(record, float(ballPath.size()) * FRAME_SECONDS);
	PutFloat(record, (ballPath.back() - ballPath[ballPath.size() - 2]).Length() / FRAME_SECONDS);

	PutInt32(record, touches.size());
	PutInt32(record, size_t(touchesOfWalls));
	PutInt32(record, touchesOfDisc.size());
	for(const auto &[disc, count] : touchesOfDisc) {
		for(int number : {disc.first, disc.second, count})
			PutInt32(record, size_t(number));
	}

	PutInt32(record, touches.size());
	for(const Touch &touch : touches) {
		for(int number : {touch.type, touch.index, min(touch.frame, int(ballPath.size()) - 1)})
			PutInt32(record, size_t(number));
	}

	// The ball's position in each frame, in tenths.
	PutInt32(record, ballPath.size());
	for(Vec2 position : ballPath) {
		for(float number : {position.x, position.y})
			PutInt16(record, lround(number * 10));
	}
	return record;
}

bool PinballFall::Simulate(Board board)
{
	constexpr float SLOT_WIDTH = 72;
	static const vector<Disc> plainDiscs = MakeDiscs(Board::PLAIN), goldenDiscs = MakeDiscs(Board::GOLDEN);
	const vector<Disc> &discs = board == Board::GOLDEN ? goldenDiscs : plainDiscs;

	touches.clear();
	ballPath.clear();
	hits = {};
	touchesOfWalls = 0;

	Ball ball{{float(slot - SLOTS / 2) * SLOT_WIDTH + Random::Range(-4.f, 4.f), START_Y}, {Random::Range(-30.f, 30.f), 0}};
	for(int step = 0; ball.center.y > FLOOR_Y; ++step) {
		if(step % STEPS_PER_FRAME == 0)
			ballPath.push_back(ball.center);
		if(ballPath.size() > MAX_FRAMES)
			return false;

		ball.speed.y -= GRAVITY * STEP_SECONDS;
		ball.center = ball.center + ball.speed * STEP_SECONDS;
		for(const Disc &disc : discs) {
			if(Bounce(ball, disc.center, disc.radius, disc.type == SHELL ? WALL_BOUNCE : BOUNCE))
				CountTouch(disc.type, disc.index);
		}
		KeepBetweenWalls(ball);
	}

	ballPath.push_back(ball.center);
	return true;
}

bool PinballFall::Bounce(Ball &ball, Vec2 center, float radius, float bounce)
{
	constexpr float MAX_STRAY_ANGLE = 6;
	constexpr float MIN_HIT_SPEED = 30;

	const Vec2 offset = ball.center - center;
	const Vec2 outwards = offset.Unit();
	const float distance = radius + BALL_RADIUS;
	if(offset.Length() >= distance)
		return false;

	const float hitSpeed = -(ball.speed.x * outwards.x + ball.speed.y * outwards.y);
	ball.center = center + outwards * distance;
	if(hitSpeed <= 0)
		return false;

	ball.speed = (ball.speed + outwards * (hitSpeed * (1 + bounce))).Rotated(Random::Range(-MAX_STRAY_ANGLE, MAX_STRAY_ANGLE));
	// Soft touches do not count: the ball may roll over a disc.
	return hitSpeed >= MIN_HIT_SPEED;
}

void PinballFall::CountTouch(int type, int index)
{
	if(type == SHELL)
		++touchesOfWalls;
	else
		touches.push_back({type, index, int(ballPath.size())});
	if(type >= FIRST_PRIZE)
		++hits[type - FIRST_PRIZE];
}

// Keeps the ball between the walls of the board; further down, between the dividers of its bucket.
void PinballFall::KeepBetweenWalls(Ball &ball)
{
	constexpr float HALF_DIVIDER = 2;
	const bool isInBucket = ball.center.y < DIVIDERS_Y;

	float left = -WALL_X, right = WALL_X;
	if(isInBucket) {
		const int bucket = BucketAt(ball.center.x);
		left = float(bucket) * BUCKET_WIDTH - WALL_X + HALF_DIVIDER;
		right = float(bucket + 1) * BUCKET_WIDTH - WALL_X - HALF_DIVIDER;
	}
	left += BALL_RADIUS;
	right -= BALL_RADIUS;
	if(ball.center.x >= left && ball.center.x <= right)
		return;

	ball.center.x = clamp(ball.center.x, left, right);
	ball.speed.x *= isInBucket ? -BUCKET_BOUNCE : -WALL_BOUNCE;
}
}
