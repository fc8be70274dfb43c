#pragma once

#include "SlotsRankingModel.h"
#include "client/ui/widgets/RankRow.h"
#include "client/ui/windows/WindowBase.h"

namespace NS_SLOTS {
// A player in the list. The button opens the mail with a new mail to this player.
class UserElement : public Rivu::RankRow {
public:
	void Refresh(const RankingUserInfo &info, ERankingType type);
	void OnChatBtnClick();

	Ref<Node> PrivateChatButton;

private:
	int64_t userId = 0;
};

// The players with the most coins, levels and lasers, one page each.
class SlotsRankingView : public WindowBase {
public:
	void OnStart() override;
	void OnTagChange(int index);
	void RefreshWindow();
	void OnClickBtnClose() { CloseWindow(); }

	Ref<LongList> rows;
	Ref<ScrollView> scrollRect;

private:
	// The ranking of the chosen tab.
	ERankingType ranking = ERankingType::user_chip;
};
}
