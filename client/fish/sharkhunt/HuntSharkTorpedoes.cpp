/*
 * Runs the window that offers torpedoes and the one that reports a dropped torpedo. The first
 * requests the gift's numbers when it starts and when the VIP data changes, and `OnInfo` draws
 * them when they arrive as an event. A claim changes nothing on screen by itself: its answer
 * triggers a new request, which leads back to `OnInfo`.
 */
#include "HuntSharkTorpedoes.h"

#include "HuntSharkMessages.h"
#include "HuntSharkSender.h"
#include "client/View.h"
#include "client/core/Numbers.h"
#include "client/fish/play/Logic.h"
#include "client/names/Activities.h"
#include "client/player/Where.h"
#include "client/store/SlotsStore.h"
#include "client/ui/docks/ActivityUtils.h"

using namespace std;

namespace Rivu {
void HuntSharkGetTorpedo::OnStart() { NetSender::RequestTorpedoGift(); }
void HuntSharkGetTorpedo::OnVipChanged() { NetSender::RequestTorpedoGift(); }

void HuntSharkGetTorpedo::OnInfo(const HuntSharkChargeInfo &info)
{
	const bool isWaiting = info.can_receive_nums > 0;
	// Taken out of all earned so far: 3 taken and 2 waiting read "3/5".
	fishCoins->text = to_string(info.received_nums) + "/" + to_string(info.received_nums + info.can_receive_nums);
	couponCount->text = Numbers::Format(info.charge_record);
	btnClaim->text = Config::Str(isWaiting ? "string_lingqu" : "string_yilingqu");
	btnGet->interactable = isWaiting;
	// The picture and the text are greyed separately from `interactable`, so the three have to
	// change together.
	btnGet->node->Get<Image>()->grey = btnClaim->grey = !isWaiting;
}

void HuntSharkGetTorpedo::OnBtnGet() { NetSender::ClaimTorpedoGift(); }
void HuntSharkGetTorpedo::OnBtnTopUp() { NS_SLOTS::SlotsStore::ShowShelf(NS_SLOTS::StoreType::Voucher); }

void HuntSharkGetTorpedo::OnBtnFish()
{
	if(!Where::IsAtTable())
		return Logic::EnterRoom(Logic::ANY_ROOM);
	// At a table, it is enough to close the windows.
	EventCenter::Trigger("evt_close_activity");
	CloseWindow();
}

void HuntSharkDropTorpedo::OnBtnOK()
{
	CloseWindow();
	// The hunt is opened only after this window has been told to close.
	ActivityUtils::PopActivity(ActivityName::SHARK_HUNT);
}

REFLECT(HuntSharkGetTorpedo, WindowBase)
{
	FIELDS(fishCoins, couponCount, btnClaim, btnGet);
	METHODS(OnBtnGet, OnBtnTopUp, OnBtnFish);
	ON_EVENT("evt_hunt_torpedoes", OnInfo);
	ON_EVENT("evt_vip_info_change", OnVipChanged);
}

REFLECT(HuntSharkDropTorpedo, WindowBase) { METHODS(OnBtnOK); }
}
