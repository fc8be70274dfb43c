/*
 * Collects faults while a tester plays, and keeps one report for each cause. Inspect drains the
 * log and the reports on gains and legibility, and compares windows, machine and buttons with what
 * it remembers from earlier looks. The tester calls the checks of cannon, balance and components
 * at moments that suit them. All findings go through Report, which adds a picture and the last
 * actions, so NoteAction has to be told what the tester does.
 */
#include "FaultInspector.h"

#include "Walk.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/play/TouchEngine.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/windows/Middle.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "client/ui/windows/WindowBase.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/system/Screen.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/table/TableServer.h"

#include <regex>

using namespace std;

namespace Rivu {
namespace {
	// Warnings of normal operation, and warnings that are normal over a bad connection.
	const regex USUAL_WARNINGS(
		"warning: ((turned: )?Orientation|Res |sync |no answer from |(start|begin) to sync|load manifest|manifest|SyncManifest|a "
		"picture without an address|Sync |invalid fish|the object was destroyed|.* has no parameter).*");
	const regex BAD_CONNECTION_WARNINGS(
		"warning: (connect|sdk login|get conn|socket|NetMonitor|The login has no end|no answer to|No answer yet).*");

	bool MustNotCover(Ref<Node> above, const Node &button)
	{
		// Siblings of the button belong to it.
		Ref<Node> top = above;
		// If the climb meets the button's parent, the node is the button itself, a part of it or a
		// sibling. Otherwise it ends at null, and the node belongs to something else.
		while(top && top != button.Parent())
			top = top->Parent();
		if(top || above->FindAbove<WindowBase>() || TouchEngine::IsOnPanel(above))
			return false;

		auto isWide = [](Ref<Node> node) { return node && node->WholeSize().x > Screen::Units().x / 2; };
		if(isWide(above))
			return false;
		// A small node is also let through when it, or a node above it, has a wide "aside".
		for(Ref<Node> part = above; part; part = part->Parent()) {
			if(isWide(part->Find("aside")))
				return false;
		}
		return true;
	}

	// The last window in the list is taken as the top one.
	Text TopWindow() { return Popup::IsAnyOpen() ? Popup::GetViewName(Popup::GetListViewCount() - 1) : Text(); }
}

FaultInspector::FaultInspector(Walk &walk, Text pictureName, bool mustSpinsEnd)
	: walk(walk), pictureName(std::move(pictureName)), mustSpinsEnd(mustSpinsEnd), isOnline(walk.gameServer.HasClients())
{
	Log::TakeLines();
	walk.gainsReport.TakeFaults();
	walk.gainsReport.ForgiveUnread();
}

void FaultInspector::Inspect()
{
	++places[ActiveScene()];
	// Silent taps from two visits to a table must not add up.
	if(ActiveScene() != "game")
		silentTaps = 0;

	InspectLog();
	// The text before the colon is the cause; without a colon it is the whole fault.
	for(const Text &fault : walk.gainsReport.TakeFaults())
		Report(fault.substr(0, fault.find(':')), fault);
	// This comes before the machine and the buttons, which both rely on openWindows being up to
	// date.
	InspectWindows();
	InspectMachine();
	InspectButtons();
	if(Text unread = walk.legibility.TakeFaults(); !unread.empty())
		Report("unread " + unread.substr(0, unread.find(": ")), unread);
}

void FaultInspector::InspectLog()
{
	// A game over a real connection is judged as leniently as one over a bad connection.
	const bool isConnectionGood = !walk.badConnection.HasPatience() && !isOnline;
	auto isUsual = [&](const Text &warning) {
		return regex_match(warning, USUAL_WARNINGS) || (!isConnectionGood && regex_match(warning, BAD_CONNECTION_WARNINGS));
	};

	for(const Text &line : Log::TakeLines()) {
		// NoteAction writes the tester's own lines with this prefix, and they do not count as
		// lines of the game.
		loggedLines += !line.starts_with("monkey ");
		// The window of string_untold shows gains that no other window has explained to the wallet.
		if(isConnectionGood && line.starts_with("Rewards for string_untold"))
			Report(line);
		if(Log::IsError(line) || (Log::IsWarning(line) && !isUsual(line)))
			Report(line.substr(0, 300));
	}
}

void FaultInspector::InspectWindows()
{
	// After a lost answer a reward comes only when the game has asked for the balance.
	const double lostSeconds = NetworkFaults::LosesMessages() || isOnline ? 40 : 0;
	// For this long after an action, a new window may still be its result: with a delay of 3
	// seconds and no repeats that is 14 seconds, and 54 when messages can be lost.
	const double ownDoingSeconds = 8 + 2 * (NetworkFaults::DelaySeconds() + NetworkFaults::RepeatSeconds()) + lostSeconds;

	vector<Text> now;
	for(int i = 0; i < Popup::GetListViewCount(); ++i)
		now.push_back(Popup::GetViewName(i));
	// An unchanged list ends the look here, so a window is judged once, when it appears.
	if(now == openWindows)
		return;

	for(const Text &name : now) {
		if(!name.starts_with("message_") && ranges::count(now, name) > 1)
			Report("open twice: " + name);
		if(ranges::find(openWindows, name) == openWindows.end()) {
			++places[ActiveScene() + "/" + name];
			// A window that opens over nothing is no fault, nor is one at the bottom of the list.
			// Until the end of this method openWindows holds the earlier list, so its last name is
			// the window that was on top before.
			if(now.size() > 1 && now.front() != name && !openWindows.empty() && Time::GameTime() - lastActionTime > ownDoingSeconds)
				Report("opened by itself over " + openWindows.back() + ": " + name);
		}
	}
	openWindows = now;
}

// Every spin has to end.
void FaultInspector::InspectMachine()
{
	constexpr double LONGEST_SPIN_SECONDS = 150;
	// The machine waits while a window is open.
	if(!mustSpinsEnd || ActiveScene() != "slotsGame" || !openWindows.empty())
		return spin.reset();

	// The time runs for one status and starts anew with each change, so a long spin that keeps
	// moving on is not reported.
	const int status = int(NS_SLOTS::SlotsModel::Inst().GetGameStatus());
	if(status == int(NS_SLOTS::READY))
		spin.reset();
	else if(!spin || spin->status != status)
		spin = {status, Time::GameTime()};
	else if(Time::GameTime() - spin->startTime > LONGEST_SPIN_SECONDS)
		Report("the machine stands still in " + to_string(status), walk.OnTheScreen());
}

// Without an open window nothing may cover a button, except nodes that take the whole screen, such as the one that closes a drawer, and
// what the player has opened.
void FaultInspector::InspectButtons()
{
	constexpr int COVERED_LOOKS = 16;
	// Only pairs seen in this look are carried on, so a button that is free once starts again at
	// 1. An open window also ends all counts, as this stands before the return.
	const map<Text, int> before = exchange(coveredLooks, {});
	if(!openWindows.empty() || !Middle::Root() || Middle::GetChildrenCount())
		return;

	for(const TouchArea &area : walk.stage.painter.TouchAreas()) {
		auto *button = dynamic_cast<Button *>(area.owner.Get());
		if(!button || !button->interactable || !button->node->IsLive() || button->node->FindAbove<ScrollView>())
			continue;
		// The middle stands for the whole button: what covers only an edge is not noticed. The
		// node found there may be the button or its own label, which MustNotCover lets through.
		const Vec2 middle = Finger::MiddleOf(*button->node);
		Ref<Node> above = area.Holds(middle) ? Touch::NodeAt(middle) : nullptr;
		if(!above || !MustNotCover(above, *button->node))
			continue;

		const Text covered = button->node->Path() + " lies below " + above->Path();
		const auto known = before.find(covered);
		int &looks = coveredLooks[covered];
		// The count builds on the look before, not on coveredLooks, so two buttons with the same
		// paths raise it only once in a look.
		looks = known == before.end() ? 1 : known->second + 1;
		if(looks == COVERED_LOOKS)
			Report(covered);
	}
}

// A tap on the water fires the cannon, unless something plays or the player has nothing left.
void FaultInspector::InspectCannon()
{
	constexpr int SILENT_TAPS = 8;
	TableServer &table = walk.server->Feature<TableServer>();
	// As this runs before a tap, the comparison tells whether the previous tap fired: 5 shots at
	// two calls in a row make a silent tap, while 6 at the second call sets the count back to 0.
	// Without gold the count goes back as well.
	const int fired = table.seats.StatsOf(table.seats.OwnSeatId()).shots;
	const bool isSilent = fired == exchange(firedShots, fired) && Me::gold() > 0;
	silentTaps = isSilent ? silentTaps + 1 : 0;
	if(silentTaps == SILENT_TAPS)
		Report("the cannon is silent", walk.OnTheScreen());
}

// The balance on the screen must be the wallet's sum.
void FaultInspector::InspectBalance()
{
	// Small places shorten billions.
	auto isRight = [this] {
		return ranges::any_of(array{&Numbers::Format, &Numbers::FormatShort},
			[this](auto write) { return walk.Holds("text " + write(HandlerPlayerProperty::gold())); });
	};
	// Waits up to 40 times 0.25 seconds and goes on looking for other faults meanwhile. The wallet
	// is read anew each time, so the sum may change during the wait.
	for(int i = 0; i < 40 && !isRight(); ++i) {
		walk.Advance(0.25f);
		Inspect();
	}
	// Asks once more, because the loop does not check after its last step.
	if(!isRight())
		Report("the balance shows another sum", Numbers::Format(HandlerPlayerProperty::gold()) + " is right");
}

// The number of components must not grow, however often the player comes back.
void FaultInspector::InspectComponentCount()
{
	constexpr size_t SAMPLES = 3;
	Ref<Node> top = UI::canvas();
	while(top->Parent())
		top = top->Parent();
	componentCounts.push_back(top->FindAll<Component>(WITH_HIDDEN).Size());
	// Six visits are needed, so that the first three and the last three do not overlap.
	if(componentCounts.size() < 2 * SAMPLES)
		return;
	// The least of three visits is taken, so that components which are there only for a while do
	// not look like growth.
	const int first = *min_element(componentCounts.begin(), componentCounts.begin() + SAMPLES);
	const int last = *min_element(componentCounts.end() - SAMPLES, componentCounts.end());
	// From 1000 components the limit is 1800. The fixed 300 gives room when the first count is
	// small.
	if(last > first * 3 / 2 + 300)
		Report("the lobby grows", to_string(first) + " to " + to_string(last));
}

void FaultInspector::Report(const Text &fault, const Text &details)
{
	// Numbers become N, so a machine that stands still in 3 and one in 5 have the same cause. Only
	// the first is kept, with its picture and actions.
	const Text cause = regex_replace(fault, regex("\\d[\\d.]*"), "N");
	if(reports.contains(cause))
		return;

	// Reports are never removed, so each number is used once, starting from 1.
	const Text picture = walk.pictures + "/" + pictureName + "-" + to_string(reports.size() + 1) + ".png";
	if(walk.stage.window)
		walk.stage.Save(picture);

	Text &all = reports[cause] = "FOUND " + cause + "\n      " + fault + "\n";
	if(!details.empty())
		all += "      " + details + "\n";
	all += "      at " + Texts::Format("{0:F1}", Time::GameTime()) + " in " + ActiveScene() + ", picture " + picture + "\n";
	for(const Text &action : lastActions)
		all += "      " + action + "\n";
}

Text FaultInspector::AllReports() const
{
	Text all;
	// The reports come in the alphabetical order of their causes; the time stands in each of them.
	for(const auto &[cause, report] : reports)
		all += report;
	return all;
}

void FaultInspector::NoteAction(const Text &action)
{
	constexpr size_t KEPT_ACTIONS = 15;
	// InspectWindows measures from this time. An action that is not noted can make the window it
	// opens look as if it had opened by itself.
	lastActionTime = Time::GameTime();
	lastActions.push_back(Texts::Format("{0:F1}", Time::GameTime()) + " " + ActiveScene() + (TopWindow().empty() ? "" : " " + TopWindow()) +
		": " + action);
	Log::Info("monkey " + lastActions.back());
	if(lastActions.size() > KEPT_ACTIONS)
		lastActions.pop_front();
}
}
