// Sends each request that the sandbox answers, with each item and all goods. Requests, their parameters and what these may name are found
// in the sandbox and in the tables, so that a new answer is tested without a line here.
#include "GameTables.h"
#include "client/tables/Items.h"
#include "client/tables/Products.h"
#include "engine/core/Log.h"
#include "engine/system/Files.h"
#include "engine/system/Paths.h"
#include "sandbox/DataFiles.h"
#include "sandbox/Sandbox.h"

#include <regex>

using namespace std;
using namespace Rivu;

namespace {
constexpr int MACHINE = 308;

// The names of all parameters that some answer reads, as params.At("itemId") or READ(params, itemId, count).
set<Text> FindParameterNames()
{
	const regex readers(R"_(params\.At\("(\w+)"\)|READ\w*\(params, ([\w, ]+)\))_");
	set<Text> names;
	for(const auto &file : filesystem::recursive_directory_iterator(Paths::Root() + "sandbox")) {
		if(file.path().extension() != ".cpp" && file.path().extension() != ".h")
			continue;
		const Text source = Files::ReadText(file.path());
		for(sregex_iterator reader(source.begin(), source.end(), readers), none; reader != none; ++reader) {
			istringstream words((*reader)[1].str() + (*reader)[2].str());
			for(Text name; getline(words >> ws, name, ',');)
				names.insert(name);
		}
	}
	return names;
}

// Small numbers, and all items by both numbers that clients have for them.
vector<Json> FindNumbers()
{
	constexpr int SMALL_NUMBERS = 8;
	vector<Json> numbers;
	for(int number = 0; number < SMALL_NUMBERS; ++number)
		numbers.emplace_back(number);
	for(int id : Config::items.rows.Keys()) {
		numbers.emplace_back(id);
		numbers.emplace_back(Config::GetServeId(id));
	}
	return numbers;
}

// Clients don't wait for these: nothing has to come of them.
bool MayBeSilent(const Text &request)
{
	return request.starts_with("table_call") || request == "catch_verify" || request == "fish_benefits_login";
}

bool IsRefusal(const Json &answer)
{
	for(const char *name : {"code", "reason"}) {
		if(const Json code = answer.At(name); code.GetKind() == Json::INT && code.As<int64_t>())
			return true;
	}
	return false;
}

// Adds up the things with a count in this part of an answer. The sums of all parts go into `lists`, as one of them may list what is paid,
// and another what can still be won.
Account::Counts SumUp(const Json &part, vector<Account::Counts> &lists)
{
	Account::Counts sum;
	auto add = [&](const Text &name, const Json &count) {
		const int itemId = count.GetKind() == Json::INT ? Config::GetItemId(name) : 0;
		if(itemId && count.As<int64_t>())
			sum[itemId] += count.As<int64_t>();
		return itemId != 0;
	};
	auto addAll = [&](const Json &inner) {
		for(const auto &[itemId, count] : SumUp(inner, lists))
			sum[itemId] += count;
	};

	if(part.IsArray())
		ranges::for_each(part.Items(), addAll);
	if(part.IsObject() && !add(part.At("name").ToText(), part.At("count")) && !add(part.At("itemId").ToText(), part.At("count"))) {
		for(const auto &[name, value] : part.Members()) {
			if(!add(name, value))
				addAll(value);
		}
	}
	if(!sum.empty())
		lists.push_back(sum);
	return sum;
}

struct EveryRequestTest : GameTables, testing::WithParamInterface<const char *> {
	EveryRequestTest()
	{
		account.Write(Saved::BEST_CANNON, CannonLevel::X10000);
		if(player == "newcomer")
			account.ResetToFirstVisit();
		else {
			for(int id : Config::items.rows.Keys())
				account.Set(id, player == "rich" ? 500 : 0);
		}
		if(player == "rich") {
			account.Set(CurrencyId::COINS, 100'000'000'000);
			account.Write(Saved::DOLLARS_PAID, 20'000);
		}

		server->Ask("bind_user", "");
		// Offers begin when they are first looked at.
		for(const Text &request : Sandbox::KnownRequests()) {
			if(const Json asked = Request(request, 1); server->Rehearse(asked).account.itemCounts == account.ItemCounts())
				server->OnRequest(asked);
		}
		for(int game : {MACHINE, FISH_GAME})
			server->Ask("game", "quick_start", {{"gameId", game}});
		server->Update();
		Log::TakeLines();
	}

	// All parameters have the same value, but for those that clients know better.
	Json Request(const Text &name, const Json &value) const
	{
		const size_t at = min(name.find('@'), name.size());
		Json params{{"gameId", name == "game_quick_start" ? Text(to_string(MACHINE)) : name.substr(min(at + 1, name.size()))}};
		for(const Text &parameter : parameters)
			params.Set(parameter, value);
		// Without a price the request holds at any.
		for(const char *other : {"action", "price"})
			params.Remove(other);
		for(const char *friendsId : {"toUserId", "to_uid", "verifyUserId"})
			params.Set(friendsId, Account::USER_ID + 6);
		params.Merge({{"count", 1}, {"seatId", 1}, {"weaponId", CannonLevel::X100}, {"dtStr", "20231118"}});
		return {{"cmd", name.substr(0, at)}, {"params", params}};
	}

	// What is wrong with the answer; empty when nothing is.
	Text FindFault(const Json &request)
	{
		const Sandbox::Rehearsal rehearsal = server->Rehearse(request);
		for(const Text &line : Log::TakeLines()) {
			if(Log::IsError(line))
				return "fails: " + line;
		}

		const Text name = request.At("cmd").ToText();
		Json answer = Json::Object();
		bool isSilent = true;
		for(const Json &message : rehearsal.messages) {
			const Text cmd = message.At("cmd").ToText();
			isSilent = isSilent && (cmd == "chg" || cmd == "update_notify");
			if(cmd == name)
				answer = message.At("result");
		}
		if(isSilent)
			return MayBeSilent(name) ? "" : "is not answered";

		Account::Counts gains;
		for(const auto &[itemId, total] : rehearsal.account.totalGains) {
			const auto before = account.Gains().find(itemId);
			if(const int64_t gain = total - (before == account.Gains().end() ? 0 : before->second))
				gains[itemId] = gain;
		}
		if(IsRefusal(answer))
			return rehearsal.account.itemCounts == account.ItemCounts() ? "" : "refuses, and takes or pays something: " + answer.Dump();

		vector<Account::Counts> lists;
		SumUp(answer, lists);
		auto isNumberThere = [&](const auto &gain) {
			return ranges::any_of(answer.Members(), [&](const Json::Member &member) { return member.value == Json(gain.second); });
		};
		// Without a list, the new totals tell all.
		const bool isTold = lists.empty() || ranges::count(lists, gains) || ranges::all_of(gains, isNumberThere);
		return isTold ? "" : "pays " + Account::ToJson(gains).Dump() + ", and tells " + answer.Dump();
	}

	const Text player = GetParam();
	const set<Text> parameters = FindParameterNames();
	Obj<Sandbox> server = New<Sandbox>("", [](const Json &) {});
	Account &account = server->account;
};
}

TEST_P(EveryRequestTest, IsAnsweredAndTellsWhatItPays)
{
	const vector<Json> numbers = FindNumbers();
	const set<Text> ofFiles = DataFiles::KnownRequests();
	int count = 0;
	for(const Text &request : Sandbox::KnownRequests()) {
		if(request.starts_with("test_"))
			continue;

		Text fault;
		auto ask = [&](const Json &value) {
			++count;
			fault = FindFault(Request(request, value));
			return fault.empty();
		};
		// Files always say the same.
		bool isGood = ofFiles.contains(request) ? ask(1) : ranges::all_of(numbers, ask);
		if(request.starts_with("store")) {
			for(const Text &id : Config::products.rows.Keys())
				isGood = isGood && ask(id);
		}
		EXPECT_TRUE(isGood) << request << " " << fault;
	}
	EXPECT_GT(count, 5000);
}

INSTANTIATE_TEST_SUITE_P(As, EveryRequestTest, testing::Values("newcomer", "poor", "rich"),
	[](const auto &info) { return Text(info.param); });
