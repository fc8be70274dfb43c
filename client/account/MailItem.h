/*
 * Declares the list row, which remembers its mail's id to answer taps and to compare with the
 * selected one.
 */
#pragma once

#include "MailMessages.h"
#include "engine/scene/Component.h"

namespace Rivu {
// A row of the list of mails.
class MailItem : public Component {
public:
	void SetItemData(const Mails::Msgs &mail, std::optional<int> selectedId, bool isSystem);
	void OnBtnItem();
	void OnClickMailItem(int id);

	Ref<Node> attachment, light;
	Ref<Image> icon;
	Ref<LabelBase> labMailName, labMailTime;

private:
	int mailId = 0;
};
}
