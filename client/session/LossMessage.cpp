#include "LossMessage.h"

#include "client/fish/table/Game.h"
#include "client/tables/Config.h"
#include "client/ui/scenes/SceneLoading.h"
#include "client/ui/tips/MessageTip.h"
#include "engine/scene/App.h"

namespace Rivu {
Ref<MessageBox> LossMessage::Open(const Text &text, const Callback<void()> &onClosed)
{
	// The box replaces the toast about the weak network.
	MessageTip::Withdraw(MessageTip::WEAK_NETWORK);
	Ref<MessageBox> box = MessageBox::Inst();
	if(box)
		box->ShowWithDestroy(nullptr, Config::Str(text), onClosed);
	else
		onClosed();
	return box;
}

void LossMessage::GoToHall()
{
	if(Game::playing || Where::IsInTableScene())
		Game::Release();
	if(Where::IsBetweenScenes())
		return;

	hall = Where::IsAmongSlots() ? Place::SLOTS_HALL : Place::LOBBY;
	if(Where::Current() == hall)
		return;
	if(hall == Place::SLOTS_HALL)
		Engine::LoadScene("slotsHall");
	else
		SceneLoading::LoadScene("lobby");
}

bool LossMessage::CanShow() const { return hall ? Where::Current() == hall : !Where::IsBetweenScenes(); }

void LossMessage::Close()
{
	if(box)
		box->CloseWindow();
}
}
