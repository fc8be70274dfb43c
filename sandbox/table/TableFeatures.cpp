/*
 * Connects the table with its features: shows and hits of bosses, hits on the Sea Beast and
 * catches for the race go to the feature concerned.
 */
#include "BossVisits.h"
#include "SeaBeastHunt.h"
#include "SpecialWeapons.h"
#include "TreasureRace.h"

namespace Rivu {
bool TableServer::ShowBoss(Caught &caught) { return server.Feature<BossVisits>().TryBeginShow(caught); }
void TableServer::ReportBossHit(int seatId, int fishId, Shot shot) { server.Feature<BossVisits>().OnBossHit(seatId, fishId, shot); }

void TableServer::ReportBeastHit(int seatId, int fishId, Shot shot)
{
	server.Feature<SeaBeastHunt>().CountHit(seatId, fishId, shot.CostOfAll());
}

void TableServer::CountForRace(int seatId, int kind) { server.Feature<TreasureRace>().CountCatch(seatId, kind); }

// The visit ends first; after that the weapons start anew and unpaid wins are mailed.
void TableServer::EndAbandonedVisit()
{
	EndVisit();
	server.StartAnew<SpecialWeapons>();
	UnpaidWins::MailToPlayer(server);
}
}
