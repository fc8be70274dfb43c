/*
 * Plays a written walk, a step for each line, against the game and servers in the same process, or
 * against a server elsewhere if an address is given. Run checks the wording of the steps, lets
 * commands prepare, plays the steps in order and at last collects what the reports have found.
 * Frame carries the game forward, and with local servers it also feeds the reports and updates
 * those servers; Advance and Wait are built on it. Find, TextWith and Point turn the words of a
 * step into nodes, texts and points, partly from the touch areas that the painter lists. A step
 * fails by an exception, which Run turns into a text with the place and what is on the screen.
 */
#include "Walk.h"

#include "MonkeyTester.h"
#include "client/View.h"
#include "client/core/Deployment.h"
#include "client/core/EventCenter.h"
#include "client/downloads/Res.h"
#include "client/fish/effects/BigWins.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableStage.h"
#include "client/fish/play/TouchEngine.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/Position.h"
#include "client/net/NetCenter.h"
#include "client/player/Me.h"
#include "client/session/NetMonitor.h"
#include "client/slots/hall/SlotMachinesModel.h"
#include "client/tables/FishTables.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"
#include "engine/system/Files.h"
#include "engine/system/Input.h"
#include "engine/system/Screen.h"
#include "engine/system/Sdk.h"
#include "sandbox/calendar/ServerDay.h"
#include "sandbox/shared/Cashier.h"
#include "tests/stage/Arrange.h"
#include "tests/stage/Threads.h"

using namespace std;

namespace Rivu {
namespace {
	// A device whose frames take longer is a slow one.
	constexpr float SLOW_FRAME_SECONDS = 1 / 25.f;

	// Goes depth first: the node's own label, then the first one among its active children. A
	// hidden child is left out with all that lies in it; whether the node itself is active is not
	// asked.
	Ref<LabelBase> TextOf(const Node &node)
	{
		if(Ref<LabelBase> text = node.Get<LabelBase>())
			return text;
		for(Ref<Node> child : node.Children()) {
			if(!child->IsActive())
				continue;
			if(Ref<LabelBase> text = TextOf(*child))
				return text;
		}
		return nullptr;
	}

	// Whether a node of that name has this text, as its own or as the first one in it.
	bool BelongsTo(const Text &name, const LabelBase &text)
	{
		Ref<Node> node = text.node;
		while(node && node->name != name)
			node = node->Parent();
		// With a title and a price in one button, just the title belongs to the button, since
		// TextOf finds it first.
		return node && TextOf(*node) == text.node->Get<LabelBase>();
	}
}

// Notes that an event or a message has come.
struct Walk::Listener : Shared {
	void OnEvent(Args) { isHeard = true; }
	void OnMessage(const Json &) { isHeard = true; }
	bool isHeard = false;
};

Walk::Walk(Stage &stage, Text pictures, Text address, Text language)
	: stage(stage), pictures(std::move(pictures)), remoteAddress(std::move(address)), phrases(std::move(language))
{
	stage.PaintFrames();
	ForgetDownloads();
	NS_SLOTS::SlotMachinesModel::Inst().Clear();
	// An empty address means the local servers. With a server elsewhere, neither the clock nor the
	// payments are taken over.
	if(!remoteAddress.empty())
		return;

	// The player's device and the server agree on the time.
	MatchClocks();
	// Purchases are paid at once, unless the walk refuses payment.
	Sdk::On("payDiamond", [this](const Json &order) {
		// Looked up when the order comes, so a step can refuse or allow payment in the middle of a
		// walk.
		if(isPaying)
			server->Feature<Cashier>().ConfirmPayment(order.At("cpOrderid").ToText());
	});
}

// Much of what a walk changes is global: settings, clocks, screen and handlers. It is put back
// here, or the next walk in the same process would begin with it.
Walk::~Walk()
{
	badConnection.Use(BadConnection::Kind::NONE);
	contentHost.ClearFaults();
	Sandbox::SetStartTime(startTimeBefore);
	Settings::SetInt(GameQuality::QUALITY_SETTING, qualityBefore);
	// The centres were given plain pointers to these listeners, so they have to forget them before
	// the members are destroyed.
	for(const auto &[name, listener] : listeners) {
		EventCenter::Ignore(name, {listener.Get(), &Listener::OnEvent});
		NetCenter::Ignore<&Listener::OnMessage>(name, listener.Get());
	}
	NetCenter::UseLocalServer(nullptr);
	NetMonitor::Inst()->Close();

	// The content host ends with the walk, and its downloads go, too.
	ForgetDownloads();
	Arrange(Global::cdnUrl1) = Arrange(Global::cdnUrl2) = "";
	Arrange(Global::clientId) = clientId;

	// The handler holds `this` and must not outlive the walk.
	if(remoteAddress.empty())
		Sdk::On("payDiamond", nullptr);
	Clock::Unfreeze();
	Screen::SetNotch(0);
	Screen::SetOrientation(Screen::UNKNOWN);
	stage.ShowFrames();
}

Text Walk::Run(const Text &file)
{
	ifstream in(file);
	return in ? Run(in, file) : file + ": no such walk";
}

Text Walk::Run(istream &in, const Text &name)
{
	const vector<Text> steps = ReadSteps(in);
	// Index 3 of SteppedGame::LOGIN becomes "steps:4: tap Guest", as the text begins with an empty
	// line.
	auto placeOf = [&](size_t i) { return name + ":" + to_string(i + 1) + ": " + steps[i]; };
	// All steps are checked before the first is played, so a mistake near the end shows at once
	// and not after minutes of play.
	for(size_t i = 0; i < steps.size(); ++i) {
		if(const Text mistake = MistakeIn(steps[i], WalkWords::Extent::NAMES); !mistake.empty())
			return placeOf(i) + ": " + mistake;
	}

	coverReport.SavePictures(pictures + "/" + filesystem::path(name).stem().string() + "-covered");
	WatchFromBeginning(steps);
	badConnection.Prepare(steps);
	for(size_t i = 0; i < steps.size(); ++i) {
		if(badConnection.EndsAt(steps[i])) {
			whereLeft = placeOf(i);
			break;
		}
		if(!IsPlayed(steps[i]))
			continue;

		try {
			if(badConnection.HasPatience())
				badConnection.TryStep(steps, i);
			else
				StepWhenSeen(steps[i]);
		}
		catch(const exception &e) {
			// Under a LOSSY connection a failed step is no failure of the walk: the loop ends, and
			// the checks below decide.
			if(badConnection.GetKind() != BadConnection::Kind::LOSSY)
				return placeOf(i) + ": " + ExplainFailure(steps[i], e.what()) + actionTrace.Describe() + DescribeFailure(name);
			// The connection may have lost what the step waits for.
			whereLeft = placeOf(i) + ": " + e.what();
			break;
		}
	}

	sheets.End();
	// The last step may have brought something.
	constexpr float TELLING_SECONDS = 15;
	if(!badConnection.HasPatience()) {
		// Goes on until nothing is left untold, for at most 15 seconds of game time. What is still
		// untold then is reported as a fault.
		for(float left = TELLING_SECONDS; left > 0 && gainsReport.HasUntold();)
			left -= Frame();
		gainsReport.ReportUntold();
	}

	Text trouble;
	// After a walk that had patience, the state of the repaired connection is the result, and the
	// reports on legibility are not asked. Wrong gains are added in both cases.
	if(badConnection.HasPatience())
		trouble = badConnection.RepairAndCheck().description;
	else if(const Text unread = legibility.TakeFaults() + heroReport.TakeFaults() + messageReport.TakeFaults() + coverReport.TakeFaults() +
			sceneReport.TakeFaults();
		!unread.empty())
		trouble = name + ": nobody can read this:\n" + unread;
	if(const Text wrong = TakeWrongGains(); !wrong.empty())
		trouble += name + ": what the player reads is not what he got:\n" + wrong;
	return trouble;
}

void Walk::UseConnection(const Text &name)
{
	const optional<BadConnection::Kind> kind = BadConnection::KindByName(name);
	if(!kind)
		throw NoneError("there is no connection " + name);
	badConnection.Use(*kind);
}

void Walk::UseFrames(float from, float to)
{
	// The length of a frame is drawn evenly from this range. `frameSeconds` holds the one for the
	// next frame, so it is drawn anew at once. With 0.03 to 0.1 the quality goes down, as 0.1 is
	// above the limit of 0.04.
	frames = uniform_real_distribution(from, to);
	frameSeconds = frames(rng);
	// On a slow device the game has lowered its quality long ago.
	if(to > SLOW_FRAME_SECONDS)
		Settings::SetInt(GameQuality::QUALITY_SETTING, GameQuality::LOW);
}

// A step for each line, without comments.
vector<Text> Walk::ReadSteps(istream &in)
{
	vector<Text> steps;
	for(Text step; getline(in, step); steps.push_back(step)) {
		// "tap Guest  # log in" becomes "tap Guest". A line without words stays as an empty step,
		// so that the index of a step still gives its line number.
		step = step.substr(0, step.find('#'));
		// If nothing but blanks is left, find_last_not_of gives npos, and npos + 1 is 0: the whole
		// line is erased.
		step.erase(step.find_last_not_of(" \t\r") + 1);
	}
	return steps;
}

// Later steps may ask for changed texts, and for events that have come before.
void Walk::WatchFromBeginning(const vector<Text> &steps)
{
	for(const Text &step : steps) {
		smatch values;
		if(const Command *command = CommandOf(step, values); command && command->prepare)
			command->prepare(*this, ValuesIn(values));
	}
}

void Walk::ListenForEvents(Walk &walk, const vector<Text> &values)
{
	constexpr string_view EVENT = "event ";
	for(const Text &state : values) {
		// "event evt_gift" gives "evt_gift"; a state of another kind gives an empty name and is
		// passed over.
		const Text name = state.starts_with(EVENT) ? state.substr(EVENT.size()) : "";
		if(name.empty() || walk.listeners.contains(name))
			continue;
		Obj<Listener> &listener = walk.listeners[name] = New<Listener>();
		// The name does not tell whether it is an event or a message from the server, so the
		// listener is put on both centres. The destructor takes it off both.
		EventCenter::Listen(name, {listener.Get(), &Listener::OnEvent});
		NetCenter::Listen<&Listener::OnMessage>(name, listener.Get());
	}
}

// From now on "changed" and "event" refer to the next action.
void Walk::ForgetChanges()
{
	// A node that is not there counts as an empty text, because WordsOf would throw for it.
	for(auto &[name, text] : textsBefore)
		text = Find(name) ? WordsOf(name) : "";
	for(auto &[name, listener] : listeners)
		listener->isHeard = false;
	// WhyNoFish shall speak of fish seen near an edge since this action, not of earlier ones.
	fishAtEdge.clear();
}

// On a slow device everything comes some frames later, so a failed step is tried again.
void Walk::StepWhenSeen(const Text &step)
{
	constexpr float PATIENCE_FRAMES = 20;
	constexpr float PAUSE_SECONDS = 0.5f;
	// Frames of up to 0.1 seconds give 2 seconds of patience: four pauses of half a second, thus
	// five tries. If no frame is longer than 0.04 seconds, the patience is 0 and the first failure
	// counts.
	float patienceSeconds = frames.max() > SLOW_FRAME_SECONDS ? frames.max() * PATIENCE_FRAMES : 0;

	for(;;) {
		try {
			Step(step);
			return;
		}
		catch(const Error &) {
			if(patienceSeconds <= 0)
				throw;
			patienceSeconds -= PAUSE_SECONDS;
			Advance(PAUSE_SECONDS);
		}
	}
}

// Tells what is on the screen, and saves a picture of it.
Text Walk::DescribeFailure(const Text &name)
{
	// The picture and the words are taken before RepairAndCheck, so that they show the moment of
	// the failure.
	const Text picture = pictures + "/" + filesystem::path(name).stem().string() + "-failed.png";
	if(stage.window)
		stage.Save(picture);

	Text description = "\non the screen: " + OnTheScreen();
	if(stage.window)
		description += "\npicture: " + picture;
	if(badConnection.HasPatience())
		description += "\n" + badConnection.RepairAndCheck().description;
	return description;
}

Text Walk::TakeWrongGains()
{
	Text wrong;
	for(const Text &fault : gainsReport.TakeFaults())
		wrong += fault + "\n";
	// Nobody here knows what a server elsewhere has given.
	return remoteAddress.empty() ? wrong : "";
}

void Walk::Start(Memory memory)
{
	// The old connection is given up before the game is pointed to a server, so that a second
	// start in one walk does not go on with it.
	NetCenter::UseLocalServer(nullptr);
	NetMonitor::Inst()->Close();
	Deployment::UseServer(remoteAddress.empty() ? contentHost.Url() : remoteAddress);
	if(memory == Memory::NOTHING)
		ForgetDownloads();
	else
		Res::UsePackagedContent();
	Arrange(Me::userId) = 0;

	// NOTHING clears downloads, login and settings. LANGUAGE leaves the downloaded files, clears
	// the login, and writes the language and the consent anew, so the player is not asked for
	// them. EVERYTHING leaves all of these as they are.
	if(memory != Memory::EVERYTHING) {
		Me::ClearLoginInfo();
		Settings::Remove("lang");
		Settings::Remove("userAgreePrivacy");
	}
	if(memory == Memory::LANGUAGE) {
		Settings::SetText("lang", phrases.language);
		Settings::SetInt("userAgreePrivacy", 1);
	}

	stage.Enter("");
}

void Walk::ForgetDownloads()
{
	Res::UsePackagedContent();
	Files::RemoveFolder(Paths::PersistentFile(Global::cdnVer()));
}

// The account describes today, so the clocks go to today, too.
void Walk::LoadAccount(const Text &file)
{
	const Account others(file);
	// Items that the file does not name keep the count they had.
	for(const auto &[itemId, count] : others.ItemCounts())
		server->account.Set(itemId, count);
	server->account.ReplaceSavedValues(others.SavedValues());
	Sandbox::SetStartTime(double(time(nullptr)) - Time::RealTime());
	MatchClocks();
}

// The device's clock goes with the server's, as after a sleep.
void Walk::MoveToMidnight()
{
	// Stops two seconds before midnight, so that the change of day happens while the game runs:
	// with 3600 seconds left it skips 3598.
	Sandbox::SkipTime(double(ServerDay::SecondsLeft(server->Now())) - 2);
	MatchClocks();
}

// The server counts in seconds and the clock in milliseconds. The clock is set to a fixed moment,
// so this has to be called again after each jump of the server's time.
void Walk::MatchClocks() const { Clock::Freeze(int64_t(server->Now() * 1000)); }

void Walk::Wander(float seconds, unsigned seed, const Text &how, const Text &names, const Text &end)
{
	MonkeyTester::Preference preference = MonkeyTester::Preference::ANYTHING;
	// "only" restricts him to the names, and any other word makes him prefer them. Without a word
	// he does anything.
	if(!how.empty())
		preference = how == "only" ? MonkeyTester::Preference::ONLY : MonkeyTester::Preference::MOSTLY;
	// Roaming ends early once the state `end` holds; an empty `end` lets him use the whole time.
	const Text trouble = MonkeyTester(*this, seed, preference, names).Roam(seconds, [&] { return !end.empty() && Holds(end); });
	if(!trouble.empty())
		throw Error(trouble);

	// He may have opened windows over reels that still turn: he closes them to read what he gets.
	constexpr int MAX_WINDOWS = 4;
	constexpr float LOOK_SECONDS = 3;
	for(int i = 0; i < MAX_WINDOWS && Popup::IsAnyOpen() && gainsReport.HasUntold(); ++i) {
		Input::PressBack();
		Advance(LOOK_SECONDS);
	}
}

// The servers run in turn with the game, and so do the threads that carry messages through sockets.
float Walk::Frame()
{
	// This frame takes the length drawn last time, and the next length is drawn now. Advance needs
	// to know it in advance to decide whether one more frame fits.
	const float seconds = exchange(frameSeconds, frames(rng));
	if(!remoteAddress.empty()) {
		// A server elsewhere lives in real time, so the frame waits until it is due. No reports
		// are fed on this path.
		this_thread::sleep_until(lastFrameTime += chrono::microseconds(llround(seconds * 1e6f)));
		// After a long stall the due time is moved up to one second ago. Without this, the game
		// would race through all missed frames without a pause.
		lastFrameTime = max(lastFrameTime, chrono::steady_clock::now() - 1s);
		stage.frame(seconds);
		return seconds;
	}

	stage.frame(seconds);
	// The reports look before the servers move on, so they judge the state that this frame has
	// left.
	legibility.Inspect(stage);
	heroReport.Inspect(stage);
	messageReport.Inspect();
	coverReport.Inspect(stage);
	sceneReport.Inspect();
	sheets.Inspect(stage);
	gainsReport.Inspect();
	actionTrace.Inspect();

	gameServer.Update();
	contentHost.Update();
	if(gameServer.HasClients() || contentHost.HasClients())
		Threads::WaitForOthers();
	return seconds;
}

void Walk::Advance(float seconds)
{
	// Runs at least one frame and stops at the frame nearest to the wanted time. With frames of
	// 0.04 seconds, 0.11 takes three of them (0.12) and 0.09 takes two (0.08).
	do
		seconds -= Frame();
	while(seconds > frameSeconds / 2);
}

void Walk::Wait(const function<bool()> &condition, float patienceSeconds)
{
	// The condition is tested before the first frame, so a state that holds already costs no time,
	// and once more after the patience has run out.
	for(float waited = 0; !condition(); waited += Frame()) {
		if(waited > patienceSeconds)
			throw Error("too much time went by");
	}
}

void Walk::FixFrames(float seconds)
{
	frames = uniform_real_distribution(seconds, seconds);
	// The next length has been drawn already; without this line one more frame would have the old
	// one.
	frameSeconds = seconds;
}

bool Walk::Holds(const Text &state)
{
	if(state == "settled")
		return IsWalletSettled();
	if(state == "quiet")
		return !TableStage::IsTaken() && !BigWins::IsAnyShown();

	const size_t space = state.find(' ');
	const Text kind = state.substr(0, space);
	const Text rest = space == Text::npos ? "" : state.substr(space + 1);
	// A single word is the name of a node or the words on it, even if it is also a kind, such as
	// "fish".
	if(rest.empty())
		return bool(Find(state));

	if(kind == "scene")
		return ActiveScene() == rest;
	if(kind == "view") {
		for(int i = 0; i < Popup::GetListViewCount(); ++i) {
			if(Popup::GetViewName(i) == rest)
				return true;
		}
		return false;
	}
	// The listener must have been made by ListenForEvents before the steps began; at() throws for
	// a name that was not announced.
	if(kind == "event")
		return listeners.at(rest)->isHeard;
	if(kind == "text")
		return bool(TextWith(rest));

	if(kind == "fish") {
		try {
			PointOfFish(stoi(rest));
			return true;
		}
		catch(const NoneError &) {
			return false;
		}
	}

	if(kind == "able")
		return IsAble(rest);
	// Turns round whatever follows: "no view shop" holds when "view shop" does not.
	if(kind == "no")
		return !Holds(rest);
	// Reached when the first word is no kind, as in "7th cell/icon".
	return bool(Find(state));
}

// The words may also be those of a node, after its name. Windows may have nodes of the same name.
Ref<LabelBase> Walk::TextWith(const Text &words)
{
	// "btnTake Take it" is split into the name btnTake and the words "Take it". For a single word
	// find gives npos; min turns that into the length, and `own` stays empty.
	const size_t end = min(words.find(' '), words.size());
	const Text name = words.substr(0, end), own = words.substr(min(end + 1, words.size()));
	if(Ref<Node> node = own.empty() ? nullptr : Find(name)) {
		if(Ref<LabelBase> text = TextOf(*node); text && phrases.Means(text->text, own))
			return text;
	}

	if(UI::canvas()) {
		for(Ref<LabelBase> text : UI::canvas()->FindAll<LabelBase>()) {
			// The painter lists no areas of texts that touches pass through.
			if(!text->takesTouches && phrases.Mentions(text->text, words))
				return text;
			if(!own.empty() && phrases.Means(text->text, own) && BelongsTo(name, *text))
				return text;
		}
	}
	for(const TouchArea &area : stage.painter.TouchAreas()) {
		if(auto *text = dynamic_cast<LabelBase *>(area.owner.Get()); text && text->node->IsLive() && phrases.Mentions(text->text, words))
			return text->node->Get<LabelBase>();
	}
	return nullptr;
}

bool Walk::IsWalletSettled()
{
	// All three currencies must agree between the game and the local server, so this is false
	// while the game still shows an older amount.
	return HandlerPlayerProperty::gold() == server->account.Coins() &&
		HandlerPlayerProperty::diamond() == server->account.Count(CurrencyId::DIAMONDS) &&
		HandlerPlayerProperty::conch() == server->account.Count(CurrencyId::COUPONS);
}

bool Walk::IsAble(const Text &what) const
{
	Ref<Node> node = Find(what);
	// A button that would answer but lies below something else is not able: a click on its place
	// has to arrive at this very node.
	return node && node->Get<Button>() && node->Get<Button>()->interactable && Touch::ClickTargetAt(Touch::ToScreen(*node)) == node;
}

Ref<Node> Walk::Find(const Text &what) const
{
	// "7th cell/icon" counts from the first node of that name.
	if(smatch part; regex_match(what, part, regex("([0-9]+)(?:st|nd|rd|th) (\\w+)(?:/(.+))?"))) {
		Ref<Node> first = FindByName(part[2]);
		// If the first cell is child 2 of its parent, the 7th is child 2 + 7 - 1 = 8. The names of
		// the nodes between are not compared, so the cells have to stand side by side.
		const int index = first ? first->SiblingIndex() + stoi(part[1]) - 1 : 0;
		Ref<Node> found = first && index < first->Parent()->ChildCount() ? first->Parent()->Child(index) : nullptr;
		return found && part[3].matched ? found->Find(part[3]) : found;
	}

	const size_t slash = what.find('/');
	Ref<Node> node = FindByName(what.substr(0, slash));
	if(node && slash != Text::npos)
		node = node->Find(what.substr(slash + 1));
	// If there is no such node, or it is not live, `what` is taken for the words of a text on the
	// screen.
	if(node && node->IsLive())
		return node;

	for(const TouchArea &area : stage.painter.TouchAreas()) {
		if(auto *text = dynamic_cast<LabelBase *>(area.owner.Get()); text && text->node->IsLive() && phrases.Means(text->text, what))
			return text->node;
	}
	return nullptr;
}

Ref<Node> Walk::Require(const Text &what) const
{
	if(Ref<Node> node = Find(what))
		return node;
	throw NoneError(what + " is not there");
}

Ref<LabelBase> Walk::UppermostTextOf(const Text &name) const
{
	Ref<LabelBase> uppermost;
	for(Ref<LabelBase> text : UI::canvas() ? UI::canvas()->FindAll<LabelBase>() : SharedList<Ref<LabelBase>>()) {
		// Later matches replace earlier ones, so the last in the order of FindAll is returned;
		// null if there is none.
		if(BelongsTo(name, *text))
			uppermost = text;
	}
	return uppermost;
}

Text Walk::WordsOf(const Text &what) const
{
	Ref<LabelBase> text = TextOf(*Require(what));
	return text ? text->text : "";
}

// The value of a field that any component of the node has.
Text Walk::Value(const Text &path) const
{
	// "gift/btnTake.interactable" asks the node gift/btnTake for its field interactable. The first
	// component with such a field answers.
	const size_t dot = path.rfind('.');
	Ref<Node> node = Require(path.substr(0, dot));
	for(Ref<Component> component : node->GetAll<Component>()) {
		if(const Field *field = Class::Of(*component).FindField(path.substr(dot + 1)))
			return field->Get(*component).ToText();
	}
	throw NoneError("nothing on it has such a field");
}

// Lists the buttons with their words, then the other texts.
Text Walk::OnTheScreen() const
{
	Text buttons, texts;
	for(const TouchArea &area : stage.painter.TouchAreas()) {
		Component *owner = area.owner.Get();
		if(!owner || !owner->node->IsLive())
			continue;

		const Vec2 at = Touch::ToScreen(*owner->node);
		Ref<Node> clicked = Touch::ClickTargetAt(at);
		auto *text = dynamic_cast<LabelBase *>(owner);
		// A button is listed if a click on its place arrives at it, and a text if nothing there
		// can be clicked and no other node lies over it. So covered things are left out, and the
		// words of a button do not appear twice.
		if(dynamic_cast<ClickHook *>(owner) && clicked == owner->node) {
			Ref<LabelBase> words = TextOf(*owner->node);
			buttons += owner->node->name + (words ? " \"" + words->text + "\"" : "") + ", ";
		}
		else if(text && !text->text.empty() && !clicked && Touch::NodeAt(at) == owner->node)
			texts += "\"" + text->text + "\", ";
	}
	return buttons + texts + "scene " + ActiveScene();
}

vector<pair<Ref<Node>, Vec2>> Walk::Buttons() const
{
	vector<pair<Ref<Node>, Vec2>> buttons;
	for(const TouchArea &area : stage.painter.TouchAreas()) {
		if(!area.owner || !dynamic_cast<ClickHook *>(area.owner.Get()))
			continue;
		Ref<Node> node = area.owner->node;
		if(!node || !node->IsLive())
			continue;

		const Vec2 at = Finger::MiddleOf(*node);
		// Buttons below a window are left out; the others come with the point at which to tap
		// them.
		if(Touch::ClickTargetAt(at) == node)
			buttons.emplace_back(node, at);
	}
	return buttons;
}

// The middle of a node that a finger can reach, or a point given as parts of the screen.
Vec2 Walk::Point(const Text &words) const
{
	// On a screen of 1920 x 1080, "0.5 0.25" is the point (960, 270).
	if(smatch part; regex_match(words, part, regex("([0-9.]+) ([0-9.]+)")))
		return {stof(part[1]) * Screen::Pixels().x, stof(part[2]) * Screen::Pixels().y};
	if(words == "fish")
		return PointOfFish();
	if(smatch part; regex_match(words, part, regex("fish ([0-9]+)")))
		return PointOfFish(stoi(part[1]));

	// Require throws if nothing has this name. A node that is there but cannot be reached gets a
	// second chance below, since another window may have one of the same name. `above` then tells
	// what covers the first one, which gives the caller a CoveredError instead of a plain Error.
	Ref<Node> node = Require(words), above;
	if(optional<Vec2> at = Finger::Reach(node, above))
		return *at;
	if(optional<Vec2> at = PointOfUppermost(words))
		return *at;
	if(above)
		throw CoveredError("it lies below " + above->name);
	throw Error("it is out of reach");
}

// Of several nodes with that name, or those words, the uppermost one that a finger can reach.
optional<Vec2> Walk::PointOfUppermost(const Text &words) const
{
	const size_t slash = min(words.find('/'), words.size());
	const auto &areas = stage.painter.TouchAreas();
	// Goes through the areas from the last to the first, as what is painted later lies on top.
	for(auto area = areas.rbegin(); area != areas.rend(); ++area) {
		// Climbs from the area to its ancestors, because the wanted name may belong to a node that
		// has no area of its own. Words are compared at the label itself, not at the nodes above
		// it.
		for(Ref<Node> node = area->owner ? area->owner->node : nullptr; node; node = node->Parent()) {
			const bool isText = dynamic_cast<LabelBase *>(area->owner.Get()) && node == area->owner->node;
			if(node->name != words.substr(0, slash) && !(isText && phrases.Means(TextOf(*node)->text, words)))
				continue;

			// For "cell/icon" the name cell is looked for first, and then the icon in it. If a
			// finger cannot reach that one, the search goes on with the next.
			Ref<Node> part = slash < words.size() ? node->Find(words.substr(slash + 1)) : node, above;
			if(optional<Vec2> at = part && part->IsLive() ? Finger::Reach(part, above) : nullopt)
				return at;
		}
	}
	return nullopt;
}

// The most valuable fish of that kind that can be seen whole; without a kind, of all but the fish that the player has locked already.
int Walk::BestFish(optional<int> kind, bool isForFinger) const
{
	// Fish nearer to an edge may lie below a button, or leave.
	constexpr float SIDE_MARGIN = 190, UPPER_MARGIN = 140;
	// The table's own TouchEngine may lie over a fish, since it is what takes the shot; any other
	// node would catch the finger.
	auto isFree = [](Vec2 position) {
		Ref<Node> above = Touch::NodeAt(Position::UI2Screen(position));
		return !above || above->Get<TouchEngine>();
	};

	const PlayerInfo *me = Game::players.Me();
	if(!GameView::inst || !me)
		throw NoneError("this is no fish table: enter game");

	// Starting at -1 lets a fish with a score of 0 win, too. The id 0 stands for none, and among
	// equal scores the first fish stays.
	int bestScore = -1, bestFishId = 0;
	for(Ref<FishNode> fish : GameView::GetFishesInScreen()) {
		const Vec2 position = *GameView::GetFishPosUI(fish->fishId());
		const Vec2 half = Position::SizeUI() * 0.5f;
		const int score = Config::fishes.Get(fish->fishResId(), &Config::Fish::score);
		const bool isWanted = kind ? fish->fishResId() == kind : fish->fishId() != me->lockFishId();
		// Positions count from the middle of the screen. With a half size of 960 x 540, a fish is
		// taken if x is within 770 and y within 400 on either side.
		const bool isWhole = abs(position.x) < half.x - SIDE_MARGIN && abs(position.y) < half.y - UPPER_MARGIN;
		// Noted for fish of any kind, wanted or not, so that WhyNoFish can tell a fish near an
		// edge from one that is missing.
		if(!isWhole)
			fishAtEdge.insert(fish->fishResId());
		if(score > bestScore && isWanted && isWhole && (!isForFinger || isFree(position))) {
			bestScore = score;
			bestFishId = fish->fishId();
		}
	}

	if(!bestFishId)
		throw NoneError(kind ? WhyNoFish(*kind) : "no fish there");
	return bestFishId;
}

Text Walk::WhyNoFish(int kind) const
{
	const Text name = to_string(kind);
	// The advice depends on what BestFish has noted: a kind near the edge needs time or another
	// track, while a missing kind has to be sent first.
	if(fishAtEdge.contains(kind)) {
		return name + " swims near an edge, where a finger would miss it: wait fish " + name +
			" waits longer, and other tracks lead elsewhere";
	}
	return "no " + name + " is there: fish TRACK sends one, and wait fish " + name + " waits for it";
}

// BestFish throws if there is no fish and otherwise picks one that is on the screen now, so its
// position can be read without a test.
Vec2 Walk::PointOfFish(optional<int> kind) const { return Position::UI2Screen(*GameView::GetFishPosUI(BestFish(kind, true))); }
}
