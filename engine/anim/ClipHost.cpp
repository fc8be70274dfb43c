/*
 * Keeps one list of the hosts that advance and moves each on by the frame's step. Stopping only
 * clears an entry, and AdvanceAll drops cleared ones after its loop, so a host may start or stop
 * while the loop runs.
 */
#include "ClipHost.h"

#include "engine/core/RunGuarded.h"
#include "engine/scene/App.h"

using namespace std;

namespace Engine {
namespace {
	const App::PhaseHook clips(App::CLIPS, &ClipHost::AdvanceAll);

	struct Host {
		Ref<Component> component;
		ClipHost *host;
	};

	struct Hosts {
		vector<Host> all;
	};

	vector<Host> &hosts = Service<Hosts>().all;
}

void ClipHost::AdvanceAll()
{
	const int64_t micros = Time::Micros(double(Time::StepTime()));
	// The count is taken first, so a host that starts during the loop waits for the next frame.
	for(size_t i = 0, count = hosts.size(); i < count; ++i) {
		if(ClipHost *host = hosts[i].host; host && hosts[i].component)
			RunGuarded("clips", [&] { host->Advance(micros); });
	}
	erase_if(hosts, [](const Host &h) { return !h.host || !h.component; });
	// Removal shifts the entries, and StopAdvancing finds its own by this index.
	for(size_t i = 0; i < hosts.size(); ++i)
		hosts[i].host->hostIndex = i;
}

void ClipHost::StartAdvancing(Component &self)
{
	hostIndex = hosts.size();
	hosts.push_back({&self, this});
}

void ClipHost::StopAdvancing()
{
	if(hostIndex)
		hosts[*exchange(hostIndex, nullopt)].host = nullptr;
}
}
