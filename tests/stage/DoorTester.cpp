#include "DoorTester.h"

#include "Clock.h"
#include "Files.h"
#include "Global.h"
#include "Input.h"
#include "MessagePlaceholder.h"
#include "Popup.h"
#include "RequestRetry.h"
#include "RequestTracker.h"
#include "SceneLoading.h"
#include "Slots.h"
#include "SyncMore.h"
#include "UI.h"
#include "View.h"
#include "Where.h"

using namespace std;

namespace Rivu {
namespace {
	// The time within which the player must read a message.
	constexpr float FIRST_MESSAGE_SECONDS = 10;
	// The time within which he must find a button to press.
	constexpr float USABLE_SECONDS = 25;
	// The time within which he must see what the door leads to, once the answers come again.
	constexpr float RECOVERY_SECONDS = 60;
	// The time within which a waiting window asks the server again when its button is pressed.
	constexpr float PRESSED_RETRY_SECONDS = 1;
	// The time within which it does so by itself.
	constexpr float AUTO_RETRY_SECONDS = 25;
	constexpr float TIMEOUT_SECONDS = 10;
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

	// Messages that the server sends by itself, at any time.
	const set<Text> PUSHED{"chg", "update_notify", "module_tip_update", "led_server_led"};

	// Begins a step that opens a window.
	constexpr string_view OPEN = "open ";

	// The steps that open windows with a placeholder for a message: "open bundle/view".
	vector<Text> WaitingWindows()
	{
		vector<Text> found;
		for(const auto &file : filesystem::recursive_directory_iterator(Paths::Root() + "content")) {
			if(file.path().extension() == ".yaml") {
				ifstream in(file.path());
				Text all(istreambuf_iterator<char>(in), {});
				if(all.find("MessagePlaceholder:") != Text::npos && all.find("/mask:") != Text::npos)
					found.push_back(Text(OPEN) + file.path().parent_path().filename().string() + "/" + file.path().stem().string());
			}
		}
		ranges::sort(found);
		return found;
	}

	// The node's path below the scene's own nodes.
	Text PathOf(const Node &node)
	{
		Text path = node.name;
		for(Ref<Node> above = node.Parent(); above && above->Parent() && above->Parent()->Parent(); above = above->Parent())
			path = above->name + "/" + path;
		return path;
	}

	// Numbers change from visit to visit.
	Text WithoutNumbers(const Text &text)
	{
		Text rest;
		for(char c : text) {
			if(!isdigit(uint8_t(c)) && c != ',' && c != ':')
				rest += c;
		}
		return rest;
	}
}

// A player who has come to a place, with a server of his own. All visits begin at the same hour, since events begin and end.
struct DoorTester::Visit {
	Visit(Stage &stage, const Text &pictures, const Text &place) : walk(stage, pictures)
	{
		static const double hour = walk.Server().Now();
		Sandbox::SkipTime(hour - walk.Server().Now());
		Clock::Freeze(int64_t(hour * 1000));
		walk.FixFrames(FRAME_SECONDS);
		istringstream steps(STEPS_TO_PLACE.at(place));
		if(Text trouble = walk.Run(steps, place); !trouble.empty())
			throw Error(trouble);
	}

	void PressOne(const Text &name)
	{
		if(name.starts_with(OPEN)) {
			const size_t slash = name.find('/');
			const Text bundle = name.substr(OPEN.size(), slash - OPEN.size());
			Popup::Show(bundle, name.substr(slash + 1));
			return;
		}
		for(const auto &[node, at] : walk.Buttons()) {
			if(PathOf(*node) == name)
				return walk.finger.TapAt(at);
		}
		throw NoneError("no button " + name);
	}

	// Opens the windows before the door, unless its button is there already.
	void OpenWindowsBefore(const Door &door)
	{
		if(!ranges::count(ButtonNames(), door.steps.back())) {
			for(size_t i = 0; i + 1 < door.steps.size(); ++i) {
				AwaitButton(door.steps[i]);
				PressOne(door.steps[i]);
				PlayFor(2);
			}
		}
		AwaitButton(door.steps.back());
	}

	void AwaitButton(const Text &name)
	{
		if(name.starts_with(OPEN))
			return;
		for(int waited = 0; waited < TIMEOUT_SECONDS && !ranges::count(ButtonNames(), name); ++waited)
			PlayFor(1);
	}

	void Press(const Door &door) { PressOne(door.steps.back()); }

	vector<Text> ButtonNames() const
	{
		vector<Text> names;
		for(const auto &[node, at] : walk.Buttons()) {
			if(Text name = PathOf(*node); !ranges::count(names, name))
				names.push_back(name);
		}
		return names;
	}

	static Text DescribeScreen()
	{
		Text screen = ActiveScene();
		for(int i = 0; i < Popup::GetListViewCount(); ++i) {
			if(Text view = Popup::GetViewName(i); !view.starts_with("message_"))
				screen += "/" + view;
		}
		return screen;
	}

	// Texts behind an open window are not read.
	static set<Text> TextsOnScreen()
	{
		set<Text> texts;
		if(Ref<Node> layer = Popup::IsAnyOpen() ? UI::popup : UI::canvas) {
			for(Ref<LabelBase> label : layer->FindAll<LabelBase>()) {
				if(label->node->IsLive() && label->node->name != "textTips")
					texts.insert(WithoutNumbers(label->text));
			}
		}
		texts.erase("");
		return texts;
	}

	static bool IsWaiting()
	{
		if(UI::canvas) {
			for(Ref<MessagePlaceholder> part : UI::canvas->FindAll<MessagePlaceholder>()) {
				if(part->node->Find("waiting"))
					return true;
			}
		}
		return false;
	}

	// Whether the player is told something: a toast, a question, a reward, or a placeholder for a missing answer.
	bool HasReply() const { return walk.Find("textTips") || IsWaiting() || HasWindow("message_") || HasWindow("reward_"); }

	static bool HasWindow(const Text &begin)
	{
		for(int i = 0; i < Popup::GetListViewCount(); ++i) {
			if(Popup::GetViewName(i).starts_with(begin))
				return true;
		}
		return false;
	}

	// Whether a toast blames the connection within the first SLOW_SECONDS.
	bool IsConnectionBlamed()
	{
		bool isBlamed = false;
		for(float waited = 0; waited < RequestRetry::SLOW_SECONDS; waited += 1) {
			PlayFor(1);
			Ref<Node> tip = walk.Find("textTips");
			isBlamed |= tip && tip->Get<LabelBase>()->text == Config::Str(RequestRetry::SLOW_MESSAGE);
		}
		return isBlamed;
	}

	set<Text> MissingTexts(const Door &door) const
	{
		set<Text> missing;
		ranges::set_difference(door.texts, TextsOnScreen(), inserter(missing, missing.end()));
		return missing;
	}

	// Whether the player sees what the door leads to.
	bool HasArrived(const Door &door, size_t allowedMissingTexts) const
	{
		return DescribeScreen() == door.screen && !IsWaiting() && MissingTexts(door).size() <= allowedMissingTexts;
	}

	// A player who loses the connection at a table or a machine arrives in the lobby or the hall.
	static bool WasSentHome(const Door &door)
	{
		const bool isAtHome = ActiveScene() == "lobby" || ActiveScene() == "slotsHall";
		return isAtHome && ActiveScene() != door.place && !Popup::IsAnyOpen();
	}

	// Whether the player sees what the door leads to, or can play on from where he is.
	bool HasRecovered(const Door &door, bool wasDisconnected)
	{
		// Some texts take turns, or are drawn anew each time.
		const size_t allowedMissingTexts = door.texts.size() / 10 + (Popup::IsAnyOpen() ? 0 : 1);
		if(HasArrived(door, allowedMissingTexts))
			return true;

		// An action that works only once may leave another screen behind.
		const bool isOnceOnly = ranges::any_of(door.answers, [](const Text &answer) { return RequestTracker::IsOnceOnly(answer); });
		const bool mayBeElsewhere = isOnceOnly || (wasDisconnected && WasSentHome(door));
		return mayBeElsewhere && !IsWaiting() && !walk.Buttons().empty() && walk.IsWalletSettled();
	}

	// Presses the first button of that name; false when there is none.
	bool PressNamed(const char *name)
	{
		for(const auto &[node, at] : walk.Buttons()) {
			if(node->name == name) {
				walk.finger.TapAt(at);
				return true;
			}
		}
		return false;
	}

	// Waits until the player has arrived behind the door, and returns what he has missed meanwhile: a message, or a button to press.
	Text AwaitArrival(const Door &door, bool needsMessage)
	{
		bool hasReply = false;
		bool hasArrived = false;
		Text trouble;
		for(float waited = 0; waited < USABLE_SECONDS && !hasArrived; waited += STEP_SECONDS) {
			PlayFor(STEP_SECONDS);
			hasReply |= HasReply();
			// Some texts of the screen may come later.
			hasArrived = waited > 2 && !needsMessage && HasArrived(door, door.texts.size() / 3);
			if(!hasReply && !hasArrived && waited >= FIRST_MESSAGE_SECONDS && trouble.empty())
				trouble = "no message within 10 s; ";
		}

		if(!hasArrived && walk.Buttons().empty())
			trouble += "nothing to press within 25 s; ";
		return trouble;
	}

	// A waiting window asks again at once when its button is pressed, and sooner or later by itself.
	Text AwaitNewRequest(bool isAnswerLost)
	{
		const bool isPressed = isAnswerLost && IsWaiting() && PressNamed("again");
		const float timeoutSeconds = isPressed ? PRESSED_RETRY_SECONDS : AUTO_RETRY_SECONDS;
		for(float waited = 0; waited < timeoutSeconds && IsWaiting(); waited += 1)
			PlayFor(1);
		if(!IsWaiting())
			return "";
		return isPressed ? "the button asks for nothing; " : "nobody asks again; ";
	}

	// The player presses the buttons that lead on, or goes back and tries the door again.
	bool Recover(const Door &door, bool wasDisconnected)
	{
		constexpr float LOOK_SECONDS = 5;
		if(HasRecovered(door, wasDisconnected))
			return true;
		for(float waited = 0; waited < RECOVERY_SECONDS; waited += LOOK_SECONDS) {
			PlayFor(LOOK_SECONDS);
			if(HasRecovered(door, wasDisconnected))
				return true;

			if(PressNamed("again") || PressNamed("btnOk") || waited < TIMEOUT_SECONDS)
				continue;
			if(Popup::IsAnyOpen()) {
				Input::PressBack();
				PlayFor(1);
			}
			RunGuarded("again", [&] {
				OpenWindowsBefore(door);
				Press(door);
			});
		}
		return false;
	}

	// Loading and downloads take real time.
	void PlayFor(float seconds)
	{
		for(float left = seconds; left > 0; left -= STEP_SECONDS) {
			walk.Advance(STEP_SECONDS);
			if(Where::IsBetweenScenes() || Global::PersistentNode()->Get<SyncMore>())
				this_thread::sleep_for(20ms);
		}
	}

	// Waits until the player has arrived in a scene.
	void AwaitScene()
	{
		constexpr int MAX_SECONDS = 60, CALM_SECONDS = 4;
		int calm = 0;
		for(int waited = 0; waited < MAX_SECONDS && calm < CALM_SECONDS; ++waited) {
			PlayFor(1);
			calm = Where::IsBetweenScenes() ? 0 : calm + 1;
		}
	}

	Walk walk;
};

Text DoorTester::Door::Name() const
{
	Text name;
	for(const Text &step : steps)
		name += (name.empty() ? "" : " > ") + step;
	return name;
}

DoorTester::DoorTester(Stage &stage, Text pictures, Text place, Text namePart)
	: stage(stage), pictures(std::move(pictures)), place(std::move(place)), namePart(std::move(namePart)), pushedMessages(PUSHED)
{
	constexpr float NOISE_SECONDS = 15;
	Visit visit(stage, this->pictures, this->place);
	Add({}, visit.ButtonNames());
	NetworkFaults::ForgetAnswers();
	visit.PlayFor(NOISE_SECONDS);
	pushedMessages.insert(NetworkFaults::Answers().begin(), NetworkFaults::Answers().end());
	if(this->place == "lobby")
		Add({}, WaitingWindows());
}

optional<DoorTester::Door> DoorTester::Next()
{
	while(!untriedDoors.empty()) {
		Door door = std::move(untriedDoors.front());
		untriedDoors.pop_front();
		if(door.Name().find(namePart) == Text::npos && !namePart.starts_with(door.Name()))
			continue;

		try {
			Learn(door);
		}
		catch(const Error &e) {
			door.trouble += e.what();
		}
		if(!door.answers.empty() || !door.trouble.empty())
			return doors.emplace_back(door);
	}
	return {};
}

Text DoorTester::Try(const Door &door, const Text &answer, NetworkFaults::Fault fault)
{
	try {
		return TryUnguarded(door, answer, fault);
	}
	catch(const Error &e) {
		return Text("it could not be tried: ") + e.what();
	}
}

void DoorTester::Add(const vector<Text> &before, const vector<Text> &names)
{
	for(const Text &name : names) {
		if(knownNames.insert(name).second) {
			Door &door = untriedDoors.emplace_back();
			door.place = place;
			door.steps = before;
			door.steps.push_back(name);
		}
	}
}

void DoorTester::Learn(Door &door)
{
	constexpr size_t MAX_STEPS = 3;
	for(bool isFirstVisit : {true, false}) {
		if(!isFirstVisit && door.answers.empty())
			break;

		Visit visit(stage, pictures, place);
		visit.OpenWindowsBefore(door);
		NetworkFaults::ForgetAnswers();
		visit.Press(door);
		visit.AwaitScene();
		set<Text> texts = Visit::TextsOnScreen();
		if(isFirstVisit && visit.IsConnectionBlamed())
			door.trouble = "the connection is blamed on a good line; ";

		// Texts that come and go don't count.
		for(const set<Text> &other : {Visit::TextsOnScreen(), isFirstVisit ? texts : door.texts})
			erase_if(texts, [&](const Text &text) { return !other.contains(text); });
		door.texts = texts;
		door.screen = Visit::DescribeScreen();
		ranges::set_difference(NetworkFaults::Answers(), pushedMessages, inserter(door.answers, door.answers.end()));
		if(isFirstVisit && door.steps.size() < MAX_STEPS && ActiveScene() == place)
			Add(door.steps, visit.ButtonNames());
	}

	// Another button that leads to the same screen is no other door.
	for(const Door &other : doors) {
		if(other.screen == door.screen && other.texts == door.texts)
			erase_if(door.answers, [&](const Text &answer) { return other.answers.contains(answer); });
	}
}

Text DoorTester::TryUnguarded(const Door &door, const Text &answer, NetworkFaults::Fault fault)
{
	using Fault = NetworkFaults::Fault;
	Visit visit(stage, pictures, door.place);
	visit.OpenWindowsBefore(door);
	NetworkFaults::SetFault(answer, fault);

	// The player must be told whether an action that works only once is done, even where nothing new opens.
	const bool opensNothing = visit.HasArrived(door, door.texts.size() / 3);
	const bool isAnswered = fault == Fault::TWICE || fault == Fault::HALF;
	const bool needsMessage = RequestTracker::IsOnceOnly(answer) && !isAnswered && opensNothing;

	visit.Press(door);
	Text trouble = visit.AwaitArrival(door, needsMessage);
	NetworkFaults::ClearFaults();
	trouble += visit.AwaitNewRequest(fault == Fault::LOST);
	if(!visit.Recover(door, fault == Fault::CLOSED)) {
		trouble += "not recovered: " + Visit::DescribeScreen() + (Visit::IsWaiting() ? " waits" : "") + " in place of " + door.screen +
			", without";
		for(const Text &text : visit.MissingTexts(door))
			trouble += " \"" + text + "\"";
	}

	if(!trouble.empty() && stage.window) {
		const Text doorName = Texts::Replace(Texts::Replace(door.Name(), "/", "-"), " ", "-");
		stage.Save(pictures + "/door-" + doorName + "-" + answer + "-" + NetworkFaults::NameOf(fault) + ".png");
	}
	return trouble;
}
}
