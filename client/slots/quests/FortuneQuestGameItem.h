#pragma once

#include "client/slots/hall/MachineButton.h"

namespace NS_SLOTS {
// A machine of the quest: its picture, and the way there.
class FortuneQuestGameItem : public MachineButton {
public:
	void SetGameInfo(int id);

	Ref<Node> face;
	Ref<LabelBase> loadingDesc;

protected:
	void ShowSync() override;
};
}
