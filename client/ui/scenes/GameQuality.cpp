/*
 * Applies the frame rate of a quality level, and lowers the level by one step when the game runs
 * slowly. The next arrival in the lobby then queues a question that leads to the settings.
 */
#include "GameQuality.h"

#include "FPS.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/questions/MessageBox.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Settings.h"

namespace Rivu {
void GameQuality::UseFrameRate(Level level)
{
	// Indexed by Level, so the order must match that enum.
	constexpr int FRAMES_PER_SECOND[] = {30, 40, 60};
	App::targetFrameRate = FRAMES_PER_SECOND[level];
}

void GameQuality::CheckFPS()
{
	constexpr float SMOOTH_FPS = 25;
	const int level = int(Settings::GetInt(QUALITY_SETTING, MEDIUM));
	// The average of half a minute ignores a short stutter, and counts as full before the first
	// measurement.
	if(FPS::fps2() >= SMOOTH_FPS || level <= LOW)
		return;
	const int lowerLevel = level - 1;
	Settings::SetInt(QUALITY_SETTING, lowerLevel);
	EventCenter::Trigger("set_graphic_quality", {lowerLevel});
	isQualityLowered = true;
}

// The message waits for the lobby, so that it does not interrupt a game.
LISTEN("evt_lobby_arrival")
{
	if(GameQuality::TakeQualityLowered()) {
		PopUpQueue::Add(PopUpQueue::HINT, [] {
			MessageBox::Ask(Config::Str("string_zidongjiangdiyouxihuazhi"), "string_setting_title",
				[] { Popup::Show("ui_common", "setting"); });
		});
	}
}

REFLECT(GameQuality, Component) {}
}
