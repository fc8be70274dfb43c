#include "client/core/EventCenter.h"
#include "client/fish/table/Game.h"
#include "client/net/NetCenter.h"
#include "client/platform/Utils.h"
#include "client/player/Me.h"
#include "client/ui/windows/Popup.h"
#include "engine/system/Paths.h"
#include "tests/trials/AttackTester.h"

using namespace std;
using namespace Rivu;

namespace {
// The wrong values that a hostile or broken server may send in place of a right one.
const vector<function<Json(const Json &)>> WRONG = [] {
	vector<function<Json(const Json &)>> wrong;
	for(const Json &value : {Json(nullptr), Json("text"), Json(1'000'000'000'000'000), Json(-1'000'000'000'000'000), Json(2'140'000'000),
			Json(-2'140'000'000), Json(-1), Json(0), Json(INT64_MAX), Json(INT64_MIN), Json(1e300), Json("999999999999999"), Json::Object(),
			Json::Array({1, "x"})})
		wrong.push_back([value](const Json &) { return value; });
	wrong.push_back([](const Json &was) { return Json::Array(vector<Json>(2000, was)); });
	wrong.push_back([](const Json &) { return Text(30'000, '9'); });
	return wrong;
}();
const int WAYS = int(WRONG.size()) + 1;

// Damages one member of a document.
using Harm = function<void(Json &document, int way)>;
using Finder = function<Json &(Json &document)>;

// Collects all members below a part of a document, each with the ways to damage it.
void EachMember(const Json &in, vector<Harm> &found, const Finder &find = [](Json &document) -> Json & { return document; })
{
	if(in.IsObject()) {
		for(const auto &[name, value] : in.Members()) {
			found.push_back([find, name = name](Json &document, int way) {
				Json &holder = find(document);
				if(way < ssize(WRONG))
					holder.Set(name, WRONG[way](holder.At(name)));
				else
					holder.Remove(name);
			});
			EachMember(value, found, [find, name = name](Json &document) -> Json & { return find(document)[name]; });
		}
	}
	else if(in.IsArray()) {
		for(int i = 0; i < in.Size(); ++i)
			EachMember(in.At(i), found, [find, i](Json &document) -> Json & { return find(document)[i]; });
	}
}

void Enter(const Text &scene)
{
	LoadScene(scene);
	App::Run(0.5f);
}

// Everything that the sandbox sends there, and all examples of messages.
vector<Json> GoodMessages(Sandbox &server, const Text &scene)
{
	vector<Json> good;
	auto add = [&](const Json &received) {
		for(const Json &message : received.ItemsOrSelf())
			good.push_back(message);
	};

	server.line.SetReceiver([&](const Json &received) {
		add(received);
		NetCenter::Deliver(received);
	});

	Enter(scene);
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/answers")) {
		if(file.path().extension() == ".json")
			server.SendAnswerFile(file.path().stem(), {{"cmd", "game"}, {"params", {{"action", "data"}}}});
	}
	server.Ask("game", "quick_start", {{"gameId", FISH_GAME}});
	App::Run(2);

	server.line.SetReceiver([](const Json &) {});
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/messages"))
		add(server.BookMessage(file.path().stem()));
	return good;
}

// A bad message must affect only itself.
void DamageMessages(const Text &scene)
{
	AttackTester tester;
	const vector<Json> good = GoodMessages(*tester.server, scene);
	// The server may spend what the player has: it keeps the books.
	NetCenter::UseLocalServer(nullptr);

	int count = 0;
	auto deliver = [&](const Json &message) {
		RunGuarded("message", [&] { NetCenter::Deliver(message); });
		// Includes messages without a listener.
		RunGuarded("message", [&] { MsgBase::Convert(Utils::GetCmdAction(message), message); });
		if(++count % 20 != 0)
			return;
		tester.PlayFrame();
		Log::TakeLines();
		if(ActiveScene() != scene)
			Enter(scene);
	};

	set<Text> seen;
	for(const Json &message : good) {
		const Text key = Utils::GetCmdAction(message);
		seen.insert(key);
		vector<Harm> places;
		EachMember(message, places);

		// In long messages each place is damaged, but not in each way.
		for(size_t i = 0; i < min<size_t>(places.size(), 100); ++i) {
			for(int way = 0; way < WAYS; ++way) {
				if((size_t(way) + i + seen.size()) % (i > 4 ? size_t(WAYS) : 3) != 0)
					continue;

				Json harmed = message;
				places[i](harmed, way);
				tester.Try(key, [&] { deliver(harmed); }, [&] { return harmed.Dump(); });
			}
		}
	}

	for(const Json &message : good)
		deliver(message);
	App::Run(1);

	// Some of the messages log the player out.
	NetCenter::Deliver(*ranges::find(good, "user_info", [](const Json &message) { return message.At("cmd").ToText(); }));
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", Account::USER_ID}, {"ud", {{"chip", 77}}}}}});
	tester.Expect(Me::userId() == Account::USER_ID && Me::gold() == 77, "a good message is not heard any more");

	// Messages that the sandbox never sends come without their members.
	for(const Text &key : MsgBase::Keys()) {
		for(const auto &wrong : WRONG) {
			if(Json message{{"cmd", key}, {"result", wrong(Json::Object())}}; !seen.contains(key))
				tester.Try(key, [&] { MsgBase::Convert(key, message); }, [&] { return message.Dump(); });
		}
	}
	tester.End(3000);
}
}

struct DamagedMessages : testing::TestWithParam<const char *> {};

TEST_P(DamagedMessages, AffectOnlyThemselves) { EXPECT_EXIT(DamageMessages(GetParam()), testing::ExitedWithCode(0), ""); }

INSTANTIATE_TEST_SUITE_P(In, DamagedMessages, testing::Values("lobby", "game", "slotsHall"),
	[](const auto &info) { return Text(info.param); });

// Open windows show data of the previous player.
TEST(DamagedMessages, OnlyAnotherPlayerClosesWindows)
{
	Stage stage;
	stage.SkipFrames();

	Json info;
	Obj<Sandbox> server = New<Sandbox>("", [&](Json received) {
		if(received.At("cmd").ToText() == "user_info")
			info = received;
		NetCenter::Deliver(received);
	});

	stage.Enter("lobby", server);
	server->SendAnswerFile("user_info");
	App::Run(1);
	ASSERT_TRUE(info);

	for(const Json &userId : {Json(), Json("text"), Json(0), Json(10002)}) {
		for(auto [bundle, window] : {pair("ui_growth_gift", "growth_gift"), {"slots_mail", "mail"}, {"ui_game", "fish_book"}})
			Popup::Show(bundle, window);
		App::Run(0.5f);
		const int open = Popup::GetListViewCount();
		EXPECT_GT(open, 0);

		Json userInfo = info;
		userInfo["result"].Set("userId", userId);
		RunGuarded("message", [&] { NetCenter::Deliver(userInfo); });
		const bool isOther = userId == Json(10002);
		EXPECT_EQ(Popup::GetListViewCount(), isOther ? 0 : open);
		EXPECT_EQ(Me::userId(), isOther ? 10002 : Account::USER_ID);
		App::Run(0.5f);
		EXPECT_FALSE(ranges::any_of(Log::TakeLines(),
			[](const Text &line) { return Log::IsError(line) && !Texts::Contains(line, "userId"); }));
	}

	// A login has forgotten the last player already: what is there since belongs to the new one.
	EventCenter::Trigger("evt_other_player");
	Popup::Show("slots_mail", "mail");
	NetCenter::Deliver(info);
	EXPECT_GT(Popup::GetListViewCount(), 0);
	Game::Release();
}
