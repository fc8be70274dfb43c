/*
 * Collects the names and VIP levels of players from all messages that a sandbox sends over five
 * days, and checks that each name keeps one level. The callback searches each message as it comes,
 * while the test visits tables and asks for lists.
 */
#include "DateTime.h"
#include "Sandbox.h"
#include "Time.h"

using namespace std;
using namespace Rivu;

namespace {
// Each name that a message tells beside a VIP level.
void ReadFaces(const Json &json, map<Text, set<int>> &faces)
{
	if(json.IsArray())
		for(const Json &item : json.Items())
			ReadFaces(item, faces);
	// Plain values end the descent.
	if(!json.IsObject())
		return;
	// Messages use different keys for the same two facts; an entry without a name is skipped.
	constexpr pair<const char *, const char *> PAIRS[] = {{"nm", "vipLv"}, {"name", "vip"}, {"name", "vip_level"}, {"name", "vipLevel"}, {"userName", "vip_level"}, {"catchUserName", "catchUserVipLevel"}};
	for(auto [name, vip] : PAIRS)
		if(json.Has(name) && json.Has(vip) && !json.At(name).ToText().empty())
			faces[json.At(name).ToText()].insert(json.At(vip).As<int>());
	for(const auto &[name, member] : json.Members())
		ReadFaces(member, faces);
}
}

// At tables and in all lists, on each day.
TEST(OtherPlayers, HaveOneFaceEverywhere)
{
	const double opened = Sandbox::opened;
	map<Text, set<int>> faces;
	set<Text> lists;
	Obj<Sandbox> server = New<Sandbox>("", [&](const Json &message) {
		const size_t before = faces.size();
		ReadFaces(message, faces);
		// Notes only messages that brought a new name, which shows how many sources took part.
		if(faces.size() > before)
			lists.insert(message.At("cmd").ToText() + "_" + message.At("result").At("action").ToText());
	});
	auto ask = [&](const char *cmd, const char *action, const char *name = "none", const Text &value = "") {
		server->OnRequest({{"cmd", cmd}, {"params", {{"action", action}, {"gameId", 28}, {name, value}}}});
		// Gives answers that are sent later the time to arrive.
		Time::Advance(1);
		server->Update();
	};
	for(int day = 0; day < 5; ++day, Sandbox::opened += 86400) {
		for(int visit = 0; visit < 12; ++visit) {
			ask("game", "quick_start");
			ask("table_call", "leave");
		}
		ask("game", "get_golden_pig_lottery_record");
		ask("game", "getCNYRank");
		ask("custom_rank", "query");
		ask("game", "big_nian_rank_info", "dtStr", DateTime::Utc(server->Now()).Format("yyyyMMdd"));
	}
	Sandbox::opened = opened;
	EXPECT_GE(lists.size(), 4u);
	EXPECT_GT(faces.size(), 40u);
	// A second level under the same name would make the set larger than one.
	for(const auto &[name, levels] : faces)
		EXPECT_EQ(levels.size(), 1u) << name;
}
