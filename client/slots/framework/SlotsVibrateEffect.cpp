/*
 * Runs a series of vibrations on timers: Vibrate sets the count, and each VibrateOnce takes one
 * off and schedules the next while some are left. The setting is checked only when a series is
 * requested.
 */
#include "SlotsVibrateEffect.h"

#include "engine/system/Device.h"
#include "engine/system/Settings.h"

namespace NS_SLOTS {
namespace {
	constexpr const char *VIBRATION_SETTING = "VibrateOnOrOff";
}

// With nothing stored the default of 1 counts, so vibration is on.
bool SlotsVibrateEffect::IsOn() { return Settings::GetInt(VIBRATION_SETTING, 1) == 1; }
void SlotsVibrateEffect::SetOn(bool on) { Settings::SetInt(VIBRATION_SETTING, on); }

void SlotsVibrateEffect::Vibrate(int count, float delay)
{
	if(!IsOn())
		return;
	// Replaces what is left of an earlier series instead of adding to it.
	vibrationsLeft = count;
	CallOnceIn(&SlotsVibrateEffect::VibrateOnce, delay);
}

void SlotsVibrateEffect::VibrateOnce()
{
	constexpr float VIBRATION_PAUSE_SECONDS = 0.5f;
	Device::Vibrate();
	if(--vibrationsLeft > 0)
		CallIn(&SlotsVibrateEffect::VibrateOnce, VIBRATION_PAUSE_SECONDS);
}

REFLECT(SlotsVibrateEffect, Component) {}
}
