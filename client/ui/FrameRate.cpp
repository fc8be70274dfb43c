/*
 * Measures the frame rate over two sliding windows and lowers the graphics quality when the longer
 * average is poor. OnDraw feeds both windows, CheckFPS reads the long average, and
 * isQualityLowered carries the news to the lobby listener, which queues a message.
 */
#include "FrameRate.h"

#include "MessageBox.h"
#include "PopUpQueue.h"
#include "Popup.h"
#include "client/View.h"
#include "client/core/Listen.h"
#include "engine/system/Settings.h"

using namespace std;

namespace Rivu {
// Drops at most one old frame for each new one.
void FPS::Window::Add(float frameSeconds)
{
	if(sum >= seconds && !frames.empty()) {
		sum -= frames.front();
		frames.pop_front();
	}
	frames.push_back(frameSeconds);
	sum += frameSeconds;
}

void FPS::OnDraw(Painter &)
{
	if(isIdle) {
		// Starting again from empty windows keeps the frames from before the idle time out of the
		// next average.
		lastSecond = {SHORT_WINDOW_SECONDS};
		lastHalfMinute = {LONG_WINDOW_SECONDS};
		fps1 = fps2 = FULL_RATE;
		return;
	}

	lastSecond.Add(Time::WholeFrameTime());
	lastHalfMinute.Add(Time::WholeFrameTime());
	if(lastSecond.sum <= 0)
		return;
	// 60 frames that took 1.2 seconds together give 50.
	fps1 = float(lastSecond.frames.size()) / lastSecond.sum;
	fps2 = float(lastHalfMinute.frames.size()) / lastHalfMinute.sum;
}

void GameQuality::UseFrameRate(Level level)
{
	constexpr int FRAMES_PER_SECOND[] = {30, 40, 60};
	App::targetFrameRate = FRAMES_PER_SECOND[level];
}

void GameQuality::CheckFPS()
{
	constexpr float SMOOTH_FPS = 25;
	int32_t level = int32_t(Settings::GetInt(QUALITY_SETTING, MEDIUM));
	// At LOW there is nothing left to lower. HIGH goes to MEDIUM first, one step a check.
	if(FPS::fps2 >= SMOOTH_FPS || level <= LOW)
		return;
	Settings::SetInt(QUALITY_SETTING, --level);
	EventCenter::Trigger("set_graphic_quality", {level});
	isQualityLowered = true;
}

// The message waits for the lobby, so that it does not interrupt a game.
LISTEN("evt_lobby_arrival", Args)
{
	// Taking the flag clears it, so the message is not queued again on the next arrival.
	if(GameQuality::TakeQualityLowered()) {
		PopUpQueue::Add(PopUpQueue::HINT, [] {
			MessageBox::Ask(Config::Str("string_zidongjiangdiyouxihuazhi"), "string_setting_title",
				[] { Popup::Show("ui_common", "setting"); });
		});
	}
}

REFLECT(FPS, Component) {}
REFLECT(GameQuality, Component) {}
}
