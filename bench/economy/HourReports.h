#pragma once

#include "TablePlayer.h"

namespace Rivu {
// The reports of the program `hours`, each for one cannon or room.

// The payback of a table in `hours`, by source.
void PrintPayback(int cannon, int hours);
// The same with weaker cannons than the player owns.
void PrintPaybackOfWeakCannons(int cannon, int hours);
// Hunts in which the player fires at the Sea Beast only.
void PrintHunts(int cannon, int hunts);
// Visits of bosses: the player fires only while one is there. The Golden Pig and the Sea Beast pay from a pool of their own, and don't
// count.
void PrintBossVisits(int cannon, int visits);
// The winners of treasure races when the player fires at the wanted fish, and when not. Half of the bullets hit another fish on their way.
void PrintRaces(int roomId, int races);
// How long the coins last that the shop sells for $6, up to three hours.
void PrintBoughtCoins(int cannon, int packs);
// The first hour of newcomers who keep their cannon: how often a catch pays twenty shots or more.
void PrintFirstHours(int cannon, int players);
}
