#pragma once

#include "SlotsRankingModel.h"
#include "WindowBase.h"

namespace NS_SLOTS {
// Leads to the mail, with a letter to that player begun.
class SlotsRankingChat : public Component {
public:
	void OnChatBtnClick();

	int64_t userId = 0;
};

// Who has most, a page each for coins, levels and lasers.
class SlotsRankingView : public WindowBase {
public:
	void OnStart() override;
	void OnTagChange(int index);
	void OnData(Args) { RefreshWindow(ERankingType(page)); }
	void RefreshWindow(ERankingType type);
	void OnClickBtnClose() { CloseWindow(); }

	Ref<LongList> rows;
	Ref<ScrollView> scrollRect;
	// While the answer is on its way.
	Ref<Node> waiting;

private:
	void ShowRow(int i, Ref<Node> row);

	int page = 0;
	std::vector<RankingUserInfo> infos;
};
}
