/*
 * Keeps the fragments that a boss drops until the boss's show is over, then lets them burst out
 * and fly to the seat of the winner. The drop message is stored under the boss's fish number, and
 * the end event takes it out again. So the begin event has to come first, and an end event without
 * a stored drop does nothing.
 */
#include "Fragments.h"

#include "Game.h"
#include "ItemId.h"
#include "Items.h"
#include "Position.h"
#include "View.h"
#include "WinPanelPlaces.h"

using namespace std;

namespace Rivu {
void GameEffectFragmentDrop::OnEventBossDropBegin(Args args)
{
	auto msg = args.At(0).As<Obj<CatchSuccessMsg>>();
	// Fragments are recognised by a closed range of item ids, so other drops are left alone.
	if(msg->item->itemId < ItemId::FRAGMENT_ALI || msg->item->itemId > ItemId::FRAGMENT_SUNWUKONG)
		return;
	msg->evtId = msg->item->evtId;
	// A second drop for the same fish number is ignored while the first still waits.
	dic.emplace(msg->fishId, msg);
}

void GameEffectFragmentDrop::OnEventBossDropEndEffect(Args args)
{
	// The entry is removed as it is read, so a repeated end event finds nothing and plays nothing.
	auto waiting = args.Size() ? dic.extract(args.At(0).As<int>()) : decltype(dic)::node_type();
	if(!waiting)
		return;
	const CatchSuccessMsg &msg = *waiting.mapped();
	if(msg.evtId)
		EventCenter::Trigger("event_add_property", {msg.evtId});
	PlayDropEffect(msg);
}

void GameEffectFragmentDrop::PlayDropEffect(const CatchSuccessMsg &msg)
{
	// At most 20 pieces fly, however many were won.
	constexpr int64_t MOST = 20;
	Vec3 own = node->Parent()->localPos;
	// The pieces hang on the grandparent of this node, so the parent's local position is already
	// in their coordinates.
	Vec2 dst = msg.seatId == Game::seatId ? Vec2{own.x, own.y} : Position::GetSeatPositionUI(Position::GetRelativeSeat(msg.seatId));
	for(int i = 0; i < int(min(msg.item->itemCount, MOST)); ++i)
		DropEffectSingle(i, dst, msg.item->itemId);
}

void GameEffectFragmentDrop::DropEffectSingle(int i, Vec2 dst, int itemId)
{
	Ref<Node> piece = Asset::LoadPrefab(node->Parent()->Parent(), "effect", "drop_fragment_item");
	if(!piece)
		return;
	// The fragments burst out on both sides of the boss.
	constexpr float LARGE = 1.05f, SEEN = 2.5f;
	constexpr Vec2 SIZE{210, 140}, RIGHT{330, 150};
	// Pieces with an even number go to the right, those with an odd number to the left.
	Vec2 burst = WinPanelPlaces::PlacePassing(piece, i % 2 ? -RIGHT : RIGHT, SIZE * LARGE, SEEN);
	piece->Find("icon")->Get<Image>()->sprite = Asset::LoadSprite("atlas_icon", GetIcon(itemId));
	piece->Find("name")->Get<Label>()->text = Config::Str(Config::items.Get(itemId, &Config::Item::itemName));
	piece->localScale = {0, 0, 1};
	// Piece 0 starts after 0.3 seconds and piece 19 after 1.25. Each then takes 0.5 seconds to
	// burst out, 1.5 to be read and 0.5 to fly home, which makes the 2.5 of SEEN.
	RunAction(piece,
		Sequence({DelayTime(0.3f + 0.05f * float(i)),
			Spawn({MoveTo(0.5f, burst)->Ease(EaseType::CubicOut),
				Sequence({ScaleTo(0.4f, 1.3f, 1.3f, 1), ScaleTo(0.1f, LARGE, LARGE, 1)})}),
			DelayTime(1.5f), Spawn({MoveTo(0.5f, dst)->Ease(EaseType::CubicIn), ScaleTo(0.5f, 0, 0, 1)->Ease(EaseType::CubicIn)}),
			GAction::RemoveSelf()}));
}

Text GameEffectFragmentDrop::GetIcon(int itemId)
{
	return itemId == ItemId::FRAGMENT_ALI  ? "icon_fragment_ali"
		: itemId == ItemId::FRAGMENT_NEZHA ? "icon_fragment_nezha"
		: itemId == ItemId::FRAGMENT_ZHUBAJIE
		? "icon_fragment_bajie"
		: "icon_fragment_wukong";
}

REFLECT(GameEffectFragmentDrop, Component)
{
	ON_EVENT("game_drop_boss_bgn", OnEventBossDropBegin);
	ON_EVENT("boss_end", OnEventBossDropEndEffect);
}
}
