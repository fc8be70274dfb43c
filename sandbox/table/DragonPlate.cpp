// The Dragon Plate, a wheel that pays at once.
#include "TableLoot.h"
#include "TableServer.h"
#include "client/core/AtStart.h"
#include "client/core/FishKind.h"
#include "sandbox/shared/ConfigTables.h"

using namespace std;

namespace Rivu {
namespace {
	// What the fields of the plate pay, in shots.
	constexpr int FIELDS[] = {60, 80, 100, 150, 200, 250, 300, 400, 500, 800, 1500};

	constexpr int COUNT = int(size(FIELDS));

	// The better a field, the rarer it is: the lower one of two that are drawn.
	int DrawField(Rng &rng) { return min(rng.Below(COUNT), rng.Below(COUNT)); }

	// The average payout, in shots.
	double MeanShots(Sandbox &, TableServer::Shot)
	{
		int sum = 0;
		for(int first : FIELDS) {
			for(int second : FIELDS)
				sum += min(first, second);
		}
		return double(sum) / (COUNT * COUNT);
	}

	void GivePlate(Sandbox &server, TableServer::Caught &caught)
	{
		auto &table = server.Feature<TableServer>();
		const int index = DrawField(table.rng);
		const int64_t cost = ConfigTables::WeaponCost(caught.shot.weaponId);
		table.seats.PayWin(caught.seatId, FIELDS[index] * cost, "weapons");

		Json scores = Json::Array();
		for(int multiple : FIELDS)
			scores.Append(Json::Array({multiple * cost}));
		server.Send("dragonplate_get",
			{
				{"userId", table.seats.UserIdOf(caught.seatId)},
				{"seatId", caught.seatId},
				{"fishId", caught.fishId},
				{"score_list", scores},
				{"choice_index", index},
				{"gain", FIELDS[index] * cost},
			});
	}
}

AT_START { TableLoot::Register({FishKind::DRAGON_PLATE}, {&GivePlate, &MeanShots}); }
}
