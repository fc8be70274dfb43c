#include "NoticePlace.h"
#include "Slots.h"

namespace NS_SLOTS {
// Where the wins of others are told, in the place of the player's own: only while no game of the player's runs.
class OthersWinPlace : public Rivu::NoticePlace {
public:
	bool IsFree() const override { return NoticePlace::IsFree() && !Slots::IsBusy(); }
};

REFLECT(OthersWinPlace, NoticePlace) {}
}
