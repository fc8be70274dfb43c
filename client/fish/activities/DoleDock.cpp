/*
 * Shows a dock button while the offer runs. It asks for the offer at the start, and `dole_update`
 * then sets its visibility.
 */
#include "Dock.h"
#include "DoleData.h"
#include "EventCenter.h"
#include "NetSender.h"
#include "TableSeat.h"

namespace Rivu {
// Coins for a player who has run out, for a while.
class DockDole : public Dock {
public:
	DockDole() : Dock("ui_dole", "dole_btn", Left, 0) {}
	void OnStart() override
	{
		pos = TableSeat::playing ? LeftNext : Left;
		NetSender::DoleUpdate();
	}
	void OnUpdate(Args) { SetVisible(DoleData::IsRunning()); }
	void OnEnd(Args) { Hide(); }
	int64_t SecondsLeft() const override { return DoleData::LeftTime(); }
	// Hides nothing directly; the event comes back through `OnEnd`.
	void OnTimeOver() override { EventCenter::Trigger("dole_end"); }
};

DOCK(DockDole, "lobby", "game")
{
	HEARS("dole_update", OnUpdate);
	HEARS("dole_end", OnEnd);
}
}
