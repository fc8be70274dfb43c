#include "Playback.h"

#include "App.h"

using namespace std;

namespace Engine {
namespace {
	const App::PhaseHook clips(App::CLIPS, &ClipHost::AdvanceAll);

	struct Host {
		Ref<Component> component;
		ClipHost *host;
	};
	vector<Host> &hosts = Service<vector<Host>>();
}

Playback::Playback(Obj<Clip> c, const Node &top, int64_t from, bool loops)
	: clip(std::move(c)), time(from + Time::Late()), heard(from), start(from), loops(loops)
{
	for(const Curve &curve : clip->curves)
		targets.push_back(top.Find(curve.path));
}

void Playback::BlendIn(float seconds)
{
	blend = Time::Micros(double(seconds));
	for(size_t i = 0; blend > 0 && i < targets.size(); ++i) {
		Vec3 now;
		if(Node *target = targets[i].Get())
			RunGuarded("clip", [&] { now = Get(*target, clip->curves[i].property); });
		before.push_back(now);
	}
}

// After the clip's end its last pose is set once; then other code may move the nodes.
void Playback::Pose()
{
	if(rests)
		return;
	rests = IsOver();
	int64_t length = Length(), at = loops && length > 0 ? time % length : rests ? length : time;
	float t = float(double(at) / Time::SECOND), part = time - start < blend ? float(time - start) / float(blend) : 1;
	rests &= part == 1;
	// Switched last, since the hooks may start another clip.
	vector<pair<Ref<Node>, bool>> switched;
	for(size_t i = 0; i < targets.size(); ++i) {
		Node *target = targets[i].Get();
		const Curve &curve = clip->curves[i];
		if(!target)
			continue;
		if(curve.property == Property::SPRITE)
			SetSprite(*target, curve.KeyBefore(t).sprite);
		else if(curve.property == Property::ACTIVE)
			switched.emplace_back(target, curve.KeyBefore(t).value.x != 0);
		else {
			Vec3 value = curve.At(t, clip->isSmooth);
			Write(*target, curve.property, part < 1 ? before[i] + (value - before[i]) * part : value);
		}
	}
	for(const auto &[target, on] : switched)
		if(target)
			target->SetActive(on);
}

vector<const ClipEvent *> Playback::Advance(int64_t micros)
{
	vector<const ClipEvent *> due;
	time += micros;
	if(!clip->events.empty()) {
		int64_t until = time + Time::TOLERANCE, length = loops ? Length() : 0;
		for(int64_t round = length > 0 ? max<int64_t>(heard / length - 1, 0) * length : 0; round < until; round += length) {
			for(const ClipEvent &event : clip->events)
				if(int64_t at = round + Time::Micros(double(event.time)); at >= heard && at < until)
					due.push_back(&event);
			if(length <= 0)
				break;
		}
		heard = until;
	}
	return due;
}

int Playback::Rounds() const
{
	int64_t length = max<int64_t>(Length(), 1), rounds = (time + Time::TOLERANCE - 1) / length;
	return int(loops ? rounds : min<int64_t>(rounds, 1));
}

void Playback::CallEventMethod(Node &node, const ClipEvent &event)
{
	for(Ref<Component> c : node.GetAll<Component>())
		if(const Method *m = Class::Of(*c).FindMethod(event.method)) {
			RunGuarded("clip event", [&] { m->call(*c, m->method, event.argument); });
			return;
		}
	Log::Warning(node.name + " has no method " + event.method);
}

void ClipHost::StartAdvancing(Component &self)
{
	place = hosts.size();
	hosts.push_back({&self, this});
}

void ClipHost::StopAdvancing() { hosts[place].host = nullptr; }

void ClipHost::AdvanceAll()
{
	int64_t micros = Time::Micros(double(Time::FrameTime()));
	for(size_t i = 0, count = hosts.size(); i < count; ++i)
		if(ClipHost *host = hosts[i].host; host && hosts[i].component)
			RunGuarded("clips", [&] { host->Advance(micros); });
	erase_if(hosts, [](const Host &h) { return !h.host || !h.component; });
	for(size_t i = 0; i < hosts.size(); ++i)
		hosts[i].host->place = i;
}
}
