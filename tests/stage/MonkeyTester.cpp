#include "MonkeyTester.h"

#include "App.h"
#include "Clock.h"
#include "HandlerPlayerProperty.h"
#include "Input.h"
#include "InputField.h"
#include "Me.h"
#include "Middle.h"
#include "NetworkFaults.h"
#include "Numbers.h"
#include "Popup.h"
#include "Screen.h"
#include "SlotsModel.h"
#include "TableServer.h"
#include "TouchEngine.h"
#include "UI.h"
#include "View.h"
#include "WindowBase.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float PRESS_SECONDS = 0.05f;

	// The whole path, since several windows and lists share names.
	Text NameOf(const Node &node)
	{
		Text name = node.name;
		for(Ref<Node> above = node.Parent(); above && above->Parent(); above = above->Parent())
			name = above->name + "/" + name;
		return name;
	}

	// Warnings of normal operation, and warnings that are normal over a bad line.
	const regex
		ROUTINE("warning: ((turned: )?Orientation|Res |sync |no answer from |(start|begin) to sync|load manifest|manifest|SyncManifest|a "
				"picture without an address|Sync |invalid fish|the object was destroyed|.* has no parameter).*");
	const regex OF_THE_LINE("warning: (connect|sdk login|get conn|socket|NetMonitor|The login has no end|no answer to|No answer yet).*");

	// Where the player wants to spend his time: anywhere, at tables, at machines.
	const regex WHIMS[]{regex("$^"), regex("room|touch"), regex("slots$|SlotCell|Btn_spin|btnTap|btnTurn|btnCollect|pick")};

	Text Top() { return Popup::GetListViewCount() ? Popup::GetViewName(Popup::GetListViewCount() - 1) : Text(); }
}

MonkeyTester::MonkeyTester(Walk &walk, unsigned seed, const Text &liked, bool isOnly)
	: walk(walk), gains(walk.gains), seed(seed), rng(seed), liked(liked.empty() ? WHIMS[seed % size(WHIMS)] : regex(liked)),
	  hasLikes(!liked.empty()), isOnly(isOnly), isOnline(walk.game.HasClients())
{}

Text MonkeyTester::Roam(float seconds, const function<bool()> &isOver)
{
	double away = 200;
	walk.hasTapped = true;
	UseConnection(walk.connection);
	// Log lines and gains from before this run are not its doing.
	Log::TakeLines();
	gains.Take();
	gains.Excuse();
	double began = lastTarget = lastMove = lastHome = Time::GameTime();
	while(!isStuck && Time::GameTime() - began < double(seconds) && !(isOver && isOver())) {
		Act();
		if(!hasLikes && (Time::GameTime() - lastHome > away || (ActiveScene() == "slotsLogin" && !isOnline))) {
			GoHome();
			away = double(100 + Roll(500));
		}
	}
	Text all;
	for(const auto &[cause, what] : found)
		all += what;
	return all;
}

vector<MonkeyTester::Target> MonkeyTester::Targets() const
{
	vector<Target> targets;
	for(const auto &[node, at] : walk.Buttons())
		if(!isOnly || regex_search(node->name, liked, regex_constants::match_continuous))
			targets.push_back({node, at, NameOf(*node)});
	return targets;
}

// Each press makes a button less interesting, unless the player likes it.
const MonkeyTester::Target &MonkeyTester::Choose(const vector<Target> &targets)
{
	vector<double> weights;
	for(const Target &target : targets) {
		auto known = pressed.find(target.name);
		double often = known == pressed.end() ? 0 : known->second;
		bool isLiked = regex_search(target.name.substr(target.name.rfind('/') + 1), liked, regex_constants::match_continuous);
		weights.push_back(isLiked ? double(targets.size()) / 3 : 1 / (1 + often));
	}
	return targets[discrete_distribution<size_t>(weights.begin(), weights.end())(rng)];
}

void MonkeyTester::Act()
{
	const double patienceSeconds = hasLikes ? 120 : 60;
	vector<Target> targets = Targets();
	if(!targets.empty())
		lastTarget = Time::GameTime();
	else if(Time::GameTime() - lastTarget > patienceSeconds) {
		isStuck = true;
		return Find("nothing can be pressed any more");
	}
	// Sometimes the player only looks at the price, and cancels.
	walk.isPaying = Roll(3);
	const Vec2 anywhere{Screen::Pixels().x * float(Roll(100)) / 100, Screen::Pixels().y * float(Roll(100)) / 100};
	const size_t action = Roll(hasLikes ? 20 : 30);
	if(!isOnly || (!targets.empty() && action > 1))
		Do(action, targets, anywhere);
	Rest(array{0.05f, 0.3f, 0.8f, 2.f}[Roll(4)]);
}

// A press of a button, unless the number stands for something else.
void MonkeyTester::Do(size_t action, const vector<Target> &targets, Vec2 anywhere)
{
	if(action == 0) {
		Did("back");
		Input::PressBack();
	}
	else if(action == 1 || targets.empty()) {
		Did("somewhere");
		walk.Drag(anywhere, anywhere, PRESS_SECONDS);
	}
	else if(action == 20) {
		Did("a drag");
		walk.Drag(anywhere, {Screen::Pixels().x * float(Roll(100)) / 100, anywhere.y}, 0.3f);
	}
	else if(action == 22 && isOnline && !Roll(4)) {
		Did("the line breaks");
		walk.game.CloseAll();
	}
	else if(action == 23 && !Roll(5)) {
		constexpr array TIMES{5., 90., 1200., 30000.};
		Leave(TIMES[Roll(TIMES.size())]);
	}
	else if(action == 21) {
		Did("a wait");
		Rest(float(5 + Roll(20)));
	}
	else {
		const Target &chosen = Choose(targets);
		const Text before = walk.OnTheScreen();
		said = 0;
		Press(chosen);
		if(action == 2)
			Press(Choose(targets));
		Rest(0.3f);
		idle[chosen.name] += said || walk.OnTheScreen() != before ? -1000 : 1;
	}
}

void MonkeyTester::Press(const Target &target)
{
	if(!target.node || !target.node->IsLive())
		return;
	++pressed[target.name];
	Ref<LabelBase> words = target.node->FindFirst<LabelBase>();
	Did(target.name + (words ? " \"" + words->text + "\"" : ""));
	bool isWater = bool(target.node->Get<TouchEngine>());
	if(isWater)
		Aim();
	Vec2 at = isWater ? Vec2{Screen::Pixels().x * float(20 + Roll(60)) / 100, Screen::Pixels().y * float(30 + Roll(50)) / 100} : target.at;
	// Some buttons do something else when held.
	const float held = isWater ? float(Roll(6)) : hasLikes || Roll(12) ? PRESS_SECONDS : 1.5f;
	walk.Drag(at, at, held);
	if(target.node && target.node->Get<InputField>()) {
		Input::Type(array<const char *, 6>{"Mia", "500", "0", "x", "<b>b", "0000000000000"}[Roll(6)]);
		walk.Frame();
	}
}

// Another app is in front, or the phone sleeps.
void MonkeyTester::Leave(double seconds)
{
	Did("away for " + to_string(int(seconds)) + " s");
	gains.Excuse();
	App::Focus(false);
	App::Pause(true);
	Sandbox::startTime += seconds;
	Clock::Freeze(int64_t(walk.server->Now() * 1000));
	App::Pause(false);
	App::Focus(true);
}

void MonkeyTester::Rest(float seconds)
{
	constexpr float LOOK_SECONDS = 0.25f;
	for(float left = seconds; left > 0; left -= LOOK_SECONDS) {
		walk.Pass(min(left, LOOK_SECONDS));
		Look();
	}
}

void MonkeyTester::Did(const Text &action)
{
	constexpr size_t KEPT_ACTIONS = 15;
	lastDeed = Time::GameTime();
	actions.push_back(Texts::Format("{0:F1}", Time::GameTime()) + " " + ActiveScene() + (Top().empty() ? "" : " " + Top()) + ": " + action);
	Log::Info("monkey " + actions.back());
	if(actions.size() > KEPT_ACTIONS)
		actions.pop_front();
}

// Reports each cause once, whatever numbers it names.
void MonkeyTester::Find(const Text &told, const Text &what)
{
	const Text cause = regex_replace(told, regex("\\d[\\d.]*"), "N");
	if(found.contains(cause))
		return;
	Text picture = walk.pictures + "/monkey-" + to_string(seed) + "-" + to_string(found.size() + 1) + ".png";
	if(walk.stage.window)
		walk.stage.Save(picture);
	Text &all = found[cause] = "FOUND " + cause + "\n      " + told + "\n";
	if(!what.empty())
		all += "      " + what + "\n";
	all += "      at " + Texts::Format("{0:F1}", Time::GameTime()) + " in " + ActiveScene() + ", picture " + picture + "\n";
	for(const Text &action : actions)
		all += "      " + action + "\n";
}

void MonkeyTester::Look()
{
	for(const Text &line : Log::TakeLines()) {
		said += !line.starts_with("monkey ");
		// This window shows gains that no other window has explained to the wallet.
		if(line.starts_with("Rewards for string_untold") && walk.connection.empty() && !isOnline)
			Find(line);
		if(line.starts_with("error") ||
			(line.starts_with("warning") && !regex_match(line, ROUTINE) &&
				((walk.connection.empty() && !isOnline) || !regex_match(line, OF_THE_LINE))))
			Find(line.substr(0, 300));
	}
	LookAtGains();
	LookAtWindows();
	LookAtMachine();
	LookAtButtons();
	if(Text unread = walk.reader.Tell(); !unread.empty())
		Find("unread " + unread.substr(0, unread.find(':')), unread);
}

void MonkeyTester::LookAtGains()
{
	for(const Text &fault : gains.Take())
		Find(fault.substr(0, fault.find(':')), fault);
}

void MonkeyTester::LookAtWindows()
{
	++places[ActiveScene()];
	if(ActiveScene() != "game")
		silent = 0;
	// After a lost answer a reward comes only when the game has asked for the purse.
	const double lostSeconds = NetworkFaults::losesOneIn || isOnline ? 40 : 0;
	const double ownDoingSeconds = 8 + 2 * (NetworkFaults::delaySeconds + NetworkFaults::repeatSeconds) + lostSeconds;
	vector<Text> now;
	for(int i = 0; i < Popup::GetListViewCount(); ++i)
		now.push_back(Popup::GetViewName(i));
	if(now == windows)
		return;
	for(const Text &name : now) {
		if(!name.starts_with("message_") && ranges::count(now, name) > 1)
			Find("open twice: " + name);
		if(ranges::find(windows, name) == windows.end()) {
			++places[ActiveScene() + "/" + name];
			if(now.size() > 1 && now.front() != name && !windows.empty() && Time::GameTime() - lastDeed > ownDoingSeconds)
				Find("opened by itself over " + windows.back() + ": " + name);
		}
	}
	windows = now;
}

// A tap on the water fires the cannon, unless something plays or the player has nothing left.
void MonkeyTester::Aim()
{
	constexpr int SILENT_TAPS = 8;
	TableServer &table = walk.server->Feature<TableServer>();
	int fired = table.seats.StatsOf(table.seats.OwnSeat()).shots;
	silent = fired == exchange(shots, fired) && Me::gold > 0 ? silent + 1 : 0;
	if(silent == SILENT_TAPS)
		Find("the cannon is silent", walk.OnTheScreen());
}

// Without an open window nothing may cover a button, except nodes that take the whole screen, such as the one that closes a drawer, and
// what the player has opened.
void MonkeyTester::LookAtButtons()
{
	constexpr int COVERED_LOOKS = 16;
	map<Text, int> now;
	if(windows.empty() && Middle::inst && !Middle::GetChildrenCount())
		for(const Painter::Area &area : walk.stage.painter.Areas()) {
			auto *button = dynamic_cast<Button *>(area.owner.Get());
			if(!button || !button->interactable || !button->node->IsLive() || button->node->FindAbove<ScrollView>())
				continue;
			Vec2 at = Walk::MiddleOf(*button->node);
			Ref<Node> above = area.Holds(at) ? Touch::NodeAt(at) : nullptr, top = above;
			// Siblings of the button belong to it.
			while(top && top != button->node->Parent())
				top = top->Parent();
			auto isWide = [](Ref<Node> node) { return node && node->Size().x > Screen::Units().x / 2; };
			bool isOverAll = isWide(above);
			for(Ref<Node> part = above; part; part = part->Parent())
				isOverAll |= isWide(part->Find("aside"));
			if(above && !top && !isOverAll && !above->FindAbove<WindowBase>() && !TouchEngine::IsOnPanel(above)) {
				Text covered = NameOf(*button->node) + " lies below " + NameOf(*above);
				if((now[covered] = covers[covered] + 1) == COVERED_LOOKS)
					Find(covered);
			}
		}
	covers = now;
}

// Every spin has to end.
void MonkeyTester::LookAtMachine()
{
	constexpr double LONGEST_SPIN_SECONDS = 150;
	int status = ActiveScene() == "slotsGame" ? int(NS_SLOTS::SlotsModel::Inst().GetGameStatus()) : -1;
	if(status != exchange(machine, status) || status == -1 || status == int(NS_SLOTS::READY) || hasLikes)
		lastMove = Time::GameTime();
	// The machine waits while a window is open.
	else if(!windows.empty())
		lastMove = Time::GameTime();
	else if(Time::GameTime() - lastMove > LONGEST_SPIN_SECONDS)
		Find("the machine stands still in " + to_string(status), walk.OnTheScreen());
}

// Goes where the player can see his whole purse.
void MonkeyTester::GoHome()
{
	Did("home");
	Text how = walk.connection.empty() ? "good" : walk.connection;
	Text trouble = walk.Aftermath();
	// Some windows open only a second after the arrival.
	Rest(2);
	Look();
	// The player can log in only over a real line.
	if(ActiveScene() == "slotsLogin" && !isOnline) {
		walk.Step("enter lobby");
		trouble.clear();
	}
	if(!trouble.empty()) {
		Find(trouble.substr(0, 40), trouble);
		isStuck = trouble.starts_with("FAULT there is no way");
	}
	else if(walk.server->account.notes.Has("paid"))
		Find("what was paid for has not come", walk.server->account.notes.At("paid").Dump());
	else if(ActiveScene() == "lobby" || ActiveScene() == "slotsHall")
		ReadPurse();
	UseConnection(how == "good" ? "" : how);
	if(ActiveScene() == "lobby")
		Weigh();
	if(!hasLikes)
		liked = WHIMS[Roll(size(WHIMS))];
	lastHome = lastTarget = Time::GameTime();
}

// The purse on the screen must show the wallet's sum.
void MonkeyTester::ReadPurse()
{
	// Small places shorten billions.
	auto isSo = [this] {
		return ranges::any_of(array{&Numbers::Format, &Numbers::FormatShort},
			[this](auto write) { return walk.IsSo("text " + write(HandlerPlayerProperty::gold)); });
	};
	for(int i = 0; i < 40 && !isSo(); ++i)
		Rest(0.25f);
	if(!isSo())
		Find("the purse reads another sum", Numbers::Format(HandlerPlayerProperty::gold) + " is right");
}

void MonkeyTester::UseConnection(const Text &how)
{
	walk.UseConnection(how);
	NetworkFaults::losesOneIn = how == "lossy" ? 5 : 0;
}

// The number of components must not grow, however often the player comes back.
void MonkeyTester::Weigh()
{
	constexpr size_t SAMPLES = 3;
	Ref<Node> top = UI::canvas;
	while(top->Parent())
		top = top->Parent();
	weights.push_back(top->FindAll<Component>(true).Size());
	if(weights.size() < 2 * SAMPLES)
		return;
	int first = *min_element(weights.begin(), weights.begin() + SAMPLES), last = *min_element(weights.end() - SAMPLES, weights.end());
	if(last > first * 3 / 2 + 300)
		Find("the lobby grows", to_string(first) + " to " + to_string(last));
}
}
