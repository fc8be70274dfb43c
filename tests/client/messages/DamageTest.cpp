/*
 * Collects what the sandbox sends, then delivers copies with one wrong or missing member each, and
 * checks that the client still follows good messages. CollectMembers() lists the possible damages
 * of a document, and the test picks them by index, which works because a clone is walked in the
 * same order as its original. A second test changes only the user's id and watches whether open
 * windows close.
 */
#include "Files.h"
#include "Game.h"
#include "Me.h"
#include "NetCenter.h"
#include "NewsTicker.h"
#include "Popup.h"
#include "Sandbox.h"
#include "Stage.h"
#include "Utils.h"

using namespace std;
using namespace Rivu;

namespace {
// Damages one member of a document, in one of DAMAGES ways.
using Damage = function<void(int way)>;

// Ways 0 to 7 put in one of these values, way 8 removes the member.
const Json WRONG_VALUES[] = {nullptr, "text", INT64_MAX, INT64_MIN, INT32_MAX, INT32_MIN, -1, Json::Array({1, "x"})};
// A member can also be missing.
constexpr int DAMAGES = int(size(WRONG_VALUES)) + 1;

// Lists a member before those inside it: {"a": {"b": 1}, "c": [{"d": 2}]} gives a, b, c, d. Items
// of a list get no damage of their own.
void CollectMembers(const Json &in, vector<Damage> &found)
{
	if(in.IsObject())
		for(const auto &[name, value] : in.Members()) {
			// Relies on Json copies sharing their contents: the holder kept here is a copy, and
			// the caller looks for the damage in the document.
			found.push_back([holder = in, name = name](int way) mutable {
				if(way < int(size(WRONG_VALUES)))
					holder.Set(name, WRONG_VALUES[way]);
				else
					holder.Remove(name);
			});
			CollectMembers(value, found);
		}
	else if(in.IsArray())
		for(const Json &item : in.Items())
			CollectMembers(item, found);
}
}

// Damages everything that the sandbox sends: a bad message must affect only itself.
TEST(Messages, DamagedOnesHarmNobodyElse)
{
	Stage stage;
	vector<Json> good;
	Obj<Sandbox> server = New<Sandbox>("", [&](Json said) { good.push_back(said); });
	NetCenter::UseLocalServer(server);
	// Messages open all their windows, which take long to paint.
	stage.SetPainting(false);
	stage.Enter("lobby");
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/answers"))
		if(file.path().extension() == ".json")
			server->SendAnswerFile(file.path().stem(), {{"cmd", "game"}, {"params", {{"action", "data"}}}});
	for(const auto &file : filesystem::directory_iterator(Paths::Root() + "sandbox/messages"))
		EXPECT_TRUE(server->SendMessageFile(file.path().stem())) << file.path();
	server->OnRequest({{"cmd", "game"}, {"params", {{"action", "quick_start"}, {"gameId", 28}}}});
	App::Run(0.3f);
	// The loops below hold references into good, which would dangle if an answer of the server
	// were added meanwhile.
	NetCenter::UseLocalServer(nullptr);
	ASSERT_GT(good.size(), 8u);

	int count = 0;
	auto deliver = [&](const Json &message) {
		RunGuarded("message", [&] { NetCenter::Deliver(message.Clone()); });
		// Includes messages without a listener.
		RunGuarded("message", [&] { MsgBase::Convert(Utils::GetCmdAction(message), message); });
		if(++count % 100 == 0) {
			App::Frame(0.025f);
			Log::TakeLines();
		}
	};
	constexpr size_t MAX_MEMBERS = 100, FULLY_TESTED_MEMBERS = 5;
	for(const Json &message : good) {
		vector<Damage> members;
		CollectMembers(message.At("result"), members);
		// In long messages each member is damaged, but not in each way.
		for(size_t i = 0; i < min(members.size(), MAX_MEMBERS); ++i)
			for(int way = 0; way < DAMAGES; ++way) {
				// Member 12 gets only way 12 % 9 = 3. A message is thus delivered at most 5 * 9 +
				// 95 = 140 times.
				if(i >= FULLY_TESTED_MEMBERS && way != int(i % DAMAGES))
					continue;
				// A damage is bound to the document it was collected from, so each fresh clone
				// needs its own list.
				Json damaged = message.Clone();
				vector<Damage> damages;
				CollectMembers(damaged.At("result"), damages);
				damages[i](way);
				deliver(damaged);
			}
	}
	stage.SetPainting(true);
	App::Frame(0.025f);
	stage.SetPainting(false);
	for(const Json &message : good)
		deliver(message);
	App::Run(1);
	EXPECT_EQ(Me::userId, 10001);
	EXPECT_EQ(Me::name, "Player1");
	NetCenter::Deliver({{"cmd", "chg"}, {"result", {{"userId", 10001}, {"ud", {{"chip", 77}}}}}});
	EXPECT_EQ(Me::gold, 77);
	Game::Release();
	// News with a known id would not be shown again.
	NewsLine::ledIds.clear();
}

// Open windows show data of the previous player.
TEST(Messages, OnlyAnotherPlayerClosesWindows)
{
	Stage stage;
	stage.SetPainting(false);
	Json info;
	Obj<Sandbox> server = New<Sandbox>("", [&](Json said) {
		if(said.At("cmd").ToText() == "user_info")
			info = said.Clone();
		NetCenter::Deliver(said);
	});
	stage.Enter("lobby", server);
	server->SendAnswerFile("user_info");
	App::Run(1);
	ASSERT_TRUE(info);
	for(const Json &userId : {Json(), Json("text"), Json(0), Json(10002)}) {
		for(auto [bundle, window] : {pair("ui_growth_gift", "growth_gift"), {"slots_mail", "mail"}, {"ui_game", "fish_book"}})
			Popup::Show(bundle, window);
		App::Run(0.5f);
		int open = Popup::GetListViewCount();
		EXPECT_GT(open, 0);
		Json told = info.Clone();
		told.At("result").Set("userId", userId);
		RunGuarded("message", [&] { NetCenter::Deliver(told); });
		// Only 10002 names another player; the other three values must leave player and windows
		// alone.
		bool isOther = userId == Json(10002);
		EXPECT_EQ(Popup::GetListViewCount(), isOther ? 0 : open);
		EXPECT_EQ(Me::userId, isOther ? 10002 : 10001);
		App::Run(0.5f);
		EXPECT_FALSE(ranges::any_of(Log::TakeLines(),
			[](const Text &line) { return line.starts_with("error") && !Texts::Contains(line, "userId"); }));
	}
	NetCenter::Deliver(info);
	Game::Release();
}
