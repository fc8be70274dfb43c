#include "FaultTester.h"

#include "PlaceVisit.h"
#include "client/net/RequestTracker.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Input.h"

using namespace std;

namespace Rivu {
namespace {
	// Messages that the server sends by itself, at any time.
	const set<Text> PUSHED{"chg", "update_notify", "module_tip_update", "led_server_led"};

	// The steps that open windows with a placeholder for a message: "open bundle/view".
	vector<Text> WaitingWindows()
	{
		vector<Text> found;
		for(const auto &file : filesystem::recursive_directory_iterator(Paths::Root() + "content")) {
			if(file.path().extension() == ".yaml") {
				ifstream in(file.path());
				Text all(istreambuf_iterator<char>(in), {});
				if(all.find("MessagePlaceholder:") != Text::npos && all.find("/mask:") != Text::npos) {
					const Text window = file.path().parent_path().filename().string() + "/" + file.path().stem().string();
					found.push_back(Text(PlaceVisit::OPEN) + window);
				}
			}
		}
		ranges::sort(found);
		return found;
	}
}

// A visit that takes one route.
struct FaultTester::RouteVisit : PlaceVisit {
	RouteVisit(Stage &stage, const Text &pictures, const Route &route) : PlaceVisit(stage, pictures, route.place), route(route) {}

	// Opens the windows on the way, unless the last button is there already.
	void OpenWindowsOnTheWay()
	{
		if(!ranges::count(ButtonNames(), route.steps.back())) {
			for(size_t i = 0; i + 1 < route.steps.size(); ++i) {
				AwaitButton(route.steps[i]);
				Press(route.steps[i]);
				PlayFor(2);
			}
		}
		AwaitButton(route.steps.back());
	}

	void Enter() { Press(route.steps.back()); }

	set<Text> MissingTexts() const
	{
		set<Text> missing;
		ranges::set_difference(route.texts, TextsOnScreen(), inserter(missing, missing.end()));
		return missing;
	}

	// Whether the player sees what the route leads to.
	bool HasArrived(size_t allowedMissingTexts) const
	{
		return DescribeScreen() == route.screen && !IsWaiting() && MissingTexts().size() <= allowedMissingTexts;
	}

	// A player who loses the connection at a table or a machine arrives in the lobby or the hall.
	bool WasSentHome() const
	{
		const bool isAtHome = ActiveScene() == "lobby" || ActiveScene() == "slotsHall";
		return isAtHome && ActiveScene() != route.place && !Popup::IsAnyOpen();
	}

	// Whether the player sees what the route leads to, or can play on from where he is.
	bool HasRecovered(bool wasDisconnected)
	{
		// Some texts take turns, or are drawn anew each time.
		const size_t allowedMissingTexts = route.texts.size() / 10 + (Popup::IsAnyOpen() ? 0 : 1);
		if(HasArrived(allowedMissingTexts))
			return true;

		// An action that works only once may leave another screen behind.
		const bool isOnceOnly = ranges::any_of(route.answers, [](const Text &answer) { return RequestTracker::WasSentOnceOnly(answer); });
		const bool mayBeElsewhere = isOnceOnly || (wasDisconnected && WasSentHome());
		return mayBeElsewhere && CanGoOn();
	}

	// Waits until the player has arrived at the end of the route, and returns what he has missed meanwhile: a message, or a button to
	// press.
	Text AwaitArrival(bool needsMessage)
	{
		// The time within which the player must read a message, and that within which he must find a button to press.
		constexpr float FIRST_MESSAGE_SECONDS = 10, USABLE_SECONDS = 25;
		constexpr float LOOK_SECONDS = 0.25f;
		bool hasReply = false;
		bool hasArrived = false;
		Text trouble;
		for(float waited = 0; waited < USABLE_SECONDS && !hasArrived; waited += LOOK_SECONDS) {
			PlayFor(LOOK_SECONDS);
			hasReply |= HasReply();
			// Some texts of the screen may come later.
			hasArrived = waited > 2 && !needsMessage && HasArrived(route.texts.size() / 3);
			if(!hasReply && !hasArrived && waited >= FIRST_MESSAGE_SECONDS && trouble.empty())
				trouble = "no message within 10 s; ";
		}

		if(!hasArrived && ButtonNames().empty())
			trouble += "nothing to press within 25 s; ";
		return trouble;
	}

	// A waiting window asks again at once when its button is pressed, and sooner or later by itself.
	Text AwaitNewRequest(bool isAnswerLost)
	{
		constexpr float PRESSED_RETRY_SECONDS = 1, AUTO_RETRY_SECONDS = 25;
		const bool isPressed = isAnswerLost && IsWaiting() && PressNamed("again");
		const float timeoutSeconds = isPressed ? PRESSED_RETRY_SECONDS : AUTO_RETRY_SECONDS;
		for(float waited = 0; waited < timeoutSeconds && IsWaiting(); waited += 1)
			PlayFor(1);
		if(!IsWaiting())
			return "";
		return isPressed ? "the button asks for nothing; " : "nobody asks again; ";
	}

	// The answers come again: the player presses the buttons that lead on, or goes back and tries the route once more.
	bool Recover(bool wasDisconnected)
	{
		constexpr float RECOVERY_SECONDS = 60, LOOK_SECONDS = 5, PATIENCE_SECONDS = 10;
		if(HasRecovered(wasDisconnected))
			return true;
		for(float waited = 0; waited < RECOVERY_SECONDS; waited += LOOK_SECONDS) {
			PlayFor(LOOK_SECONDS);
			if(HasRecovered(wasDisconnected))
				return true;

			if(PressNamed("again") || PressNamed("btnOk") || waited < PATIENCE_SECONDS)
				continue;
			if(Popup::IsAnyOpen()) {
				Input::PressBack();
				PlayFor(1);
			}
			RunGuarded("again", [&] {
				OpenWindowsOnTheWay();
				Enter();
			});
		}
		return false;
	}

	const Route &route;
};

Text FaultTester::Route::Name() const { return Texts::Join(steps, " > "); }

FaultTester::FaultTester(Stage &stage, Text pictures, Text place, Text namePart)
	: stage(stage), pictures(std::move(pictures)), place(std::move(place)), namePart(std::move(namePart)), pushedMessages(PUSHED)
{
	constexpr float NOISE_SECONDS = 15;
	PlaceVisit visit(stage, this->pictures, this->place);
	Add({}, visit.ButtonNames());
	NetworkFaults::ForgetAnswers();
	visit.PlayFor(NOISE_SECONDS);
	pushedMessages.insert(NetworkFaults::Answers().begin(), NetworkFaults::Answers().end());
	if(this->place == "lobby")
		Add({}, WaitingWindows());
}

optional<FaultTester::Route> FaultTester::Next()
{
	while(!untriedRoutes.empty()) {
		Route route = std::move(untriedRoutes.front());
		untriedRoutes.pop_front();
		if(route.Name().find(namePart) == Text::npos && !namePart.starts_with(route.Name()))
			continue;

		try {
			Learn(route);
		}
		catch(const Error &e) {
			route.trouble += e.what();
		}
		if(!route.answers.empty() || !route.trouble.empty())
			return routes.emplace_back(route);
	}
	return {};
}

Text FaultTester::Try(const Route &route, const Text &answer, NetworkFaults::Fault fault)
{
	try {
		return TryUnguarded(route, answer, fault);
	}
	catch(const Error &e) {
		return Text("it could not be tried: ") + e.what();
	}
}

void FaultTester::Add(const vector<Text> &before, const vector<Text> &names)
{
	for(const Text &name : names) {
		if(knownNames.insert(name).second) {
			Route &route = untriedRoutes.emplace_back();
			route.place = place;
			route.steps = before;
			route.steps.push_back(name);
		}
	}
}

void FaultTester::Learn(Route &route)
{
	constexpr size_t MAX_STEPS = 3;
	for(bool isFirstVisit : {true, false}) {
		if(!isFirstVisit && route.answers.empty())
			break;

		RouteVisit visit(stage, pictures, route);
		visit.OpenWindowsOnTheWay();
		NetworkFaults::ForgetAnswers();
		visit.Enter();
		visit.AwaitScene();
		set<Text> texts = PlaceVisit::TextsOnScreen();
		if(isFirstVisit && visit.IsConnectionBlamed())
			route.trouble = "the connection is blamed, although it is good; ";

		// Texts that come and go don't count.
		for(const set<Text> &other : {PlaceVisit::TextsOnScreen(), isFirstVisit ? texts : route.texts})
			erase_if(texts, [&](const Text &text) { return !other.contains(text); });
		route.texts = texts;
		route.screen = PlaceVisit::DescribeScreen();
		ranges::set_difference(NetworkFaults::Answers(), pushedMessages, inserter(route.answers, route.answers.end()));
		if(isFirstVisit && route.steps.size() < MAX_STEPS && ActiveScene() == place)
			Add(route.steps, visit.ButtonNames());
	}

	// Another button that leads to the same screen is no other route.
	for(const Route &other : routes) {
		if(other.screen == route.screen && other.texts == route.texts)
			erase_if(route.answers, [&](const Text &answer) { return other.answers.contains(answer); });
	}
}

Text FaultTester::TryUnguarded(const Route &route, const Text &answer, NetworkFaults::Fault fault)
{
	using Fault = NetworkFaults::Fault;
	RouteVisit visit(stage, pictures, route);
	visit.OpenWindowsOnTheWay();
	NetworkFaults::SetFault(answer, fault);

	// The player must be told whether an action that works only once is done, even where nothing new opens.
	const bool opensNothing = visit.HasArrived(route.texts.size() / 3);
	const bool isAnswered = fault == Fault::TWICE || fault == Fault::HALF;
	const bool needsMessage = RequestTracker::WasSentOnceOnly(answer) && !isAnswered && opensNothing;

	visit.Enter();
	Text trouble = visit.AwaitArrival(needsMessage);
	NetworkFaults::ClearFaults();
	trouble += visit.AwaitNewRequest(fault == Fault::LOST);
	if(!visit.Recover(fault == Fault::CLOSED)) {
		trouble += "not recovered: " + PlaceVisit::DescribeScreen() + (PlaceVisit::IsWaiting() ? " waits" : "") + " in place of " +
			route.screen + ", without";
		for(const Text &text : visit.MissingTexts())
			trouble += " \"" + text + "\"";
	}

	if(!trouble.empty() && stage.window) {
		const Text routeName = Texts::Replace(Texts::Replace(route.Name(), "/", "-"), " ", "-");
		stage.Save(pictures + "/fault-" + routeName + "-" + answer + "-" + NetworkFaults::NameOf(fault) + ".png");
	}
	return trouble;
}
}
