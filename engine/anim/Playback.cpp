/*
 * Plays one clip on the nodes that its curves name. Advance moves the time on and returns the
 * events that fell due, Pose sets the nodes to the values for that time, and the caller passes the
 * events to CallEventMethod. Pose does nothing more once the clip is over and any blend has
 * finished.
 */
#include "Playback.h"

#include "engine/core/Log.h"
#include "engine/core/RunGuarded.h"
#include "engine/core/Tap.h"

using namespace std;

namespace Engine {
// `elapsed` may start ahead of `from`, but `eventTime` does not, so events in that gap are still
// returned by the first Advance.
Playback::Playback(Obj<Clip> clip, const Node &top, int64_t from, bool loops)
	: number(++lastNumber), clip(clip), elapsed(from + Time::MicrosLate()), eventTime(from), startTime(from), loops(loops)
{
	for(const Curve &curve : clip->curves)
		movements.push_back({.curve = &curve, .node = top.Find(curve.path)});
}

void Playback::Pose()
{
	if(isAtRest)
		return;

	// After the clip's end its last pose is set once; then other code may move the nodes.
	isAtRest = IsOver();
	const int64_t length = Length();
	int64_t timeInClip = isAtRest ? length : elapsed;
	if(loops && length > 0)
		timeInClip = elapsed % length;
	const auto seconds = float(double(timeInClip) / Time::SECOND);
	const float blended = elapsed - startTime < blendMicros ? float(elapsed - startTime) / float(blendMicros) : 1;
	// A blend may outlast its clip: with a clip of 0.2 s and a blend of 0.3 s, the nodes are posed
	// until the blend is complete.
	isAtRest &= blended == 1;

	// Switched last, since the hooks may start another clip.
	vector<pair<Ref<Node>, bool>> switched;
	for(const Movement &movement : movements) {
		const Curve &curve = *movement.curve;
		Node *target = movement.node.Get();
		if(!target)
			continue;
		if(curve.property == Property::SPRITE)
			SetSprite(*target, curve.KeyAt(seconds).sprite);
		else if(curve.property == Property::ACTIVE)
			switched.emplace_back(target, curve.KeyAt(seconds).value.x != 0);
		else {
			const Vec3 value = curve.At(seconds, clip->isSmooth);
			SetProperty(*target, curve.property, blended < 1 ? movement.blendStart + (value - movement.blendStart) * blended : value);
		}
	}

	// The hooks of one node may destroy another, so each reference is tested just before its use.
	for(const auto &[target, on] : switched) {
		if(target)
			target->SetActive(on);
	}
}

void Playback::BlendIn(float seconds)
{
	blendMicros = Time::Micros(double(seconds));
	if(blendMicros <= 0)
		return;
	for(Movement &movement : movements) {
		if(movement.node)
			movement.blendStart = FindProperty(*movement.node, movement.curve->property).value_or(Vec3());
	}
}

vector<const ClipEvent *> Playback::Advance(int64_t micros)
{
	elapsed += micros;
	if(clip->events.empty())
		return {};

	vector<const ClipEvent *> dueEvents;
	const int64_t endTime = elapsed + Time::TOLERANCE;
	const int64_t length = loops ? Length() : 0;
	// Begins one round earlier, since an event may lie behind the clip's end.
	int64_t roundStart = length > 0 ? max<int64_t>(eventTime / length - 1, 0) * length : 0;

	// With a length of 1,000,000 and `eventTime` at 2,300,000, the rounds begin at 1,000,000; an
	// event at 1.5 s then falls at 2,500,000 and is found. Without a length the body runs once.
	for(; roundStart < endTime; roundStart += length) {
		for(const ClipEvent &event : clip->events) {
			if(int64_t at = roundStart + Time::Micros(double(event.time)); at >= eventTime && at < endTime)
				dueEvents.push_back(&event);
		}
		if(length <= 0)
			break;
	}

	// The next call begins where this one ended, tolerance included, so an event returned slightly
	// early does not come again.
	eventTime = endTime;
	return dueEvents;
}

int Playback::Rounds() const
{
	const int64_t length = max<int64_t>(Length(), 1);
	// The minus one makes this agree with IsOver: the end counts once `elapsed` plus the tolerance
	// exceeds the length.
	const int64_t rounds = (elapsed + Time::TOLERANCE - 1) / length;
	return int(loops ? rounds : min<int64_t>(rounds, 1));
}

void Playback::CallEventMethod(Node &node, const ClipEvent &event)
{
	for(Ref<Component> c : node.GetAll<Component>()) {
		if(const Method *m = Class::Of(*c).FindMethod(event.method)) {
			const UnaskedCall call;
			RunGuarded("clip event", [&] { m->call(*c, m->method, event.argument); });
			return;
		}
	}
	Log::Warning(node.name + " has no method " + event.method);
}
}
