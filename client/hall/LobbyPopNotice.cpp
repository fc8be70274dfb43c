/*
 * Decides what to queue when the player arrives in the lobby: a text about a purchase, the notice
 * and the member reward, each in PopUpQueue under ARRIVAL plus its place. The game data of the
 * hall fills the flags that Init reads, so it has to come before Init. A logout or a change of
 * player clears the waiting text and the flags of the notice.
 */
#include "LobbyPopNotice.h"

#include "GameDataMessage.h"
#include "Listen.h"
#include "Me.h"
#include "MessageBox.h"
#include "NetCenter.h"
#include "Popup.h"

namespace Rivu {
static bool hasSpun = false;

void LobbyPopNotice::Init()
{
	// The exchange empties the text while it moves into the closure, so a second arrival does not
	// queue it again.
	if(!isShowVipAddStr.empty())
		PopUpQueue::Add(int(PopUpQueue::ARRIVAL) + PURCHASE, [text = std::exchange(isShowVipAddStr, "")] { MessageBox::Tell(text); });
	if(HasPlayed() && isFirstFish && autoHallNotice && IsFirst(NOTICE))
		Show(NOTICE, "ui_lobby", "notice");
	if(HasPlayed() && Me::monthMemCanCheckin)
		Show(MEMBER, "ui_shop", "member_reward");
	EventCenter::Trigger("evt_lobby_arrival");
}

void LobbyPopNotice::Show(Place place, const Text &bundleName, const Text &templateName)
{
	if(Asset::Find(bundleName, templateName))
		PopUpQueue::Add(int(PopUpQueue::ARRIVAL) + place, [=] { Popup::Show(bundleName, templateName); });
}

// Experience or one counted spin is enough; with neither, Init queues no notice and no member
// reward.
bool LobbyPopNotice::HasPlayed() { return Me::exp || hasSpun; }

void LobbyPopNotice::Release()
{
	shown.clear();
	isShowVipAddStr.clear();
	isFirstFish = autoHallNotice = false;
}

LISTEN("user_logout", Args) { LobbyPopNotice::Release(); }
LISTEN("evt_other_player", Args) { LobbyPopNotice::Release(); }

HANDLE("game_data", const MsgGameData &msg)
{
	if(msg.gameId != HALL_GAME)
		return;
	hasSpun = msg.gdata.spin_count_total > 0;
	LobbyPopNotice::isFirstFish = msg.gdata.fishFirst;
	LobbyPopNotice::autoHallNotice = msg.gdata.autoHallNotice;
}

REFLECT(LobbyPopNotice, Shared) { STATICS(Init, ShowNotice, Release, HasPlayed, isFirstFish, autoHallNotice, isShowVipAddStr); }
}
