/*
 * Plays the game at random from a seeded generator and lets an inspector look for faults while
 * time passes. `Roam` repeats `Act`, which lists the buttons in reach, rolls an action, carries it
 * out and rests; the rest advances the walk in slices and inspects after each. What presses did is
 * remembered by button path and lowers the weight of worn buttons in later choices. A player
 * without a preference also goes home at times, where the connection is repaired, purchases and
 * balance are checked, and a new whim is drawn.
 */
#include "MonkeyTester.h"

#include "client/View.h"
#include "client/fish/play/TouchEngine.h"
#include "engine/scene/App.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "engine/ui/InputField.h"
#include "sandbox/shared/Cashier.h"

using namespace std;

namespace Rivu {
namespace {
	// The first whim cannot match a name that has letters, so with it no button is liked and the
	// weights depend on earlier presses alone.
	constexpr float PRESS_SECONDS = 0.05f;

	// The places where the player prefers to be: anywhere, at tables, at machines.
	const regex WHIMS[]{regex("$^"), regex("room|touch"), regex("slots$|SlotCell|Btn_spin|btnTap|btnTurn|btnCollect|pick")};
}

MonkeyTester::MonkeyTester(Walk &walk, unsigned seed, Preference preference, const Text &liked)
	: walk(walk), rng(seed), liked(preference == Preference::ANYTHING ? WHIMS[seed % size(WHIMS)] : regex(liked)), preference(preference),
	  inspector(walk, "monkey-" + to_string(seed), preference == Preference::ANYTHING)
{}

// Ends when the time is up, `isOver` says so, or the player is stuck. `isStuck` stays set, so a
// further call would take no action and only return the reports.
Text MonkeyTester::Roam(float seconds, const function<bool()> &isOver)
{
	walk.badConnection.NoteTap();
	UseConnection(walk.badConnection.GetKind());

	const double startTime = Time::GameTime();
	double homeTime = startTime + 200;
	while(!isStuck && Time::GameTime() - startTime < double(seconds) && !(isOver && isOver())) {
		Act();
		// The first way home comes after 200 seconds of game time, later ones 100 to 599 seconds
		// after the last. Standing offline at the login screen leads home at once, since `GoHome`
		// can log in again.
		if(!HasPreference() && (Time::GameTime() > homeTime || (ActiveScene() == "slotsLogin" && !inspector.IsOnline()))) {
			GoHome();
			homeTime = Time::GameTime() + double(100 + Roll(500));
		}
	}

	return inspector.AllReports();
}

map<Text, int> MonkeyTester::PressesWithoutEffect() const
{
	map<Text, int> presses;
	for(const auto &[name, button] : buttons) {
		// A count of zero means that the button is known but no press was judged useless; an empty
		// one means that a press once had an effect. Both are left out.
		if(button.uselessPresses.value_or(0) > 0)
			presses[name] = *button.uselessPresses;
	}
	return presses;
}

vector<MonkeyTester::Target> MonkeyTester::Targets() const
{
	vector<Target> targets;
	for(const auto &[node, at] : walk.Buttons()) {
		// The match must begin at the first letter of the node's name, as `match_continuous`
		// demands; it need not reach the end.
		if(preference != Preference::ONLY || regex_search(node->name, liked, regex_constants::match_continuous))
			targets.push_back({node, at, node->Path()});
	}
	return targets;
}

// Each press makes a button less interesting, unless the player likes it.
const MonkeyTester::Target &MonkeyTester::Choose(const vector<Target> &targets)
{
	// With 12 targets a liked button weighs 4, a new one 1, and one pressed three times 0.25. The
	// targets may not be empty, and the result points into the caller's vector, which has to
	// outlive it.
	vector<double> weights;
	for(const Target &target : targets) {
		auto known = buttons.find(target.name);
		const double often = known == buttons.end() ? 0 : known->second.presses;
		// Only the last part of the path is compared. Without a slash `rfind` gives npos, and npos
		// + 1 wraps to 0, so the whole name is taken.
		const bool isLiked = regex_search(target.name.substr(target.name.rfind('/') + 1), liked, regex_constants::match_continuous);
		weights.push_back(isLiked ? double(targets.size()) / 3 : 1 / (1 + often));
	}
	return targets[discrete_distribution<size_t>(weights.begin(), weights.end())(rng)];
}

void MonkeyTester::Act()
{
	const double patienceSeconds = HasPreference() ? 120 : 60;
	// One list serves the whole action, so a button in it may be gone by the time it is pressed;
	// `Press` checks that again.
	vector<Target> targets = Targets();
	if(!targets.empty())
		idleSince.reset();
	else if(!idleSince)
		idleSince = Time::GameTime();
	else if(Time::GameTime() - *idleSince > patienceSeconds) {
		isStuck = true;
		return inspector.Report("nothing can be pressed any more");
	}

	// Sometimes the player only looks at the price, and cancels.
	walk.isPaying = Roll(3) > 0;
	const Vec2 anywhere{Screen::Pixels().x * float(Roll(100)) / 100, Screen::Pixels().y * float(Roll(100)) / 100};
	// Whoever has a preference takes no rare actions.
	const size_t action = Roll(HasPreference() ? FIRST_RARE_ACTION : ACTION_COUNT);
	// A player who may press only liked buttons neither goes back nor taps at random. When such an
	// action is rolled, or no button is there, he just rests, which still moves the time on.
	if(preference != Preference::ONLY || (!targets.empty() && action > PRESS_ANYWHERE))
		DoAction(action, targets, anywhere);
	Rest(array{0.05f, 0.3f, 0.8f, 2.f}[Roll(4)]);
}

void MonkeyTester::DoAction(size_t action, const vector<Target> &targets, Vec2 anywhere)
{
	if(action == PRESS_BACK) {
		inspector.NoteAction("back");
		Input::PressBack();
	}
	else if(action == PRESS_ANYWHERE || targets.empty()) {
		inspector.NoteAction("somewhere");
		walk.finger.TapAt(anywhere);
	}
	else if(!TryRareAction(action, anywhere))
		PressSomeButton(targets, action == PRESS_TWO_BUTTONS);
}

// Each number is compared before the extra dice are rolled. While online the connection breaks in
// 1 of 30 * 4 = 120 actions, and the game is left in 1 of 30 * 5 = 150. When the dice say no, the
// caller presses a button instead.
bool MonkeyTester::TryRareAction(size_t action, Vec2 anywhere)
{
	if(action == DRAG_SOMEWHERE) {
		inspector.NoteAction("a drag");
		walk.finger.Drag(anywhere, {Screen::Pixels().x * float(Roll(100)) / 100, anywhere.y}, 0.3f);
	}
	else if(action == WAIT_LONG) {
		inspector.NoteAction("a wait");
		Rest(float(5 + Roll(20)));
	}
	else if(action == BREAK_CONNECTION && inspector.IsOnline() && !Roll(4)) {
		inspector.NoteAction("the connection breaks");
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
	// Screen and log are noted before the press, to be compared after the rest. With two presses
	// the outcome is counted for the first button alone.
	const Text before = walk.OnTheScreen();
	const int linesBefore = inspector.LoggedLines();
	Press(chosen);
	if(isTwo)
		Press(Choose(targets));
	Rest(0.3f);
	// Once emptied, the count is never started again: a single effect clears the button for the
	// rest of the run.
	optional<int> &uselessPresses = buttons[chosen.name].uselessPresses;
	if(inspector.LoggedLines() != linesBefore || walk.OnTheScreen() != before)
		uselessPresses.reset();
	else if(uselessPresses)
		++*uselessPresses;
}

void MonkeyTester::Press(const Target &target)
{
	// The first of two presses may have closed the window in which the second button stood.
	if(!target.node || !target.node->IsLive())
		return;

	++buttons[target.name].presses;
	Ref<LabelBase> words = target.node->FindFirst<LabelBase>();
	inspector.NoteAction(target.name + (words ? " \"" + words->text + "\"" : ""));

	const bool isWater = bool(target.node->Get<TouchEngine>());
	if(isWater)
		inspector.InspectCannon();
	// On the water the finger goes to 20 to 79 percent of the width and 30 to 79 percent of the
	// height, and stays down for 0 to 5 seconds.
	const Vec2 at = isWater ? Vec2{Screen::Pixels().x * float(20 + Roll(60)) / 100, Screen::Pixels().y * float(30 + Roll(50)) / 100}
							: target.at;
	// Some buttons do something else when held.
	float heldSeconds = PRESS_SECONDS;
	if(isWater)
		heldSeconds = float(Roll(6));
	else if(!HasPreference() && !Roll(12))
		heldSeconds = 1.5f;
	walk.finger.Drag(at, at, heldSeconds);

	// The press may have removed the node, so it is tested again before typing.
	if(target.node && target.node->Get<InputField>()) {
		Input::Type(array<const char *, 6>{"Mia", "500", "0", "x", "<b>b", "0000000000000"}[Roll(6)]);
		walk.Frame();
	}
}

// Another app is in front, or the phone sleeps.
void MonkeyTester::LeaveGame(double seconds)
{
	inspector.NoteAction("away for " + to_string(int(seconds)) + " s");
	walk.gainsReport.ForgiveUnread();
	// Focus goes before the pause and returns after it. The time is skipped and the clocks are
	// matched while the game is still paused.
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
	// A rest of 0.3 seconds advances by 0.25 and then by about 0.05, with an inspection after
	// each, so that short-lived faults are less easily missed.
	for(float left = seconds; left > 0; left -= LOOK_SECONDS) {
		walk.Advance(min(left, LOOK_SECONDS));
		inspector.Inspect();
	}
}

// Goes where the player can see the whole balance.
void MonkeyTester::GoHome()
{
	inspector.NoteAction("home");
	// Read before the repair, so that the same kind can be put back at the end; only PATIENT is
	// replaced by NONE.
	const BadConnection::Kind connectionBefore = walk.badConnection.GetKind();
	BadConnection::Damage damage = walk.badConnection.RepairAndCheck();
	// Some windows open only a second after the arrival.
	Rest(2);
	inspector.Inspect();

	// The player can log in only over a real connection.
	if(ActiveScene() == "slotsLogin" && !inspector.IsOnline()) {
		walk.Step("enter lobby");
		damage = {};
	}

	// At most one of these is reported on a visit: damage hides an undelivered purchase, and
	// either one skips the balance check.
	if(!damage.description.empty()) {
		inspector.Report(damage.description.substr(0, 40), damage.description);
		isStuck = damage.isStuck;
	}
	else if(walk.server->account.Has(Cashier::PAID_ORDERS))
		inspector.Report("what was paid for has not come", ToSaved(walk.server->account.Read(Cashier::PAID_ORDERS)).Dump());
	else if(ActiveScene() == "lobby" || ActiveScene() == "slotsHall")
		inspector.InspectBalance();

	UseConnection(connectionBefore == BadConnection::Kind::PATIENT ? BadConnection::Kind::NONE : connectionBefore);
	if(ActiveScene() == "lobby")
		inspector.InspectComponentCount();
	if(!HasPreference())
		liked = WHIMS[Roll(size(WHIMS))];
	// Time spent on the way home does not count toward the patience in `Act`.
	idleSince.reset();
}

// On a lossy connection the monkey loses messages from the beginning, and not from the first tap on, as walks do.
void MonkeyTester::UseConnection(BadConnection::Kind kind)
{
	walk.badConnection.Use(kind);
	walk.badConnection.BeginLosses();
}
}
