#include "VolumeSettings.h"

#include "engine/core/Shared.h"

using namespace std;

namespace Rivu {
const VolumeSettings VolumeSettings::music("music"), VolumeSettings::effects("effect");

namespace {
	// Sliders at or below this volume count as off.
	constexpr float SILENT_VOLUME = 0.1f;

	struct VolumeListeners {
		vector<void (*)()> all;
	};

	vector<void (*)()> &Listeners() { return Service<VolumeListeners>().all; }
}

void VolumeSettings::SetVolume(float volume) const
{
	Settings::SetFloat(volumeSetting, volume);
	Settings::SetInt(switchSetting, volume > SILENT_VOLUME);
	Apply();
}

void VolumeSettings::SetOn(bool on) const
{
	Settings::SetInt(switchSetting, on);
	// The slider may still be at the bottom: after switching on, the player must hear something.
	if(on && Settings::GetFloat(volumeSetting, 1) <= SILENT_VOLUME)
		Settings::SetFloat(volumeSetting, 1);
	Apply();
}

void VolumeSettings::OnChange(void (*apply)()) { Listeners().push_back(apply); }

void VolumeSettings::Apply()
{
	for(void (*apply)() : Listeners())
		apply();
}
}
