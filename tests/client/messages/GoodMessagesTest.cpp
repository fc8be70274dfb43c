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
	vector<Text> names;
	for(const auto &file : filesystem::directory_iterator(MESSAGES))
		names.push_back(file.path().stem());
	ranges::sort(names);
	return names;
}

struct EventListener : Shared {
	explicit EventListener(Text event) : event(std::move(event)) { EventCenter::Listen(this->event, {this, &EventListener::Hear}); }
	void Hear(Args args) { heard.push_back(Json::FromValue(args)); }
	void Ignore() { EventCenter::Ignore(event, {this, &EventListener::Hear}); }
	Text event;
	vector<Json> heard;
};

// A member such as "Me.name", or a call such as "Bag.Count(3101)".
struct Value {
	explicit Value(const Text &path)
	{
		const size_t dot = path.find('.');
		const size_t open = min(path.find('('), path.size());
		owner = path.substr(0, dot);
		name = path.substr(dot + 1, open - dot - 1);
		if(open < path.size()) {
			args.emplace();
			for(const Json &arg : Json::Parse("[" + path.substr(open + 1, path.size() - open - 2) + "]").Items())
				args->Add(arg.IsText() ? Variant(arg.ToText()) : Variant(arg.As<int64_t>()));
		}
	}

	Json Get() const { return Json::FromValue(args ? CallStatic(owner, name, *args) : GetStatic(owner, name)); }

	// Changes the value: one that was right before proves nothing.
	void Spoil(const Json &right) const
	{
		if(args || right.ToText().starts_with("+"))
			return;
		// One that follows from others can't be written.
		const Class *type = Class::ByName(owner);
		if(const StaticMember *member = type ? type->FindStatic(name) : nullptr; member && !member->set)
			return;
		switch(right.GetKind()) {
			case Json::BOOL: return SetStatic(owner, name, !right.As<bool>());
			case Json::INT: return SetStatic(owner, name, right.As<int64_t>() ? 0 : 1);
			case Json::REAL: return SetStatic(owner, name, right.As<double>() + 1);
			case Json::TEXT: return SetStatic(owner, name, "spoilt");
			default: return SetStatic(owner, name, Args());
		}
	}

	Text Path() const { return owner + "." + name; }

	Text owner, name;
	// None for a member.
	optional<Args> args;
};

// A value that a message has to change.
struct ExpectedChange {
	Value value;
	// The new value, or "+5" for an increase.
	Json right;
	Json before{};
};

bool IsRead(const Text &words)
{
	if(UI::canvas()) {
		for(Ref<LabelBase> text : UI::canvas()->FindAll<LabelBase>()) {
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
	return FindByName(view) && FindByName(view)->IsLive();
}
}

// Checks what the files in sandbox/messages promise; sandbox/README.md explains their format.
struct GoodMessagesTest : testing::TestWithParam<Text> {
	// The device's clock is right.
	GoodMessagesTest() { Clock::Freeze(int64_t(server->Now() * 1000)); }

	~GoodMessagesTest() override { Game::Release(); }

	// Enters the scene in which the file's message is heard, and hears those that come before it.
	void Prepare(const Json &file)
	{
		stage.SkipFrames();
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
		for(const auto &[path, right] : changes.Members()) {
			expected.push_back({.value = Value(path), .right = right});
			expected.back().value.Spoil(right);
		}
		for(ExpectedChange &change : expected)
			change.before = change.value.Get();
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

	static void ExpectChanged(const vector<ExpectedChange> &changes)
	{
		for(const auto &[value, right, before] : changes) {
			const Json current = value.Get();
			if(right.ToText().starts_with("+"))
				EXPECT_EQ(current.As<int64_t>() - before.As<int64_t>(), stoll(right.ToText())) << value.Path();
			// The server's clock is only known to about a second.
			else if(right.ToText().starts_with("~"))
				EXPECT_NEAR(current.As<double>(), stod(right.ToText().substr(1)), 1) << value.Path();
			else
				EXPECT_EQ(current.Dump(), right.Dump()) << value.Path();
		}
	}

	static void ExpectHeard(const vector<Obj<EventListener>> &listeners, size_t times)
	{
		for(const Obj<EventListener> &listener : listeners) {
			EXPECT_EQ(listener->heard.size(), times) << listener->event;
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
			EXPECT_TRUE(MsgBase::Convert(Utils::GetCmdAction(message), message)) << message.Dump();
			NetCenter::Deliver(message);
		}
	}

	// The server sends the new balance, or the client has to ask for it. Until all rewards are shown, the wallet may hold less, never more.
	void ExpectPaidOnce(const Json &pays)
	{
		const int64_t coins = server->account.Coins();
		const int64_t diamonds = server->account.Count(Account::DIAMONDS);
		constexpr float ANSWER_SECONDS = 0.6f;

		for(float waited = 0; waited < 90; waited += 0.3f) {
			if(erase(recorder->requests, "user_info"))
				server->SendAnswerFile("user_info", {});
			server->Update();
			App::RunFrame(0.3f);
			if(waited < ANSWER_SECONDS)
				continue;
			ASSERT_LE(HandlerPlayerProperty::gold(), coins) << "coins are counted twice after " << waited << " s";
			ASSERT_LE(HandlerPlayerProperty::diamond(), diamonds) << "diamonds are counted twice after " << waited << " s";
		}

		EXPECT_EQ(HandlerPlayerProperty::gold(), coins);
		EXPECT_EQ(HandlerPlayerProperty::diamond(), diamonds);
		for(const auto &[itemName, count] : pays.Members()) {
			if(itemName == "user:conch")
				EXPECT_EQ(HandlerPlayerProperty::conch(), server->account.Count(itemName));
		}

		// The pirates' board is a page in other content, which reports the reward itself.
		for(const Text &line : Log::TakeLines()) {
			EXPECT_FALSE(line.starts_with("paid without a word") && GetParam().find("pirate") == Text::npos)
				<< "whoever hears it has to tell what it pays: " << line;
		}
	}

	Stage stage;
	Obj<Sandbox> server = New<Sandbox>();
	Obj<RequestRecorder> recorder = New<RequestRecorder>();
};

TEST_P(GoodMessagesTest, HaveTheirExpectedEffects)
{
	SCOPED_TRACE("sandbox/messages/" + GetParam() + ".json:1");
	ifstream in(MESSAGES + GetParam() + ".json");
	const Json file = Json::Parse(Text(istreambuf_iterator<char>(in), {}));
	const set<Text> PROMISES{"answers", "params", "message", "pays", "at", "after", "changes", "raises", "keeps", "asks", "opens", "shows"};
	for(const auto &[name, value] : file.Members())
		EXPECT_TRUE(PROMISES.contains(name)) << name;

	Prepare(file);
	const Json changes = file.At("changes") ? file.At("changes") : Json::Object();
	const Json raises = file.At("raises");
	const vector<ExpectedChange> expected = SpoilValues(changes);
	const vector<Obj<EventListener>> listeners = ListenTo(raises);
	const vector<Obj<EventListener>> quiet = ListenTo(file.At("keeps"));

	recorder->requests.clear();
	Log::TakeLines();
	const int events = HeldGains::lastId;

	ReceiveMessage(GetParam());

	ExpectChanged(expected);
	ExpectHeard(listeners, 1);
	ExpectHeard(quiet, 0);
	for(const Obj<EventListener> &listener : listeners) {
		if(raises.IsObject() && !listener->heard.empty())
			EXPECT_EQ(listener->heard[0].Dump(), raises.At(listener->event).Dump()) << listener->event;
	}
	if(!file.At("pays") && changes.IsEmpty()) {
		EXPECT_EQ(HeldGains::lastId, events) << "it says that it pays nothing, and yet the wallet waits for something: what other seats "
												"win is no gain of the player's, see client/fish/table/TableGains.cpp";
	}

	App::Run(0.1f);
	ExpectShown(file);
	for(const Text &line : Log::TakeLines())
		EXPECT_FALSE(Log::IsError(line)) << line;
	if(Json pays = file.At("pays"))
		ExpectPaidOnce(pays);
}

INSTANTIATE_TEST_SUITE_P(Every, GoodMessagesTest, testing::ValuesIn(Names()), [](const auto &info) {
	Text name = info.param;
	ranges::replace_if(name, [](char c) { return !isalnum(uint8_t(c)); }, '_');
	return name;
});
