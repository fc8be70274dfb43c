/*
 * Makes up the other players: names from ids, ids from names, and the competitors of a run with
 * their scores. Nothing is stored here. All of it is computed anew from the arguments and from
 * Chance, a hash of its inputs, so repeated calls with the same arguments agree.
 */
#include "OtherPlayers.h"

#include "Account.h"

namespace Rivu {
namespace {
	constexpr int64_t ELSEWHERE = 100, SEATS = 4;

	// Between 0 and 1, always the same for a run, a player and a purpose.
	double Chance(int64_t run, int who, int what)
	{
		auto mixed = uint64_t((run * 1009 + who) * 101 + what + 1) * 0x9E37'79B9'7F4A'7C15u;
		mixed = (mixed ^ mixed >> 31) * 0xBF58'476D'1CE4'E5B9u;
		// The upper 53 bits fit a double exactly, so the result can't round up to 1.
		return double((mixed ^ mixed >> 29) >> 11) / double(uint64_t(1) << 53);
	}

	// A row for each guest, a column for each seat: no two at a table have the same name.
	const Text NAMES[OtherPlayers::ROBOTS_PER_SEAT][4] = {{"Captain Lin", "Momo", "Jonas", "Pearl"},
		{"Old Sailor", "Suki", "Bruno", "Coral"}, {"Marlene", "Tom87", "Aisha", "Big Al"}, {"Nemo22", "Greta", "Lucky Lou", "Ines"},
		{"Rafael", "Saltydog", "Mei", "Hank"}, {"Yuki", "Pedro", "GoldenNet", "Anja"}, {"Skipper", "Lola", "Dave M", "Noor"},
		{"Emil", "Kraken9", "Rosa", "Uncle Bo"}, {"Tilda", "Marco", "Sea Witch", "Kenji"}, {"Priya", "Barnacle", "Oskar", "Luz"},
		{"Mike90", "Fatima", "Blue Fin", "Henri"}, {"Hook", "Carla", "Tariq", "Pixie"}, {"Dolores", "Reel Deal", "Sven", "Amy K"},
		{"Zoe", "Ivan", "Tidal", "Grandma Jo"}, {"Joao", "Minnow", "Elif", "Duke"}, {"Sandy", "Viktor", "LilWave", "Chen"},
		{"Harpoon", "Nadia", "Pablo", "Starfish"}, {"Birgit", "Ace", "Leila", "Finn"}, {"Koi", "Walter", "Stormy", "Ana B"},
		{"Otto", "Jade", "Rusty", "Samira"}};
}

Text OtherPlayers::NameOf(const Account &account, int64_t userId)
{
	// For a guest at a table, the last digit is the seat and the digits before it the row: 20032
	// gives place 32, so seat 2 of row 3, "Greta".
	int64_t number = userId - Account::USER, place = userId - UserIdAt(0, 0), seat = place % 10;
	Text name;
	if(number > 0 && number <= ELSEWHERE)
		name = "Player" + std::to_string(number + 1);
	else if(place > 0 && seat >= 1 && seat <= SEATS)
		name = NAMES[place / 10 % ROBOTS_PER_SEAT][seat - 1];
	return !name.empty() && name == account.notes.At("name").ToText() ? name + " B" : name;
}

int64_t OtherPlayers::UserIdOf(const Account &account, const Text &name)
{
	// Searches by NameOf, so that a changed name is found, too: if the player is called "Momo",
	// that name gives 0 and "Momo B" gives 20002.
	for(int64_t id = Account::USER + 1; id <= Account::USER + ELSEWHERE; ++id)
		if(NameOf(account, id) == name)
			return id;
	for(int guest = 0; guest < ROBOTS_PER_SEAT; ++guest)
		for(int seat = 1; seat <= SEATS; ++seat)
			if(NameOf(account, UserIdAt(seat, guest)) == name)
				return UserIdAt(seat, guest);
	return 0;
}

std::vector<OtherPlayers::Rival> OtherPlayers::Rivals(int count, int64_t run, double best, double least, double share)
{
	constexpr int VISITS = 5, UNNAMED = 6;
	constexpr double A_VISIT = 0.1, JUMBLE = 2;
	std::vector<Rival> rivals;
	for(int i = 0; i < count; ++i) {
		// No player is in both lists twice: eleven and seven divide neither 80 nor 100.
		int64_t place = (i * 11 + run * 7) % (ROBOTS_PER_SEAT * SEATS), elsewhere = (i * 7 + run * 13) % ELSEWHERE;
		double played = 0, all = 0;
		for(int visit = 0; visit < VISITS; ++visit) {
			// Visit number v begins between v * 0.18 and (v + 1) * 0.18 of the run and lasts 0.1
			// of it. So all five are over at the end, when `played` equals `all`, and no score
			// falls as `share` grows.
			double weight = 0.3 + Chance(run, i, 2 * visit + 1), begins = (visit + Chance(run, i, 2 * visit + 2)) / VISITS * (1 - A_VISIT);
			played += weight * std::clamp((share - begins) / A_VISIT, 0.0, 1.0);
			all += weight;
		}
		// Falls by equal factors from `best` to `least`: with 1000, 10 and ten competitors, number
		// 5 gets 100 without the jumble. That moves each down by up to two places, so the list is
		// not sorted by score. `best` must be above 0.
		double strength = std::pow(least / best, std::min((i + JUMBLE * Chance(run, i, 0)) / count, 1.0));
		rivals.push_back({i % UNNAMED == UNNAMED - 1 ? Account::USER + 1 + elsewhere : UserIdAt(int(place % SEATS) + 1, int(place / SEATS)),
			int64_t(best * strength * played / all)});
	}
	return rivals;
}

// No competitor has the number -1, so this draw is separate from theirs.
double OtherPlayers::RivalStrength(int64_t run) { return Chance(run, -1, 0); }

OtherPlayers::Face OtherPlayers::FaceOf(const Account &account, int64_t userId)
{
	return userId == Account::USER ? Face{account.notes.At("name").ToText(), account.notes.At("vipInfo").At("level").As<int>()}
								   : Face{NameOf(account, userId), VipLevelOf(userId)};
}
}
