#include "TaskBanners.h"
#include "client/View.h"
#include "client/fish/fishes/GameView.h"
#include "client/fish/places/TableNoticePlace.h"
#include "client/fish/places/TablePrompt.h"
#include "client/fish/places/TableStage.h"

using namespace std;

namespace Rivu {
// The place for a goal that was reached: at the top of the table, right below the banners that hang there.
class GoalPlace : public TableNoticePlace {
public:
	void OnStart() override { home = node->localPos.y; }

	// Goals wait for win panels and flying prizes there, for the player's prizes, for news, for bosses and hunts, and for a panel that he
	// has just opened.
	bool IsFree() const override
	{
		if(IsTableTaken() || TablePrompt::IsPlayerLooking())
			return false;
		if(TableStage::IsOwnPrizeShown() || NoticePlace::HasNotice(NoticePlace::TICKER))
			return false;
		return NoticePlace::IsFree() && IsFreeOfWins();
	}

	void OnFrame() override
	{
		constexpr float SPEED = 400;
		const float wanted = home - GameTaskController::BannerHeight();
		// A card that is being read makes way for a banner without a jump.
		const float step = notice ? SPEED * Time::StepTime() : numeric_limits<float>::infinity();
		node->localPos.y = clamp(wanted, node->localPos.y - step, node->localPos.y + step);
		TableNoticePlace::OnFrame();
		if(notice && IsTableTaken()) {
			MakeWay();
			EventCenter::Trigger("goal_made_way");
		}
	}

private:
	// A boss or a show has the table for himself.
	static bool IsTableTaken() { return TableStage::IsTaken() || TableStage::IsHuntRunning() || GameView::IsBossInScreen(); }

	// The height without a banner above.
	float home = 0;
};

REFLECT(GoalPlace, TableNoticePlace) {}
}
