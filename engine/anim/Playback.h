#pragma once

#include "Clip.h"
#include "engine/scene/Component.h"

namespace Engine {
// A clip that is playing, the same for animators, clip players and skeletons.
class Playback {
public:
	Playback() = default;
	// Looks up the nodes once. Events before `from` are skipped.
	Playback(Obj<Clip> clip, const Node &top, int64_t from = 0) : Playback(clip, top, from, clip->loops) {}
	Playback(Obj<Clip> clip, const Node &top, int64_t from, bool loops);
	explicit operator bool() const { return bool(clip); }
	Obj<Clip> GetClip() const { return clip; }
	// Tells one playback from the next, also of the same clip; 0 while nothing plays.
	uint64_t Number() const { return number; }

	void Pose();
	// Blends from the current values of the nodes.
	void BlendIn(float seconds);
	// Moves on, and returns the events that are due, each once, also after a long step.
	std::vector<const ClipEvent *> Advance(int64_t micros);

	int64_t Length() const { return Time::Micros(double(clip->length)); }
	int64_t Elapsed() const { return elapsed; }
	// Always false for a clip that loops.
	bool IsOver() const { return clip && !loops && elapsed + Time::TOLERANCE > Length(); }
	// How many times the end was reached.
	int Rounds() const;

	// Calls the method on the first component of that node that has it.
	static void CallEventMethod(Node &node, const ClipEvent &event);

private:
	// A curve of the clip, and the node that it moves.
	struct Movement {
		const Curve *curve;
		Ref<Node> node;
		// The value from which the clip blends.
		Vec3 blendStart{};
	};

	static inline uint64_t lastNumber = 0;
	uint64_t number = 0;
	Obj<Clip> clip;
	std::vector<Movement> movements;
	// How far the clip has played. All times here are in microseconds.
	int64_t elapsed = 0;
	// Events before this time were returned.
	int64_t eventTime = 0;
	int64_t startTime = 0;
	int64_t blendMicros = 0;
	bool loops = false;
	// Whether the nodes have got the last pose, so that nothing is left to do.
	bool isAtRest = false;
};

// The time that a clip advances. Templates may hold any speed, so it is limited.
inline int64_t ScaleTime(int64_t micros, float speed)
{
	constexpr float MAX_SPEED = 100;
	return speed > 0 ? std::llround(double(micros) * double(std::min(speed, MAX_SPEED))) : 0;
}
}
