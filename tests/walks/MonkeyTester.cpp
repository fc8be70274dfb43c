#include "MonkeyTester.h"

#include "LegibilityReport.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/play/TouchEngine.h"
#include "client/player/Me.h"
#include "client/slots/framework/SlotsModel.h"
#include "client/ui/Middle.h"
#include "client/ui/Popup.h"
#include "client/ui/UI.h"
#include "client/ui/WindowBase.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "engine/ui/InputField.h"
#include "sandbox/NetworkFaults.h"
#include "sandbox/shared/Cashier.h"
#include "sandbox/table/TableServer.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float PRESS_SECONDS = 0.05f;

	// Warnings of normal operation, and warnings that are normal over a bad connection.
	const regex USUAL_WARNINGS(
		"warning: ((turned: )?Orientation|Res |sync |no answer from |(start|begin) to sync|load manifest|manifest|SyncManifest|a "
		"picture without an address|Sync |invalid fish|the object was destroyed|.* has no parameter).*");
	const regex BAD_CONNECTION_WARNINGS(
		"warning: (connect|sdk login|get conn|socket|NetMonitor|The login has no end|no answer to|No answer yet).*");

	// The places where the player prefers to be: anywhere, at tables, at machines.
	const regex WHIMS[]{regex("$^"), regex("room|touch"), regex("slots$|SlotCell|Btn_spin|btnTap|btnTurn|btnCollect|pick")};

	bool MustNotCover(Ref<Node> above, const Node &button)
	{
		// Siblings of the button belong to it.
		Ref<Node> top = above;
		while(top && top != button.Parent())
			top = top->Parent();
		if(top || above->FindAbove<WindowBase>() || TouchEngine::IsOnPanel(above))
			return false;

		auto isWide = [](Ref<Node> node) { return node && node->Size().x > Screen::Units().x / 2; };
		if(isWide(above))
			return false;
		for(Ref<Node> part = above; part; part = part->Parent()) {
			if(isWide(part->Find("aside")))
				return false;
		}
		return true;
	}

	Text TopWindow() { return Popup::IsAnyOpen() ? Popup::GetViewName(Popup::GetListViewCount() - 1) : Text(); }
}

MonkeyTester::MonkeyTester(Walk &walk, unsigned seed, Preference preference, const Text &liked)
	: walk(walk), gainsReport(walk.gainsReport), seed(seed), rng(seed),
	  liked(preference == Preference::ANYTHING ? WHIMS[seed % size(WHIMS)] : regex(liked)), preference(preference),
	  isOnline(walk.gameServer.HasClients())
{}

Text MonkeyTester::Roam(float seconds, const function<bool()> &isOver)
{
	double secondsUntilHome = 200;
	walk.badConnection.NoteTap();
	UseConnection(walk.badConnection.GetKind());
	// Log lines and gains from before this run are not its doing.
	Log::TakeLines();
	gainsReport.TakeFaults();
	gainsReport.ForgiveUnread();

	const double startTime = Time::GameTime();
	lastTargetTime = machine.moveTime = lastHomeTime = startTime;
	while(!isStuck && Time::GameTime() - startTime < double(seconds) && !(isOver && isOver())) {
		Act();
		if(!HasPreference() && (Time::GameTime() - lastHomeTime > secondsUntilHome || (ActiveScene() == "slotsLogin" && !isOnline))) {
			GoHome();
			secondsUntilHome = double(100 + Roll(500));
		}
	}

	Text all;
	for(const auto &[cause, what] : reports)
		all += what;
	return all;
}

map<Text, int> MonkeyTester::PressesWithoutEffect() const
{
	map<Text, int> presses;
	for(const auto &[name, button] : buttons) {
		if(button.uselessPresses.value_or(0) > 0)
			presses[name] = *button.uselessPresses;
	}
	return presses;
}

vector<MonkeyTester::Target> MonkeyTester::Targets() const
{
	vector<Target> targets;
	for(const auto &[node, at] : walk.Buttons()) {
		if(preference != Preference::ONLY || regex_search(node->name, liked, regex_constants::match_continuous))
			targets.push_back({node, at, LegibilityReport::PathOf(*node)});
	}
	return targets;
}

// Each press makes a button less interesting, unless the player likes it.
const MonkeyTester::Target &MonkeyTester::Choose(const vector<Target> &targets)
{
	vector<double> weights;
	for(const Target &target : targets) {
		auto known = buttons.find(target.name);
		const double often = known == buttons.end() ? 0 : known->second.presses;
		const bool isLiked = regex_search(target.name.substr(target.name.rfind('/') + 1), liked, regex_constants::match_continuous);
		weights.push_back(isLiked ? double(targets.size()) / 3 : 1 / (1 + often));
	}
	return targets[discrete_distribution<size_t>(weights.begin(), weights.end())(rng)];
}

void MonkeyTester::Act()
{
	const double patienceSeconds = HasPreference() ? 120 : 60;
	vector<Target> targets = Targets();
	if(!targets.empty())
		lastTargetTime = Time::GameTime();
	else if(Time::GameTime() - lastTargetTime > patienceSeconds) {
		isStuck = true;
		return Report("nothing can be pressed any more");
	}

	// Sometimes the player only looks at the price, and cancels.
	walk.isPaying = Roll(3) > 0;
	const Vec2 anywhere{Screen::Pixels().x * float(Roll(100)) / 100, Screen::Pixels().y * float(Roll(100)) / 100};
	// Whoever has a preference takes no rare actions.
	const size_t action = Roll(HasPreference() ? FIRST_RARE_ACTION : ACTION_COUNT);
	if(preference != Preference::ONLY || (!targets.empty() && action > PRESS_ANYWHERE))
		DoAction(action, targets, anywhere);
	Rest(array{0.05f, 0.3f, 0.8f, 2.f}[Roll(4)]);
}

void MonkeyTester::DoAction(size_t action, const vector<Target> &targets, Vec2 anywhere)
{
	if(action == PRESS_BACK) {
		NoteAction("back");
		Input::PressBack();
	}
	else if(action == PRESS_ANYWHERE || targets.empty()) {
		NoteAction("somewhere");
		walk.finger.TapAt(anywhere);
	}
	else if(!TryRareAction(action, anywhere))
		PressSomeButton(targets, action == PRESS_TWO_BUTTONS);
}

bool MonkeyTester::TryRareAction(size_t action, Vec2 anywhere)
{
	if(action == DRAG_SOMEWHERE) {
		NoteAction("a drag");
		walk.finger.Drag(anywhere, {Screen::Pixels().x * float(Roll(100)) / 100, anywhere.y}, 0.3f);
	}
	else if(action == WAIT_LONG) {
		NoteAction("a wait");
		Rest(float(5 + Roll(20)));
	}
	else if(action == BREAK_CONNECTION && isOnline && !Roll(4)) {
		NoteAction("the connection breaks");
		walk.gameServer.CloseAll();
	}
	else if(action == LEAVE_GAME && !Roll(5)) {
		constexpr array AWAY_SECONDS{5., 90., 1200., 30000.};
		LeaveGame(AWAY_SECONDS[Roll(AWAY_SECONDS.size())]);
	}
	else
		return false;

	return true;
}

void MonkeyTester::PressSomeButton(const vector<Target> &targets, bool isTwo)
{
	const Target &chosen = Choose(targets);
	const Text before = walk.OnTheScreen();
	loggedLines = 0;
	Press(chosen);
	if(isTwo)
		Press(Choose(targets));
	Rest(0.3f);
	optional<int> &uselessPresses = buttons[chosen.name].uselessPresses;
	if(loggedLines || walk.OnTheScreen() != before)
		uselessPresses.reset();
	else if(uselessPresses)
		++*uselessPresses;
}

void MonkeyTester::Press(const Target &target)
{
	if(!target.node || !target.node->IsLive())
		return;

	++buttons[target.name].presses;
	Ref<LabelBase> words = target.node->FindFirst<LabelBase>();
	NoteAction(target.name + (words ? " \"" + words->text + "\"" : ""));

	const bool isWater = bool(target.node->Get<TouchEngine>());
	if(isWater)
		InspectCannon();
	const Vec2 at = isWater ? Vec2{Screen::Pixels().x * float(20 + Roll(60)) / 100, Screen::Pixels().y * float(30 + Roll(50)) / 100}
							: target.at;
	// Some buttons do something else when held.
	float heldSeconds = PRESS_SECONDS;
	if(isWater)
		heldSeconds = float(Roll(6));
	else if(!HasPreference() && !Roll(12))
		heldSeconds = 1.5f;
	walk.finger.Drag(at, at, heldSeconds);

	if(target.node && target.node->Get<InputField>()) {
		Input::Type(array<const char *, 6>{"Mia", "500", "0", "x", "<b>b", "0000000000000"}[Roll(6)]);
		walk.Frame();
	}
}

// Another app is in front, or the phone sleeps.
void MonkeyTester::LeaveGame(double seconds)
{
	NoteAction("away for " + to_string(int(seconds)) + " s");
	gainsReport.ForgiveUnread();
	App::Focus(false);
	App::Pause(true);
	Sandbox::SkipTime(seconds);
	walk.MatchClocks();
	App::Pause(false);
	App::Focus(true);
}

void MonkeyTester::Rest(float seconds)
{
	constexpr float LOOK_SECONDS = 0.25f;
	for(float left = seconds; left > 0; left -= LOOK_SECONDS) {
		walk.Advance(min(left, LOOK_SECONDS));
		Inspect();
	}
}

// Goes where the player can see the whole balance.
void MonkeyTester::GoHome()
{
	NoteAction("home");
	const BadConnection::Kind connectionBefore = walk.badConnection.GetKind();
	BadConnection::Damage damage = walk.badConnection.RepairAndCheck();
	// Some windows open only a second after the arrival.
	Rest(2);
	Inspect();

	// The player can log in only over a real connection.
	if(ActiveScene() == "slotsLogin" && !isOnline) {
		walk.Step("enter lobby");
		damage = {};
	}

	if(!damage.description.empty()) {
		Report(damage.description.substr(0, 40), damage.description);
		isStuck = damage.isStuck;
	}
	else if(walk.server->account.Has(Cashier::PAID_ORDERS))
		Report("what was paid for has not come", ToSaved(walk.server->account.Read(Cashier::PAID_ORDERS)).Dump());
	else if(ActiveScene() == "lobby" || ActiveScene() == "slotsHall")
		InspectBalance();

	UseConnection(connectionBefore == BadConnection::Kind::PATIENT ? BadConnection::Kind::NONE : connectionBefore);
	if(ActiveScene() == "lobby")
		CountComponents();
	if(!HasPreference())
		liked = WHIMS[Roll(size(WHIMS))];
	lastHomeTime = lastTargetTime = Time::GameTime();
}

// On a lossy connection the monkey loses messages from the beginning, and not from the first tap on, as walks do.
void MonkeyTester::UseConnection(BadConnection::Kind kind)
{
	walk.badConnection.Use(kind);
	walk.badConnection.BeginLosses();
}

void MonkeyTester::Inspect()
{
	const bool isConnectionGood = !walk.badConnection.HasPatience() && !isOnline;
	auto isUsual = [&](const Text &warning) {
		return regex_match(warning, USUAL_WARNINGS) || (!isConnectionGood && regex_match(warning, BAD_CONNECTION_WARNINGS));
	};

	for(const Text &line : Log::TakeLines()) {
		loggedLines += !line.starts_with("monkey ");
		// This window shows gains that no other window has explained to the wallet.
		if(isConnectionGood && line.starts_with("Rewards for string_untold"))
			Report(line);
		if(Log::IsError(line) || (Log::IsWarning(line) && !isUsual(line)))
			Report(line.substr(0, 300));
	}

	InspectGains();
	InspectWindows();
	InspectMachine();
	InspectButtons();
	if(Text unread = walk.legibility.TakeFaults(); !unread.empty())
		Report("unread " + unread.substr(0, unread.find(':')), unread);
}

void MonkeyTester::InspectGains()
{
	for(const Text &fault : gainsReport.TakeFaults())
		Report(fault.substr(0, fault.find(':')), fault);
}

void MonkeyTester::InspectWindows()
{
	++places[ActiveScene()];
	if(ActiveScene() != "game")
		cannon.silentTaps = 0;

	// After a lost answer a reward comes only when the game has asked for the balance.
	const double lostSeconds = NetworkFaults::LosesMessages() || isOnline ? 40 : 0;
	const double ownDoingSeconds = 8 + 2 * (NetworkFaults::DelaySeconds() + NetworkFaults::RepeatSeconds()) + lostSeconds;

	vector<Text> now;
	for(int i = 0; i < Popup::GetListViewCount(); ++i)
		now.push_back(Popup::GetViewName(i));
	if(now == openWindows)
		return;

	for(const Text &name : now) {
		if(!name.starts_with("message_") && ranges::count(now, name) > 1)
			Report("open twice: " + name);
		if(ranges::find(openWindows, name) == openWindows.end()) {
			++places[ActiveScene() + "/" + name];
			if(now.size() > 1 && now.front() != name && !openWindows.empty() && Time::GameTime() - lastActionTime > ownDoingSeconds)
				Report("opened by itself over " + openWindows.back() + ": " + name);
		}
	}
	openWindows = now;
}

// Every spin has to end.
void MonkeyTester::InspectMachine()
{
	constexpr double LONGEST_SPIN_SECONDS = 150;
	const optional<int> status = ActiveScene() == "slotsGame" ? optional(int(NS_SLOTS::SlotsModel::Inst().GetGameStatus())) : nullopt;
	const bool hasMoved = status != exchange(machine.status, status);
	if(hasMoved || !status || status == int(NS_SLOTS::READY) || HasPreference())
		machine.moveTime = Time::GameTime();
	// The machine waits while a window is open.
	else if(!openWindows.empty())
		machine.moveTime = Time::GameTime();
	else if(Time::GameTime() - machine.moveTime > LONGEST_SPIN_SECONDS)
		Report("the machine stands still in " + to_string(*status), walk.OnTheScreen());
}

// Without an open window nothing may cover a button, except nodes that take the whole screen, such as the one that closes a drawer, and
// what the player has opened.
void MonkeyTester::InspectButtons()
{
	constexpr int COVERED_LOOKS = 16;
	const map<Text, int> before = exchange(coveredLooks, {});
	if(!openWindows.empty() || !Middle::inst || Middle::GetChildrenCount())
		return;

	for(const Painter::TouchArea &area : walk.stage.painter.TouchAreas()) {
		auto *button = dynamic_cast<Button *>(area.owner.Get());
		if(!button || !button->interactable || !button->node->IsLive() || button->node->FindAbove<ScrollView>())
			continue;
		const Vec2 middle = Finger::MiddleOf(*button->node);
		Ref<Node> above = area.Holds(middle) ? Touch::NodeAt(middle) : nullptr;
		if(!above || !MustNotCover(above, *button->node))
			continue;

		const Text covered = LegibilityReport::PathOf(*button->node) + " lies below " + LegibilityReport::PathOf(*above);
		const auto known = before.find(covered);
		int &looks = coveredLooks[covered];
		looks = known == before.end() ? 1 : known->second + 1;
		if(looks == COVERED_LOOKS)
			Report(covered);
	}
}

// A tap on the water fires the cannon, unless something plays or the player has nothing left.
void MonkeyTester::InspectCannon()
{
	constexpr int SILENT_TAPS = 8;
	TableServer &table = walk.server->Feature<TableServer>();
	const int fired = table.seats.StatsOf(table.seats.OwnSeatId()).shots;
	const bool isSilent = fired == exchange(cannon.firedShots, fired) && Me::gold > 0;
	cannon.silentTaps = isSilent ? cannon.silentTaps + 1 : 0;
	if(cannon.silentTaps == SILENT_TAPS)
		Report("the cannon is silent", walk.OnTheScreen());
}

// The balance on the screen must be the wallet's sum.
void MonkeyTester::InspectBalance()
{
	// Small places shorten billions.
	auto isRight = [this] {
		return ranges::any_of(array{&Numbers::Format, &Numbers::FormatShort},
			[this](auto write) { return walk.Holds("text " + write(HandlerPlayerProperty::gold())); });
	};
	for(int i = 0; i < 40 && !isRight(); ++i)
		Rest(0.25f);
	if(!isRight())
		Report("the balance shows another sum", Numbers::Format(HandlerPlayerProperty::gold()) + " is right");
}

// The number of components must not grow, however often the player comes back.
void MonkeyTester::CountComponents()
{
	constexpr size_t SAMPLES = 3;
	Ref<Node> top = UI::canvas;
	while(top->Parent())
		top = top->Parent();
	componentCounts.push_back(top->FindAll<Component>(WITH_HIDDEN).Size());
	if(componentCounts.size() < 2 * SAMPLES)
		return;
	const int first = *min_element(componentCounts.begin(), componentCounts.begin() + SAMPLES);
	const int last = *min_element(componentCounts.end() - SAMPLES, componentCounts.end());
	if(last > first * 3 / 2 + 300)
		Report("the lobby grows", to_string(first) + " to " + to_string(last));
}

// Reports each cause once, whatever numbers it names.
void MonkeyTester::Report(const Text &fault, const Text &details)
{
	const Text cause = regex_replace(fault, regex("\\d[\\d.]*"), "N");
	if(reports.contains(cause))
		return;

	const Text picture = walk.pictures + "/monkey-" + to_string(seed) + "-" + to_string(reports.size() + 1) + ".png";
	if(walk.stage.window)
		walk.stage.Save(picture);

	Text &all = reports[cause] = "FOUND " + cause + "\n      " + fault + "\n";
	if(!details.empty())
		all += "      " + details + "\n";
	all += "      at " + Texts::Format("{0:F1}", Time::GameTime()) + " in " + ActiveScene() + ", picture " + picture + "\n";
	for(const Text &action : lastActions)
		all += "      " + action + "\n";
}

void MonkeyTester::NoteAction(const Text &action)
{
	constexpr size_t KEPT_ACTIONS = 15;
	lastActionTime = Time::GameTime();
	lastActions.push_back(Texts::Format("{0:F1}", Time::GameTime()) + " " + ActiveScene() + (TopWindow().empty() ? "" : " " + TopWindow()) +
		": " + action);
	Log::Info("monkey " + lastActions.back());
	if(lastActions.size() > KEPT_ACTIONS)
		lastActions.pop_front();
}
}
