/*
 * Turns the server's JSON into the structs that the model and the boards use. The game infos read
 * their fields directly from the message, the falls from a "result" object inside it. Each Pro
 * version runs the Read of its base first and then adds its own fields. Item names become ids and
 * base64 tracks become bytes here.
 */
#include "BallinkoMessages.h"

#include "client/tables/Items.h"
#include "engine/core/Encodings.h"

using namespace std;

namespace Rivu {
namespace {
	SharedList<Obj<MsgCommonItem>> ReadItemList(const Json &from)
	{
		// Anything but an array gives nullptr, so a prize that isn't full differs from a list that
		// is merely empty.
		if(!from.IsArray())
			return nullptr;

		SharedList<Obj<MsgCommonItem>> items;
		for(const Json &given : from.Items()) {
			Obj<MsgCommonItem> item = New<MsgCommonItem>();
			item->itemId = Config::GetItemId(given.At("name").ToText());
			ReadMember(given, "count", item->itemCount);
			// An item whose name yields id 0 is dropped, so the result can be shorter than the
			// given list, or empty.
			if(item->itemId)
				items.Add(item);
		}
		return items;
	}

	// A damaged track counts as an empty one: the ball still lands.
	Text DecodeTrack(const Text &path)
	{
		Text bytes;
		RunGuarded("a fall of the pinball", [&] { bytes = Encodings::FromBase64(path); });
		return bytes;
	}

	Obj<MsgCommonItem> ReadLastItem(const Json &from)
	{
		SharedList<Obj<MsgCommonItem>> items = ReadItemList(from);
		// A board shows one item for each prize: of two listed items, the second. A missing and an
		// empty list both give nullptr.
		return items && items.Size() ? items.At(items.Size() - 1) : nullptr;
	}
}

void BallinkoInfo::Read(const Json &in)
{
	READ(in, code, is_buy_exchange);
	ReadMember(in, "remain_count", ballNum);
	ReadMember(in, "total_chip_count", chipNum);
	ReadMember(in, "game_type", gameType);
	ReadMember(in, "bucket_list", bucketPool);
	// Without an offer, the price stays 0 and the product id empty.
	if(Json offer = in.At("buy_exchange"); offer.IsObject()) {
		READ(offer, product_id);
		ReadMember(offer, "count", price);
	}
}

void BallinkoProInfo::Read(const Json &in)
{
	BallinkoInfo::Read(in);
	READ(in, isReconnect);
	ReadMember(in, "collision_a", ballAHit);
	ReadMember(in, "collision_b", ballBHit);
	ReadMember(in, "collision_c", ballCHit);
	ReadMember(in, "max_collision_a", ballAMaxHit);
	ReadMember(in, "max_collision_b", ballBMaxHit);
	ReadMember(in, "max_collision_c", ballCMaxHit);
	rewardA = ReadLastItem(in.At("reward_a"));
	rewardB = ReadLastItem(in.At("reward_b"));
}

void MsgBallinkoReward::Read(const Json &msg)
{
	Json result;
	READ_REQUIRED(msg, result);
	READ(result, code);
	ReadMember(result, "total_chip_count", totalChip);
	ReadMember(result, "b_pos", startPos);
	ReadMember(result, "s_pos", endPos);
	ReadMember(result, "remain_count", ballNum);
	ReadMember(result, "chip_count", chipNum);
	READ(result, path);
	// From here on `path` holds raw bytes, so it must not be decoded again.
	path = DecodeTrack(path);
}

void MsgBallinkoProReward::Read(const Json &msg)
{
	MsgBallinkoReward::Read(msg);
	const Json result = msg.At("result");
	ReadMember(result, "collision_a", ballAHit);
	ReadMember(result, "collision_b", ballBHit);
	ReadMember(result, "collision_c", ballCHit);
	rewardA = ReadItemList(result.At("reward_a"));
	rewardB = ReadItemList(result.At("reward_b"));

	Json rewardC = result.At("reward_c");
	if(!rewardC.IsObject())
		return;
	vector<Text> tracks;
	vector<int64_t> coins;
	vector<vector<int>> placePairs;
	ReadMember(rewardC, "path_data_list", tracks);
	ReadMember(rewardC, "chip_count_list", coins);
	ReadMember(rewardC, "pos_pair_list", placePairs);

	// The shortest list sets the limit: 3 tracks, 3 wins and 2 pairs give 2 balls. A pair without
	// exactly two numbers skips its whole ball, which keeps the four lists equally long.
	// BallinkoPro::BookPrizes relies on that when it uses one index for all of them.
	for(size_t i = 0; i < min({tracks.size(), coins.size(), placePairs.size()}); ++i) {
		if(const auto &places = placePairs[i]; places.size() == 2) {
			ballCPath.Add(DecodeTrack(tracks[i]));
			ballCReward.Add(coins[i]);
			ballCStart.Add(places[0]);
			ballCEnd.Add(places[1]);
		}
	}
}
}
