// When the window of the seven gifts opens by itself.
#include "SlotsFirstActivateModel.h"
#include "client/core/Listen.h"
#include "client/downloads/Res.h"
#include "client/player/Where.h"
#include "client/ui/notices/LobbyPopNotice.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

using namespace std;
using namespace Rivu;

namespace {
struct FirstActivateView {
	static void ShowFirstActivatePanel() { Popup::Show("slots_first_activate", "FirstActivatePanel"); }
};

struct FirstActivateManager {
	// At a fish table the window opens by itself, once per device.
	static void OfferOnce()
	{
		// TakeOffer() is called only at a table, since the check stops at the first failure.
		// Events elsewhere therefore do not touch the offer.
		if(!Where::IsAtTable() || !SlotsFirstActivateModel::TakeOffer())
			return;
		PopUpQueue::Add(PopUpQueue::OFFER, [] {
			// The queue may run this later, when the gift is possibly claimed already, so its
			// state is checked again.
			if(SlotsFirstActivateModel::IsGiftReady())
				FirstActivateView::ShowFirstActivatePanel();
		});
	}
};
}

LISTEN("evt_lobby_arrival")
{
	const bool isDue = SlotsFirstActivateModel::offer().isDueInLobby && SlotsFirstActivateModel::IsGiftReady();
	if(!isDue || !LobbyPopNotice::HasPlayed() || Res::CheckGroups({"activity"}))
		return;
	LobbyPopNotice::AddOnce(LobbyPopNotice::FIRST_ACTIVATE, [] {
		// Marked when the notice gets its turn, not when it is added; one that never opens leaves
		// no mark.
		SlotsFirstActivateModel::MarkShownInLobby();
		FirstActivateView::ShowFirstActivatePanel();
	});
}

// The table and the gift's data can arrive in either order, so both events try the offer.
LISTEN("table_info") { FirstActivateManager::OfferOnce(); }
LISTEN("evt_slots_first_activate_info") { FirstActivateManager::OfferOnce(); }
