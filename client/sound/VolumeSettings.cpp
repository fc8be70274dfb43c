/*
 * Keeps a volume and an on/off switch as two separate settings and runs the registered callbacks
 * after a change. SetVolume ends in SetOn, so moving a slider notifies them once, after both
 * settings are written.
 */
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
	const bool isAudible = volume > SILENT_VOLUME;
	// A volume of 0.1 or less drops the stored one, so switching on later gives the default of 1.
	if(isAudible)
		Settings::SetFloat(volumeSetting, volume);
	else
		Settings::Remove(volumeSetting);
	SetOn(isAudible);
}

void VolumeSettings::SetOn(bool on) const
{
	Settings::SetInt(switchSetting, on);
	Apply();
}

void VolumeSettings::OnChange(void (*apply)()) { Listeners().push_back(apply); }

void VolumeSettings::Apply()
{
	for(void (*apply)() : Listeners())
		apply();
}
}
