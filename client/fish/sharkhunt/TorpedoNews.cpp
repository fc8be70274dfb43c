#include "client/View.h"
#include "client/core/ItemId.h"
#include "client/fish/table/Game.h"
#include "client/fish/table/TableEvents.h"
#include "client/models/Bag.h"
#include "client/names/Activities.h"
#include "client/ui/notices/NoticeQueue.h"
#include "client/ui/notices/PopUpQueue.h"
#include "client/ui/windows/Popup.h"

namespace Rivu {
// Tells the player of torpedoes that have dropped at the table. A single one gets a short notice. Many get a window that leads to the hunt,
// once for all that arrive while it is queued.
class TorpedoNews : public Component {
public:
	void OnCatch(const FishCaught &caught)
	{
		if(Game::IsOwnSeat(caught.seatId))
			AnnounceAfterCatch(caught.items);
	}

	void OnReward(const RewardDropped &reward) { AnnounceAfterCatch(reward.items); }

private:
	// The catch itself is shown first.
	void AnnounceAfterCatch(const SharedList<Obj<MsgCommonItem>> &items)
	{
		constexpr float CATCH_SECONDS = 4;
		if(items.HasAny([](const Obj<MsgCommonItem> &item) { return item->itemId == ItemId::TORPEDO_SHARK; }))
			CallIn(&TorpedoNews::Announce, CATCH_SECONDS);
	}

	void Announce()
	{
		constexpr int WINDOW_FROM_COUNT = 5;
		constexpr float WITHIN_SECONDS = 30;
		const Text text = "+1 " + Config::Str("string_item3122") + "\n" + Config::Str(ActivityName::SHARK_HUNT);

		if(Bag::Count(ItemId::TORPEDO_SHARK) < WINDOW_FROM_COUNT)
			return NoticeQueue::AddText(NoticeQueue::RESULT, WITHIN_SECONDS, text);
		if(std::exchange(isWindowQueued, true))
			return;

		PopUpQueue::Add(PopUpQueue::NEWS, [news = Ref<TorpedoNews>(this)] {
			if(news)
				news->isWindowQueued = false;
			Popup::Show("ui_activity_hunt_shark", "drop_torpedo");
		});
	}

	bool isWindowQueued = false;
};

REFLECT(TorpedoNews, Component)
{
	HEARS(FishCaught, OnCatch);
	HEARS(BeastPaid, OnCatch);
	HEARS(CaughtByDrill, OnCatch);
	HEARS(RewardDropped, OnReward);
}
}
