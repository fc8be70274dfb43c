/*
 * Brings a fresh player to a named place by running a scripted walk, then offers single steps and
 * questions about the screen. The constructor sets the hour, freezes the clock and plays the
 * script; afterwards callers press buttons or open windows and let time pass through `PlayFor`, on
 * which the waiting methods are built. A caller waits with `AwaitButton` before `Press`, since
 * `Press` itself does not wait. The destructor leaves the stage and signals a change of player.
 */
#include "PlaceVisit.h"

#include "client/View.h"
#include "client/core/EventCenter.h"
#include "client/core/Global.h"
#include "client/downloads/SyncMore.h"
#include "client/player/Where.h"
#include "client/tables/Config.h"
#include "client/ui/requests/MessagePlaceholder.h"
#include "client/ui/requests/RequestRetry.h"
#include "client/ui/tips/MessageTip.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "engine/core/Clock.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float STEP_SECONDS = 0.25f;
	// Each frame waits for sockets, so a few long frames take the least time.
	constexpr float FRAME_SECONDS = 0.1f;

	// The steps of the walks that lead to the places.
	const map<Text, Text> STEPS_TO_PLACE{
		{"login", "start\nwait text Guest\nwait 1s"},
		{"lobby", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 3s"},
		{"slotsHall", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Slots\nwait scene slotsHall\nwait 4s"},
		{"slotsGame",
			"start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Slots\nwait scene slotsHall\nwait 3s\n"
			"tap Lion Gold\nwait scene slotsGame\nwait 3s"},
		{"game", "start\nwait text Guest\ntap Guest\nwait scene lobby\nwait 1s\ntap Quick Start\nwait event table_info\nwait 4s"},
	};

	Text WithoutNumbers(const Text &text)
	{
		Text rest;
		for(char c : text) {
			// The cast matters: `isdigit` is undefined for negative values, which bytes of Chinese
			// letters have where char is signed.
			if(!isdigit(uint8_t(c)) && c != ',' && c != ':')
				rest += c;
		}
		return rest;
	}
}

PlaceVisit::PlaceVisit(Stage &stage, const Text &pictures, const Text &place) : walk(stage, pictures)
{
	// Static, so the first visit's server time is kept for the whole run and each later visit is
	// moved to it. The clock is frozen in milliseconds, hence the factor 1000. All this comes
	// before the script, which already plays by that hour.
	static const double hour = walk.Server().Now();
	Sandbox::SkipTime(hour - walk.Server().Now());
	Clock::Freeze(int64_t(hour * 1000));
	walk.FixFrames(FRAME_SECONDS);
	istringstream steps(STEPS_TO_PLACE.at(place));
	// An unknown place throws in `at`, and a failed walk throws here. The destructor body does not
	// run then, so no change of player is signalled.
	if(Text trouble = walk.Run(steps, place); !trouble.empty())
		throw Error(trouble);
}

// The next visit is another player's. An open window tells its rewards when it goes, and tells them again until somebody reads them.
PlaceVisit::~PlaceVisit()
{
	walk.stage.Enter("");
	PlayFor(1);
	EventCenter::Trigger("evt_other_player");
}

vector<Text> PlaceVisit::ButtonNames() const
{
	vector<Text> names;
	for(const auto &[node, at] : walk.Buttons()) {
		// Several buttons can share a path. Each path is listed once, and `Press` takes the first
		// button that has it.
		if(Text name = node->Path(); !ranges::count(names, name))
			names.push_back(name);
	}
	return names;
}

void PlaceVisit::Press(const Text &step)
{
	if(step.starts_with(OPEN)) {
		// "open ui_shop/shop" has its slash at 12, so the bundle is the 12 - 5 = 7 letters
		// "ui_shop" and the window is "shop".
		const size_t slash = step.find('/');
		const Text bundle = step.substr(OPEN.size(), slash - OPEN.size());
		Popup::Show(bundle, step.substr(slash + 1));
		return;
	}
	for(const auto &[node, at] : walk.Buttons()) {
		if(node->Path() == step)
			return walk.finger.TapAt(at);
	}
	throw NoneError("no button " + step);
}

bool PlaceVisit::PressNamed(const char *name)
{
	for(const auto &[node, at] : walk.Buttons()) {
		if(node->name == name) {
			walk.finger.TapAt(at);
			return true;
		}
	}
	return false;
}

void PlaceVisit::AwaitButton(const Text &step)
{
	constexpr int TIMEOUT_SECONDS = 10;
	if(step.starts_with(OPEN))
		return;
	// Gives up silently after ten seconds; a button that is still missing makes `Press` throw.
	for(int waited = 0; waited < TIMEOUT_SECONDS && !ranges::count(ButtonNames(), step); ++waited)
		PlayFor(1);
}

void PlaceVisit::AwaitScene()
{
	constexpr int MAX_SECONDS = 60, CALM_SECONDS = 4;
	int calm = 0;
	for(int waited = 0; waited < MAX_SECONDS && calm < CALM_SECONDS; ++waited) {
		PlayFor(1);
		// The calm seconds must follow each other, since a change of scene sets them back to zero.
		// So this takes at least 4 seconds, and after 60 it returns even if the player has not
		// arrived.
		calm = Where::IsBetweenScenes() ? 0 : calm + 1;
	}
}

// Loading and downloads take real time.
void PlaceVisit::PlayFor(float seconds)
{
	// Time passes in whole steps: 0.3 seconds become two steps, 0.5 in all. While something loads,
	// one played second adds at least 4 * 20 = 80 ms of real time.
	for(float left = seconds; left > 0; left -= STEP_SECONDS) {
		walk.Advance(STEP_SECONDS);
		if(Where::IsBetweenScenes() || Global::PersistentNode()->Get<SyncMore>())
			this_thread::sleep_for(20ms);
	}
}

Text PlaceVisit::DescribeScreen()
{
	Text screen = ActiveScene();
	for(int i = 0; i < Popup::GetListViewCount(); ++i) {
		if(Text view = Popup::GetViewName(i); !view.starts_with("message_"))
			screen += "/" + view;
	}
	return screen;
}

set<Text> PlaceVisit::TextsOnScreen()
{
	set<Text> texts;
	if(Ref<Node> layer = Popup::IsAnyOpen() ? UI::popup() : UI::canvas()) {
		for(Ref<LabelBase> label : layer->FindAll<LabelBase>()) {
			if(label->node->IsLive() && label->node->name != "textTips")
				texts.insert(WithoutNumbers(label->text));
		}
	}
	// A label such as "1,250" has become empty without its digits and comma.
	texts.erase("");
	return texts;
}

bool PlaceVisit::IsWaiting()
{
	if(UI::canvas()) {
		for(Ref<MessagePlaceholder> part : UI::canvas()->FindAll<MessagePlaceholder>()) {
			if(part->node->Find("waiting"))
				return true;
		}
	}
	return false;
}

bool PlaceVisit::HasReply() const { return walk.Find("textTips") || IsWaiting() || HasWindow("message_") || HasWindow("reward_"); }

bool PlaceVisit::IsConnectionBlamed()
{
	bool isBlamed = false;
	// Looks once a second and goes on to the end even after a hit, so the time that passes does
	// not depend on the answer.
	for(float waited = 0; waited < RequestRetry::SLOW_SECONDS; waited += 1) {
		PlayFor(1);
		Ref<Node> tip = walk.Find("textTips");
		isBlamed |= tip && tip->Get<LabelBase>()->text == Config::Str(MessageTip::WEAK_NETWORK);
	}
	return isBlamed;
}

bool PlaceVisit::CanGoOn() { return !IsWaiting() && !walk.Buttons().empty() && walk.IsWalletSettled(); }

bool PlaceVisit::HasWindow(const Text &begin)
{
	for(int i = 0; i < Popup::GetListViewCount(); ++i) {
		if(Popup::GetViewName(i).starts_with(begin))
			return true;
	}
	return false;
}
}
