#include "OtherPlayers.h"

#include "Books.h"

namespace Rivu {
namespace {
	constexpr int64_t ELSEWHERE = 100, SEATS = 4;
	// A row for each guest, a column for each seat: no two at a table have the same name.
	const Text NAMES[OtherPlayers::GUESTS][4] = {
		{"Captain Lin", "Momo", "Jonas", "Pearl"}, {"Old Sailor", "Suki", "Bruno", "Coral"}, {"Marlene", "Tom87", "Aisha", "Big Al"},
		{"Nemo22", "Greta", "Lucky Lou", "Ines"}, {"Rafael", "Saltydog", "Mei", "Hank"}, {"Yuki", "Pedro", "GoldenNet", "Anja"},
		{"Skipper", "Lola", "Dave M", "Noor"}, {"Emil", "Kraken9", "Rosa", "Uncle Bo"}, {"Tilda", "Marco", "Sea Witch", "Kenji"},
		{"Priya", "Barnacle", "Oskar", "Luz"}, {"Mike90", "Fatima", "Blue Fin", "Henri"}, {"Hook", "Carla", "Tariq", "Pixie"},
		{"Dolores", "Reel Deal", "Sven", "Amy K"}, {"Zoe", "Ivan", "Tidal", "Grandma Jo"}, {"Joao", "Minnow", "Elif", "Duke"},
		{"Sandy", "Viktor", "LilWave", "Chen"}, {"Harpoon", "Nadia", "Pablo", "Starfish"}, {"Birgit", "Ace", "Leila", "Finn"},
		{"Koi", "Walter", "Stormy", "Ana B"}, {"Otto", "Jade", "Rusty", "Samira"}};
}

Text OtherPlayers::Name(const Books &books, int64_t userId)
{
	int64_t number = userId - Books::USER, place = userId - AtSeat(0, 0), seat = place % 10;
	Text name;
	if(number > 0 && number <= ELSEWHERE)
		name = "Player" + std::to_string(number + 1);
	else if(place > 0 && seat >= 1 && seat <= SEATS)
		name = NAMES[place / 10 % GUESTS][seat - 1];
	return !name.empty() && name == books.notes.At("name").ToText() ? name + " B" : name;
}

int64_t OtherPlayers::Number(const Books &books, const Text &name)
{
	for(int64_t id = Books::USER + 1; id <= Books::USER + ELSEWHERE; ++id)
		if(Name(books, id) == name)
			return id;
	for(int guest = 0; guest < GUESTS; ++guest)
		for(int seat = 1; seat <= SEATS; ++seat)
			if(Name(books, AtSeat(seat, guest)) == name)
				return AtSeat(seat, guest);
	return 0;
}

OtherPlayers::Face OtherPlayers::Of(const Books &books, int64_t userId)
{
	return userId == Books::USER ? Face{books.notes.At("name").ToText(), books.notes.At("vipInfo").At("level").As<int>()} : Face{Name(books, userId), Vip(userId)};
}
}
