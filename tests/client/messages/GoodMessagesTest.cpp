/*
 * Runs two tests for each file in sandbox/messages: one delivers the message and compares the
 * client with what the file promises, the other delivers a refusal and expects that nothing
 * changes. Both begin with Prepare(), which sets up scene, player and earlier messages. The first
 * test then spoils the values, notes them, listens to events and clears requests and log before it
 * receives the message. Values and events are compared at once, windows and texts after a short
 * run, and payments last, as their shows take long.
 */
#include "client/core/EventCenter.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "client/ui/windows/UI.h"
#include "client/wallet/HandlerPlayerProperty.h"
#include "engine/core/Clock.h"
#include "engine/reflect/Reflect.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "engine/system/Settings.h"
#include "engine/ui/Label.h"
#include "sandbox/Sandbox.h"
#include "tests/stage/RequestRecorder.h"
#include "tests/stage/Stage.h"

using namespace std;
using namespace Rivu;

namespace {
const Text MESSAGES = Paths::Root() + "sandbox/messages/";

vector<Text> Names()
{
	// Only the stem is kept and ReadFile() adds .json again, so the directory must hold nothing
	// but such files.
	vector<Text> names;
	for(const auto &file : filesystem::directory_iterator(MESSAGES))
		names.push_back(file.path().stem());
	// A directory is listed in no fixed order; sorting keeps the order of the tests stable.
	ranges::sort(names);
	return names;
}

Json ReadFile(const Text &name) { return Json::Parse(Files::ReadText(MESSAGES + name + ".json")); }

struct EventListener : Shared {
	// Uses this->event because the parameter of the same name has been moved from.
	explicit EventListener(Text event) : event(std::move(event)) { EventCenter::Listen(this->event, {this, &EventListener::Hear}); }
	void Hear(Args args) { heard.push_back(Json::FromValue(args)); }
	void Ignore() { EventCenter::Ignore(event, {this, &EventListener::Hear}); }
	Text event;
	vector<Json> heard;
};

// A member such as "Me.name", or a call such as "Bag.Count(3101)".
struct Value {
	// For "Bag.Count(3101)" the dot is at 3 and the bracket at 9: owner "Bag", name "Count", and
	// "[3101]" is parsed as the arguments. Without a bracket, open is the length of the path, so
	// the name reaches to its end.
	explicit Value(const Text &path)
	{
		const size_t dot = path.find('.');
		const size_t open = min(path.find('('), path.size());
		owner = path.substr(0, dot);
		name = path.substr(dot + 1, open - dot - 1);
		if(open < path.size()) {
			// Set even for "()", which is a call without arguments and not a member.
			args.emplace();
			for(const Json &arg : Json::Parse("[" + path.substr(open + 1, path.size() - open - 2) + "]").Items())
				args->Add(arg.IsText() ? Variant(arg.ToText()) : Variant(arg.As<int64_t>()));
		}
	}

	Json Get() const { return Json::FromValue(args ? CallStatic(owner, name, *args) : GetStatic(owner, name)); }

	// A member that follows from others can only be read.
	bool CanBeSet() const
	{
		// An unknown class or member counts as one that can be set; a call never does.
		const Class *type = Class::ByName(owner);
		const StaticMember *member = type ? type->FindStatic(name) : nullptr;
		return !args && (!member || member->set);
	}

	Text Path() const { return owner + "." + name; }

	Text owner, name;
	// None for a member.
	optional<Args> args;
};

// A value that a message has to change.
class ExpectedChange {
public:
	// The file has the new value, "+5" for an increase, or "~5" for about so much.
	ExpectedChange(const Text &path, const Json &written) : value(path), wanted(written)
	{
		// A text that begins with + or ~ is always taken as a change, so such a text cannot be
		// expected literally.
		const Text text = written.ToText();
		if(text.starts_with("+"))
			kind = GROWS_BY;
		else if(text.starts_with("~"))
			kind = COMES_NEAR;
		if(kind != BECOMES)
			wanted = stod(text.substr(1));
	}

	// Changes the value: one that was right before proves nothing.
	void Spoil() const
	{
		// An increase is measured from the value before, so any start will do.
		if(kind == GROWS_BY || !value.CanBeSet())
			return;
		switch(wanted.GetKind()) {
			case Json::BOOL: return SetStatic(value.owner, value.name, !wanted.As<bool>());
			// A wanted 7 is spoilt to 0, a wanted 0 to 1.
			case Json::INT: return SetStatic(value.owner, value.name, wanted.As<int64_t>() ? 0 : 1);
			// Twice the tolerance lies outside what Check() accepts: "~5" is spoilt to 7, while 4
			// to 6 would pass.
			case Json::REAL: return SetStatic(value.owner, value.name, wanted.As<double>() + 2 * TOLERANCE);
			case Json::TEXT: return SetStatic(value.owner, value.name, "spoilt");
			default: return SetStatic(value.owner, value.name, Args());
		}
	}

	// Has to be called before Check() of an increase and before ExpectNone(), which both compare
	// with this value.
	void NoteValueBefore() { before = value.Get(); }

	void Check() const
	{
		const Json now = value.Get();
		switch(kind) {
			// Compares the written form, so that whole lists and objects can be expected too.
			case BECOMES: EXPECT_EQ(now.Dump(), wanted.Dump()) << value.Path(); break;
			case GROWS_BY: EXPECT_EQ(now.As<int64_t>() - before.As<int64_t>(), wanted.As<int64_t>()) << value.Path(); break;
			case COMES_NEAR: EXPECT_NEAR(now.As<double>(), wanted.As<double>(), TOLERANCE) << value.Path(); break;
		}
	}

	void ExpectNone() const { EXPECT_EQ(value.Get().Dump(), before.Dump()) << value.Path(); }

private:
	// The server's clock is only known to about a second.
	static constexpr double TOLERANCE = 1;

	Value value;
	enum { BECOMES, GROWS_BY, COMES_NEAR } kind = BECOMES;
	Json wanted, before{};
};

bool IsRead(const Text &words)
{
	if(UI::canvas()) {
		for(Ref<LabelBase> text : UI::canvas()->FindAll<LabelBase>()) {
			// Part of a label is enough, but its node has to be live.
			if(text->node->IsLive() && text->text.find(words) != Text::npos)
				return true;
		}
	}
	return false;
}

bool IsOpen(const Text &view)
{
	for(int i = 0; i < Popup::GetListViewCount(); ++i) {
		if(Popup::GetViewName(i) == view)
			return true;
	}
	// A view that is not in the popup's list counts as open if a live node has its name.
	return FindByName(view) && FindByName(view)->IsLive();
}
}

// Checks what the files in sandbox/messages promise; sandbox/README.md explains their format.
struct GoodMessagesTest : testing::TestWithParam<Text> {
	// The device's clock is right.
	GoodMessagesTest() { Clock::Freeze(int64_t(server->Now() * 1000)); }

	// Runs before the members are destroyed, so the game is released while stage, server and
	// recorder still exist.
	~GoodMessagesTest() override { Game::Release(); }

	// Enters the scene in which the file's message is heard, and hears those that come before it.
	void Prepare(const Json &file)
	{
		stage.SkipFrames();
		// The recorder takes the client's requests from here on, so the test itself has to send
		// answers such as user_info.
		NetCenter::UseLocalServer(recorder);
		stage.Enter(file.At("at") ? file.At("at").ToText() : "lobby");
		server->SendAnswerFile("user_info", {});
		App::Run(0.1f);
		server->Update();

		if(Json before = file.At("after")) {
			for(const Json &name : before.Items())
				ReceiveMessage(name.ToText());
		}
		App::Run(0.1f);
	}

	static vector<ExpectedChange> SpoilValues(const Json &changes)
	{
		vector<ExpectedChange> expected;
		for(const auto &[path, wanted] : changes.Members())
			expected.emplace_back(path, wanted).Spoil();
		// A second loop, because a value may follow from another one that is spoilt after it.
		for(ExpectedChange &change : expected)
			change.NoteValueBefore();
		return expected;
	}

	// The events are a list, or the members of an object.
	static vector<Obj<EventListener>> ListenTo(const Json &events)
	{
		vector<Obj<EventListener>> listeners;
		if(events.IsObject()) {
			for(const auto &[event, args] : events.Members())
				listeners.push_back(New<EventListener>(event));
		}
		else if(events) {
			for(const Json &event : events.Items())
				listeners.push_back(New<EventListener>(event.ToText()));
		}
		return listeners;
	}

	static void ExpectHeard(const vector<Obj<EventListener>> &listeners, size_t times)
	{
		for(const Obj<EventListener> &listener : listeners) {
			EXPECT_EQ(listener->heard.size(), times) << listener->event;
			// Later events no longer count, but what was heard stays readable for the comparison
			// of arguments.
			listener->Ignore();
		}
	}

	// Compares the requests, windows and texts of the client with those in the file.
	void ExpectShown(const Json &file) const
	{
		auto each = [&](const char *member, auto condition) {
			for(const Json &item : file.At(member).ItemsOrSelf())
				EXPECT_TRUE(condition(item.ToText())) << member << " " << item.ToText();
		};
		// Exactly once: a request that is sent twice fails as well.
		each("asks", [&](const Text &request) { return ranges::count(recorder->requests, request) == 1; });
		each("opens", &IsOpen);
		each("shows", &IsRead);
	}

	void ReceiveMessage(const Text &name)
	{
		Json written = server->BookMessage(name);
		if(!written.IsArray())
			return NetCenter::Deliver(written);
		for(const Json &message : written.Items()) {
			// Tells which message of a list cannot be read; the list is delivered in its own
			// order.
			EXPECT_TRUE(MsgBase::Convert(Utils::GetCmdAction(message), message)) << message.Dump();
			NetCenter::Deliver(message);
		}
	}

	// The server sends the new balance, or the client has to ask for it. Until all rewards are shown, the wallet may hold less, never more.
	void ExpectPaidOnce(const Json &pays)
	{
		// Read once before the wait, so the sandbox's account must already include the payment by
		// now.
		const int64_t coins = server->account.Coins();
		const int64_t diamonds = server->account.Count(CurrencyId::DIAMONDS);
		// All shows of rewards are over by then.
		constexpr float SHOW_SECONDS = 90;
		constexpr float ANSWER_SECONDS = 0.6f, FRAME_SECONDS = 0.3f;

		// Makes 300 frames of 0.3 s. The first two are not compared, which leaves time for an
		// answer to arrive.
		for(float waited = 0; waited < SHOW_SECONDS; waited += FRAME_SECONDS) {
			// Removes all equal requests and answers them once.
			if(erase(recorder->requests, "user_info"))
				server->SendAnswerFile("user_info", {});
			server->Update();
			App::RunFrame(FRAME_SECONDS);
			if(waited < ANSWER_SECONDS)
				continue;
			ASSERT_LE(HandlerPlayerProperty::gold(), coins) << "coins are counted twice after " << waited << " s";
			ASSERT_LE(HandlerPlayerProperty::diamond(), diamonds) << "diamonds are counted twice after " << waited << " s";
		}

		EXPECT_EQ(HandlerPlayerProperty::gold(), coins);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), diamonds);
		if(pays.Has("user:conch"))
			EXPECT_EQ(HandlerPlayerProperty::conch(), server->account.Count(CurrencyId::COUPONS));

		// The pirates' board is a page in other content, which reports the reward itself.
		for(const Text &line : Log::TakeLines()) {
			EXPECT_FALSE(line.starts_with("paid without a word") && GetParam().find("pirate") == Text::npos)
				<< "whoever hears it has to tell what it pays: " << line;
		}
	}

	// Declared first, so it is there before server and recorder are made and goes after them.
	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Obj<RequestRecorder> recorder = New<RequestRecorder>();
};

TEST_P(GoodMessagesTest, HaveTheirExpectedEffects)
{
	SCOPED_TRACE("sandbox/messages/" + GetParam() + ".json:1");
	const Json file = ReadFile(GetParam());
	Prepare(file);
	const Json changes = file.At("changes") ? file.At("changes") : Json::Object();
	const Json raises = file.At("raises");
	const vector<ExpectedChange> expected = SpoilValues(changes);
	const vector<Obj<EventListener>> listeners = ListenTo(raises);
	// These events must not be raised at all.
	const vector<Obj<EventListener>> quiet = ListenTo(file.At("keeps"));

	// Prepare() has caused requests and log lines of its own, which must not count for this
	// message.
	recorder->requests.clear();
	Log::TakeLines();
	const int lastHold = Wallet::lastId();
	ReceiveMessage(GetParam());
	// The first call takes over what was posted.
	for(int call = 0; call < 2; ++call)
		EventCenter::Update();

	for(const ExpectedChange &change : expected)
		change.Check();
	ExpectHeard(listeners, 1);
	ExpectHeard(quiet, 0);
	for(const Obj<EventListener> &listener : listeners) {
		// Only the object form gives arguments to compare. An event that was not heard has already
		// failed in ExpectHeard(), and heard[0] would not exist.
		if(raises.IsObject() && !listener->heard.empty())
			EXPECT_EQ(listener->heard[0].Dump(), raises.At(listener->event).Dump()) << listener->event;
	}
	// An unchanged last id means that the message has made the wallet wait for nothing new.
	if(!file.At("pays") && changes.IsEmpty()) {
		EXPECT_EQ(Wallet::lastId(), lastHold) << "it says that it pays nothing, and yet the wallet waits for something: what other "
												 "seats win is no gain of the player's, see client/fish/table/TableGains.cpp";
	}

	// Windows and texts get a few frames to appear; the values above had to be right without them.
	App::Run(0.1f);
	ExpectShown(file);
	for(const Text &line : Log::TakeLines())
		EXPECT_FALSE(Log::IsError(line)) << line;
	if(Json pays = file.At("pays"))
		ExpectPaidOnce(pays);
}

// The server may refuse each order, with a code and nothing else.
TEST_P(GoodMessagesTest, ChangeNothingWhenRefused)
{
	// These can be refused too, though their files need not have an "answers" member.
	const set<Text> ORDERS{"gup", "wpForge", "game_chgGunCrg", "fish_benefits_get"};
	const Json file = ReadFile(GetParam());
	const Json message = server->ExampleMessage(GetParam());
	// Lists, and messages that answer no request, pass without a comparison.
	if(message.IsArray() || (!file.Has("answers") && !ORDERS.contains(GetParam())))
		return;
	SCOPED_TRACE("sandbox/messages/" + GetParam() + ".json:1");
	Prepare(file);
	// Not spoilt here: a refusal has to leave whatever Prepare() has brought about.
	vector<ExpectedChange> changes;
	if(const Json changed = file.At("changes")) {
		for(const auto &[path, wanted] : changed.Members())
			changes.emplace_back(path, wanted).NoteValueBefore();
	}

	Json refusal{{"code", Sandbox::REFUSED}};
	// Copied from the example where it has them; everything else in its result is left out.
	for(const char *name : {"action", "gameId", "userId", "seatId"}) {
		if(message.At("result").Has(name))
			refusal.Set(name, message.At("result").At(name));
	}
	const int lastHold = Wallet::lastId();
	NetCenter::Deliver({{"cmd", message.At("cmd")}, {"result", refusal}});
	App::Run(0.1f);

	for(const ExpectedChange &change : changes)
		change.ExpectNone();
	EXPECT_EQ(Wallet::lastId(), lastHold) << "the wallet waits for a gain";
	for(const Json &view : file.At("opens").ItemsOrSelf())
		EXPECT_FALSE(IsOpen(view.ToText())) << view.ToText();
}

INSTANTIATE_TEST_SUITE_P(Every, GoodMessagesTest, testing::ValuesIn(Names()), [](const auto &info) {
	Text name = info.param;
	// A test's name may only have letters, digits and underscores: "a-b" becomes "a_b". Files that
	// differ only in other signs would get the same name.
	ranges::replace_if(name, [](char c) { return !isalnum(uint8_t(c)); }, '_');
	return name;
});

TEST(GoodMessages, PromiseOnlyWhatIsChecked)
{
	// A misspelt member would otherwise go unnoticed, as no test would ever look at it. A new kind
	// of promise needs its check above and its name here.
	const set<Text> PROMISES{"answers", "params", "message", "pays", "at", "after", "changes", "raises", "keeps", "asks", "opens", "shows"};
	for(const Text &name : Names()) {
		for(const auto &[promise, value] : ReadFile(name).Members())
			EXPECT_TRUE(PROMISES.contains(promise)) << name << ": " << promise;
	}
}
