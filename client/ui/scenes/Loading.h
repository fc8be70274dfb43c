#pragma once

#include "client/downloads/DownloadBackoff.h"
#include "engine/scene/Component.h"

namespace Rivu {
// The loading screen: progress of a download, and hints to read meanwhile.
class Loading : public Component {
public:
	// Whether a loading screen covers the scene.
	static bool IsShown() { return current && current->node->IsLive(); }
	void LoadBg(const Text &currentScene, const Text &nextScene);
	// Whether the next scene can't start without the groups. The users of all others retry later.
	enum Need { NEEDED, DISPENSABLE };
	// Downloads these groups, with retries, then calls `onSync`.
	void Sync(const Callback<void()> &onSync, const std::vector<Text> &groupNames, Need need = NEEDED);
	void Show(float fraction);
	void FinishLoading();

	void OnStart() override;

	// The background on the way to the lobby, from the slots hall or the login.
	Ref<Node> bg1;
	// The background on all other ways.
	Ref<Node> bg2;
	// Two bars that show the same progress.
	Ref<Slider> slider1, slider2;
	Ref<Label> tips1, tips2, detail, percent;
	// The glow at the end of each bar.
	Ref<Node> particle, particle2;

private:
	void ChangeTips();
	void ResyncGroups();
	void OnProgress(float fraction);
	void OnStep();
	void Continue();
	void OnFinish(bool success);

	struct Download {
		std::vector<Text> _groupNames;
		Need need = NEEDED;
		// Called once, when these groups are there or can wait.
		Callback<void()> _OnSync;
		int64_t totalMegabytes = 0;
		// The fraction downloaded.
		float progress = 0;
		// Seconds since the last progress.
		float idleSeconds = 0;
		DownloadBackoff backoff = {};
	};

	// The last hint shown by any loading screen.
	static inline Text tips;
	static inline Ref<Loading> current;
	Download download;
};
}
