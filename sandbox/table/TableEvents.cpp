/*
 * Passes what happens at the table on to the features: bosses, hits on the Sea Beast and catches
 * for the race. The beast's hits are handed over as coins, the cost of a shot times its bullets.
 */
#include "BossVisits.h"
#include "SeaBeastHunt.h"
#include "TreasureRace.h"

namespace Rivu {
bool TableServer::ShowBoss(Caught &caught) { return server.At<BossVisits>().Catch(caught); }
void TableServer::MissBoss(int seatId, int fishId, Shot shot) { server.At<BossVisits>().Miss(seatId, fishId, shot); }
void TableServer::HitBeast(int seatId, int fishId, Shot shot) { server.At<SeaBeastHunt>().Hit(seatId, fishId, shot.Cost() * shot.count); }
void TableServer::CountForRace(int seatId, int kind) { server.At<TreasureRace>().Caught(seatId, kind); }
}
