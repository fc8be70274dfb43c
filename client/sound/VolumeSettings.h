#pragma once

#include "engine/system/Settings.h"

namespace Rivu {
// The player's volume settings. Sliders choose a volume; a switch mutes it and restores it.
class VolumeSettings {
public:
	explicit VolumeSettings(const char *name) : volumeSetting(Text(name) + "_volume"), switchSetting(Text(name) + "_ison") {}
	static const VolumeSettings music, effects;

	float CurrentVolume() const { return IsOn() ? Settings::GetFloat(volumeSetting, 1) : 0; }
	bool IsOn() const { return Settings::GetInt(switchSetting, 1); }
	void SetVolume(float volume) const;
	void SetOn(bool on) const;

	// Registers a callback that applies new settings at once:
	//
	//     AT_START { VolumeSettings::OnChange([] { speaker.volume = VolumeSettings::music.CurrentVolume(); }); }
	static void OnChange(void (*apply)());
	static void Apply();

private:
	// Only the switch tells that the sound is off: the stored volume can always be heard.
	Text volumeSetting, switchSetting;
};
}
