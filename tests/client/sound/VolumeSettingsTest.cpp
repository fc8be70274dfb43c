/*
 * Checks how the switch and the volume of one sound setting act on each other, and removes the two
 * stored values again at the end.
 */
#include "client/sound/VolumeSettings.h"

#include "engine/system/Settings.h"
#include "tests/stage/StageFixture.h"

using namespace std;
using namespace Rivu;

using VolumeSettingsTest = StageFixture;

TEST_F(VolumeSettingsTest, ASwitchKeepsTheVolumeThatASliderHasChosen)
{
	VolumeSettings::effects.SetVolume(0.7f);
	VolumeSettings::effects.SetOn(false);
	EXPECT_EQ(VolumeSettings::effects.CurrentVolume(), 0);
	VolumeSettings::effects.SetOn(true);
	EXPECT_EQ(VolumeSettings::effects.CurrentVolume(), 0.7f);

	// A volume of zero counts as off. Switching on then gives 1, neither the silent 0 nor the
	// earlier 0.7.
	VolumeSettings::effects.SetVolume(0);
	EXPECT_FALSE(VolumeSettings::effects.IsOn());
	VolumeSettings::effects.SetOn(true);
	EXPECT_EQ(VolumeSettings::effects.CurrentVolume(), 1);
	for(const char *name : {"effect_volume", "effect_ison"})
		Settings::Remove(name);
	VolumeSettings::Apply();
}
