// What the player sees while content is fetched: the progress, and something to know meanwhile.
#pragma once

#include "Component.h"
#include "DownloadBackoff.h"

namespace Rivu {
class Loading : public Component {
public:
	void LoadBg(const Text &currentScene, const Text &nextScene);
	// Brings these groups up to date and then goes on with the action, however often it takes. Tells how many bytes come.
	int64_t Sync(const Callback<void()> &onSync, const std::vector<Text> &groupNames);
	void Show(float fraction);
	void FinishLoading();

	void OnStart() override;
	void OnDestroy() override { destroyed = true; }

	// Nobody waits for films and sounds: these come when they come.
	static constexpr float STEP = 0.5f, TIMEOUT = 10;
	// Whether nothing can go on without these groups. Others time out; who needs them later retries.
	bool isNeeded = true;

	Ref<Node> bg1, bg2;
	Ref<Slider> slider1, slider2;
	Ref<Label> tips1, tips2, detail, percent;
	Ref<Node> particle, particle2;
	// What any of them has told last.
	static inline Text tips;

private:
	void ChangeTips();
	void ResyncGroups();
	void OnProgress(float fraction);
	void OnStep();
	void GoOn();
	void OnFinish(bool success);

	bool destroyed = false;
	std::vector<Text> _groupNames;
	Callback<void()> _OnSync;
	int64_t totalSize = 0;
	// How much has come, and for how long nothing more.
	float come = 0, silence = 0;
	DownloadBackoff backoff;
};
}
