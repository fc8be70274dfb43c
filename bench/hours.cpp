// What an hour at a fish table gives back, by cannon and by what it comes from:  hours [how many [cannon ..]]
#include "Noted.h"
#include "TablePlayer.h"
#include "Time.h"

using namespace std;
using namespace Rivu;

namespace {
constexpr int64_t PURSE = 1'000'000'000'000;

// Who has come that far with his cannon.
int LevelWith(int cannon) { return clamp(int(cbrt(double(FishBook::Cost(cannon)) * 10)), 1, 90); }

void Play(int cannon, int hours)
{
	map<Text, double> by;
	map<Text, int64_t> things;
	double staked = 0, back = 0, least = 1e9, most = 0;
	for(int hour = 0; hour < hours; ++hour) {
		Obj<Sandbox> server = New<Sandbox>();
		server->books.Set(Books::COINS, PURSE);
		for(int item : {3101, 3102, 3103, 3106, 3110})
			server->books.Set(Books::Item(item), 0);
		for(auto [name, value] : {pair("gunLevel", cannon), {"gunNow", cannon}})
			server->books.notes.Set(name, value);
		map<Text, int64_t> before = server->books.Things();
		Json level = server->books.notes.At("slotsLevel");
		level.Set("user_level", LevelWith(cannon));
		server->books.notes.Set("slotsLevel", level);
		server->Open<TableServer>(1, unsigned(cannon * 1000 + hour + 1));
		TablePlayer player(*server);
		player.Sit();
		player.Play(3600);
		player.Leave();
		const TableServer::Book &book = server->At<TableServer>().BookOf(1);
		double paid = double(book.paid), got = double(server->books.Coins() - PURSE) + paid, rest = got;
		for(const auto &[what, coins] : book.by)
			if(what != "given back") {
				by[what] += double(coins);
				rest -= double(coins);
			}
		by["others"] += rest;
		staked += paid;
		back += got;
		least = min(least, got / paid);
		most = max(most, got / paid);
		for(const auto &[thing, number] : server->books.Things())
			things[thing] += number - before[thing];
	}
	printf("%7d  %5.1f %%  (%3.0f to %3.0f)  of %12.0f ", FishBook::Cost(cannon), back / staked * 100, least * 100, most * 100, staked / hours);
	for(const auto &[what, coins] : by)
		printf("  %s %.1f", what.c_str(), coins / staked * 100);
	printf("\n        an hour brings");
	for(const auto &[thing, number] : things)
		if(number && thing != Books::COINS)
			printf("  %s %.1f", thing.c_str(), double(number) / hours);
	printf("\n");
}
}

int main(int count, char **words)
{
	vector<int> cannons;
	for(int i = 2; i < count; ++i)
		cannons.push_back(stoi(words[i]));
	for(int cannon : cannons.empty() ? vector{2101, 2110, 2114, 2121, 2127, 2134, 2142} : cannons)
		Play(cannon, count > 1 ? stoi(words[1]) : 10);
}
