#include "client/slots/framework/SlotsModel.h"
#include "client/ui/tips/NoticePlace.h"

namespace NS_SLOTS {
// Where the wins of others are told, in the place of the player's own. Free games, and a reel that may win, keep it for the player.
class OthersWinPlace : public Rivu::NoticePlace {
public:
	bool IsFree() const override
	{
		const bool mayWin = isNearWin && Slots::IsTurning();
		return NoticePlace::IsFree() && SlotsModel::Inst().GetGameType() == NORMAL_GAME && !mayWin;
	}

	void OnDisable() override
	{
		NoticePlace::OnDisable();
		isNearWin = false;
	}

	void OnStartSpin(Args) { isNearWin = false; }

	void OnNearWin(Args)
	{
		isNearWin = true;
		Clear();
	}

private:
	bool isNearWin = false;
};

REFLECT(OthersWinPlace, NoticePlace)
{
	ON_EVENT("evt_start_spin", OnStartSpin);
	ON_EVENT("evt_near_win", OnNearWin);
}
}
