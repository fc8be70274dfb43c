/*
 * Fills, places and times the ribbons and medals of a treasure race. The ribbons schedule their
 * own removal when they start, so their creator need not close them. The medals stay, and are
 * switched on and off by relative seat. What a ribbon shows comes from the configured task or from
 * the race message, whose winner may be missing.
 */
#include "TreasureBanners.h"

#include "TreasureTask.h"
#include "client/View.h"
#include "client/assets/WebPictures.h"
#include "client/fish/places/WinPanelPlaces.h"
#include "client/fish/table/Game.h"
#include "client/tables/Contests.h"

using namespace std;

namespace Rivu {
namespace {
	constexpr float BANNER_SECONDS = 6;
}

void TreasureComing::OnStart()
{
	Audio::PlayEffect("mission_start");
	Destroy(node, BANNER_SECONDS);
}

void TreasureComing::ShowRules(int taskId)
{
	Obj<Config::TreasureTaskConfig> task = Config::GetTreasureTask(taskId);
	if(!task)
		return;
	// Pictures and numbers share one index, which moves on only after both have been set.
	int cell = 0;
	for(const auto &[kind, number] : task->Targets()) {
		images.At(cell)->sprite = Asset::LoadSprite("atlas_thumbnail", to_string(kind));
		counts.At(cell++)->text = to_string(number);
	}
}

void TreasureFail::OnStart() { Destroy(node, BANNER_SECONDS); }

void TreasureWin::OnStart()
{
	Audio::PlayEffect("get_treasure");
	Destroy(node, BANNER_SECONDS);
}

// The treasure comes later, and shows its contents.
void TreasureWin::Show(const Text &name, const MsgTreasureTask &task)
{
	textName->ShowPlain(name);
	const PlayerInfo *winner = TreasureTask::Winner(task);
	// Without a winner at the table, the name is still shown, but with an empty picture address
	// and without the animation for the own player.
	const bool isMe = winner && winner->IsMe();
	WebPictures::ShowPlayer(name, winner ? winner->purl : "", isMe, head);
	if(isMe)
		node->Get<Animator>()->Play("own");
}

void TreasureRank::OnStart()
{
	constexpr float HEIGHT_OVER_CANNON = 150;
	for(Position::RelativeSeat seat : Position::ALL_SEATS)
		images.At(Position::IndexOf(seat))->localPos = Position::GetFirePositionUI(seat) + Position::Inward(seat) * HEIGHT_OVER_CANNON;
	// The medals are placed before anyone has a rank, so they start hidden.
	HideAllRank();
}

void TreasureRank::SetRank(Position::RelativeSeat relativeSeat, int rank)
{
	constexpr Vec2 MEDAL_SIZE{50, 70};
	Ref<Node> medal = images.At(Position::IndexOf(relativeSeat));
	medal->SetActive(true);
	textRanks.At(Position::IndexOf(relativeSeat))->text = to_string(rank);
	// Win panels stand beside the medal.
	WinPanelPlaces::Reserve(medal, MEDAL_SIZE, {medal->localPos.Flat()});
}

void TreasureRank::HideRank(Position::RelativeSeat relativeSeat)
{
	Ref<Node> medal = images.At(Position::IndexOf(relativeSeat));
	medal->SetActive(false);
	// The place is given back with the medal, or win panels would go on avoiding an empty spot.
	WinPanelPlaces::Release(medal);
	textRanks.At(Position::IndexOf(relativeSeat))->text = "0";
}

void TreasureRank::HideAllRank()
{
	for(Position::RelativeSeat seat : Position::ALL_SEATS)
		HideRank(seat);
}

REFLECT(TreasureComing, Component) { FIELDS(images, counts); }
REFLECT(TreasureFail, Component) {}
REFLECT(TreasureWin, Component) { FIELDS(textName, head); }
REFLECT(TreasureRank, Component) { FIELDS(images, textRanks); }
}
