#include "client/slots/framework/SlotsModel.h"
#include "client/ui/tips/NoticePlace.h"

namespace NS_SLOTS {
// Where the wins of others are told, in the place of the player's own. Free games, and a reel that may win, keep it for the player.
class OthersWinPlace : public Rivu::NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && SlotsModel::Inst().GetGameType() == NORMAL_GAME && !isNearWin; }

	void OnDisable() override
	{
		NoticePlace::OnDisable();
		isNearWin = false;
	}

	void OnStatusChanged() { isNearWin &= SlotsModel::Inst().IsTurning(); }

	void OnNearWin()
	{
		isNearWin = true;
		Clear();
	}

private:
	// A reel still turns that may complete a great win.
	bool isNearWin = false;
};

REFLECT(OthersWinPlace, NoticePlace)
{
	ON_EVENT("evt_status_changed", OnStatusChanged);
	ON_EVENT("evt_near_win", OnNearWin);
}
}
