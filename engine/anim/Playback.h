// A clip that is playing, the same for animators, clip players and skeletons.
#pragma once

#include "Clip.h"
#include "Component.h"

namespace Engine {
class Playback {
public:
	Playback() = default;
	// Finds its nodes once. It may begin in the middle; what comes before that is passed over.
	Playback(Obj<Clip> clip, const Node &top, int64_t from = 0) : Playback(clip, top, from, clip->loops) {}
	Playback(Obj<Clip> clip, const Node &top, int64_t from, bool loops);
	explicit operator bool() const { return bool(clip); }

	void Pose();
	// From what the nodes show now.
	void BlendIn(float seconds);
	// Moves on and gives the events that have come, each once, however long the step.
	std::vector<const ClipEvent *> Advance(int64_t micros);

	int64_t Length() const { return Time::Micros(double(clip->length)); }
	int64_t Elapsed() const { return time; }
	// A clip that loops never is.
	bool IsOver() const { return clip && !loops && time + Time::TOLERANCE > Length(); }
	// How often it has come to its end.
	int Rounds() const;

	// Calls the method on the first component of that node that has it.
	static void Raise(Node &node, const ClipEvent &event);

	Obj<Clip> clip;

private:
	// One a curve.
	std::vector<Ref<Node>> targets;
	std::vector<Vec3> before;
	int64_t time = 0, heard = 0, start = 0, blend = 0;
	bool loops = false, rests = false;
};

// Whatever plays clips: all move on in one place of the frame, in the order in which they were shown.
class ClipHost {
public:
	static void AdvanceAll();

protected:
	~ClipHost() = default;
	void Join(Component &self);
	void Leave();
	virtual void Advance(int64_t micros) = 0;

private:
	size_t place = 0;
};
}
