/*
 * Opens the box about a lost connection, and tells from the current scene whether a waiting
 * message can appear yet.
 */
#include "LossMessage.h"

#include "client/tables/Config.h"
#include "client/ui/tips/MessageTip.h"

namespace Rivu {
Ref<MessageBox> LossMessage::Open(const Text &text, const Callback<void()> &onClosed)
{
	// The box replaces the toast about the weak network.
	MessageTip::Withdraw(MessageTip::WEAK_NETWORK);
	Ref<MessageBox> box = MessageBox::Inst();
	// Without a box, onClosed runs inside this call, before Show has stored the result.
	if(box)
		box->ShowWithDestroy(nullptr, Config::Str(text), onClosed);
	else
		onClosed();
	return box;
}

bool LossMessage::CanShow() const { return hall ? Where::Current() == hall : !Where::IsBetweenScenes(); }

void LossMessage::Close()
{
	if(box)
		box->CloseWindow();
}
}
