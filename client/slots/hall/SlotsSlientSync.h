#pragma once

#include "client/downloads/DownloadBackoff.h"
#include "client/models/SlotsHallModel.h"
#include "client/net/Intent.h"
#include "engine/scene/Component.h"

namespace NS_SLOTS {
// Silent sync: a button of the slots hall that opens something of the fish game downloads that game's content first.
class SlotsSlientSync : public Component {
public:
	void OnStart() override;
	void OnBtnClick();

	Ref<Node> circle;
	Ref<LabelBase> syncPercent;
	Ref<Image> loading;
	// What the button opens: one of OPENERS in the source.
	Text btnName;

private:
	void Sync(Obj<SlotsHallModel::FishSync> sync);
	void OnFinish(bool success, Obj<SlotsHallModel::FishSync> sync);
	void ShowProgress(float progress);
	void OpenView();

	Rivu::Intent intent;
	Rivu::DownloadBackoff backoff;
};
}
