#include "VolumeSettings.h"

#include "Shared.h"

namespace Rivu {
const VolumeSettings VolumeSettings::music("music"), VolumeSettings::effects("effect");

// What is as low as this cannot be heard.
static constexpr float SILENT = 0.1f;

void VolumeSettings::Choose(float to) const
{
	Settings::SetFloat(volume, to);
	Settings::SetInt(isOn, to > SILENT);
	Apply();
}

void VolumeSettings::Switch(bool on) const
{
	Settings::SetInt(isOn, on);
	// Who has pulled a slider down wants to hear something now.
	if(on && Settings::GetFloat(volume, 1) <= SILENT)
		Settings::SetFloat(volume, 1);
	Apply();
}

namespace { std::vector<void (*)()> &Players() { return Service<std::vector<void (*)()>>(); } }

bool VolumeSettings::Follow(void (*apply)())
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
