#include "VolumeSettings.h"

#include "Shared.h"

namespace Rivu {
const VolumeSettings VolumeSettings::music("music"), VolumeSettings::effects("effect");

// Sliders at or below this volume count as off.
static constexpr float SILENT_VOLUME = 0.1f;

void VolumeSettings::SetVolume(float to) const
{
	Settings::SetFloat(volume, to);
	Settings::SetInt(isOn, to > SILENT_VOLUME);
	Apply();
}

void VolumeSettings::SetOn(bool on) const
{
	Settings::SetInt(isOn, on);
	// The slider may still be at the bottom: after switching on, the player must hear something.
	if(on && Settings::GetFloat(volume, 1) <= SILENT_VOLUME)
		Settings::SetFloat(volume, 1);
	Apply();
}

namespace {
	std::vector<void (*)()> &Players() { return Service<std::vector<void (*)()>>(); }
}

bool VolumeSettings::OnChange(void (*apply)())
{
	Players().push_back(apply);
	return true;
}

void VolumeSettings::Apply()
{
	for(void (*apply)() : Players())
		apply();
}
}
