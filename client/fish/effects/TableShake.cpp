/*
 * Shakes, pushes and zooms the table by running actions on the node "Root3D"; without that node
 * nothing happens. Shakes and Zoom first stop what runs and reset the table, while Jolt and Swing
 * just add their action. The end time of the custom shake keeps the other shakes and Zoom away
 * until it has passed.
 */
#include "TableShake.h"

#include "client/View.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr int FRAMES_PER_SECOND = 30;
	constexpr float FRAME_SECONDS = 1.f / FRAMES_PER_SECOND;

	// Moves to each point and back.
	Actions MovesAlong(const vector<Vec2> &points)
	{
		// Each point takes two frames, so 14 points last 28 frames, about 0.93 seconds. The last
		// move always ends at the origin.
		Actions moves;
		for(Vec2 point : points) {
			moves.push_back(MoveTo(FRAME_SECONDS, point));
			moves.push_back(MoveTo(FRAME_SECONDS, Vec2{}));
		}
		return moves;
	}

	Ref<Node> FindTable() { return FindByName("Root3D"); }

	// Ends all that moves the table.
	Ref<Node> StopTable()
	{
		Ref<Node> table = FindTable();
		if(table) {
			StopAllActions(table);
			// An action stopped midway leaves the table shifted or scaled, so both are reset
			// before the next one starts.
			table->localPos = {};
			table->localScale = {1, 1, 1};
		}
		return table;
	}

	void RunShake(const vector<Vec2> &points, const Actions &zoom)
	{
		// During a custom shake StopTable must not even be called, as it would end that shake. The
		// sound is skipped, too.
		Ref<Node> table = TableShake::isCustomizeShake() ? nullptr : StopTable();
		if(!table)
			return;
		RunAction(table, Spawn({Sequence(MovesAlong(points)), Sequence(zoom)}));
		Audio::PlayEffect("explode");
	}
}

void TableShake::ShakeLightly()
{
	RunShake({{-0.18f, -0.18f}, {0.18f, -0.18f}, {-0.16f, -0.16f}, {0.14f, 0.14f}, {-0.12f, -0.12f}, {0.12f, -0.12f}, {-0.1f, -0.1f},
				 {0.1f, 0.1f}, {-0.08f, -0.08f}, {0.06f, -0.06f}, {-0.04f, -0.04f}, {-0.04f, 0.04f}, {-0.02f, -0.02f}, {0.02f, 0.02f}},
		{ScaleTo(0.2666667f, 1.07f), ScaleTo(0.4f, 1)});
}

void TableShake::ShakeStrongly()
{
	// The zoom takes 1 second in all, and the 20 points below 1.33, so the table still trembles at
	// its normal scale at the end.
	constexpr float ZOOM_SECONDS = 1.f / 3;
	vector<Vec2> points;
	for(float strength : {0.36f, 0.3f, 0.24f, 0.21f, 0.18f, 0.15f, 0.12f, 0.09f, 0.06f, 0.03f}) {
		points.push_back({-strength, -strength});
		points.push_back({strength, -strength});
	}
	RunShake(points, {ScaleTo(ZOOM_SECONDS, 1.12f), DelayTime(ZOOM_SECONDS), ScaleTo(ZOOM_SECONDS, 1)});
}

void TableShake::Jolt(Vec2 offset)
{
	constexpr float PUSH_SECONDS = 0.06f;
	if(Ref<Node> table = FindTable()) {
		RunAction(table,
			Sequence({MoveTo(PUSH_SECONDS, offset)->Ease(EaseType::ExpoOut), MoveTo(PUSH_SECONDS, Vec2{})->Ease(EaseType::ExpoOut)}));
	}
}

void TableShake::Shake(Shock shock)
{
	// A round goes to two points and back, and the last ones fade out.
	constexpr int FRAMES_PER_ROUND = 4, FADING_ROUNDS = 4;
	// Rounded down: 1.3 seconds give 9.75, so 9 rounds, which last 1.2 seconds. Less than 4
	// rounds, about 0.53 seconds, shake nothing.
	const int rounds = int(shock.seconds * FRAMES_PER_SECOND / FRAMES_PER_ROUND);
	Ref<Node> table = rounds < FADING_ROUNDS ? nullptr : StopTable();
	if(!table)
		return;

	// Set only once the table is found. A second custom shake doesn't ask for this time, but
	// replaces the first.
	customShakeEndTime = Time::GameTime() + double(FRAME_SECONDS) * FRAMES_PER_ROUND * rounds;
	const float strength = shock.strength;
	vector<Vec2> points;
	// Full strength for all but the fading rounds: with 9 rounds, 5 here and 4 below.
	for(int i = FADING_ROUNDS; i < rounds; ++i) {
		points.push_back({-strength, -strength});
		points.push_back({strength, strength});
	}
	for(float fraction : {0.8f, 0.6f, 0.4f, 0.2f}) {
		points.push_back(Vec2{-strength, strength} * fraction);
		points.push_back(Vec2{strength, -strength} * fraction);
	}
	RunAction(table, Sequence(MovesAlong(points)));
}

void TableShake::Zoom()
{
	if(isCustomizeShake())
		return;
	if(Ref<Node> table = StopTable())
		RunAction(table, Sequence({ScaleTo(0.05f, 1.4f), ScaleTo(0.6f, 1)}));
}

void TableShake::Swing(initializer_list<ScaleStep> steps, float fraction)
{
	Actions swing;
	for(const ScaleStep &step : steps) {
		// Only the distance from 1 is scaled: a step to 1.2 with a fraction of 0.15 reaches 1.03.
		const float x = 1 + (step.x - 1) * fraction;
		const float y = 1 + (step.y - 1) * fraction;
		swing.push_back(ScaleTo(step.seconds, x, y, 1)->Ease(EaseType::CubicOut));
	}

	if(Ref<Node> table = FindTable())
		RunAction(table, Sequence(swing));
}
}
