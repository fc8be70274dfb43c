// The card book, a former game of the lobby.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct CardBookInfo : ScriptMessage {
	// The state of one season's book. All four parts must be in the document.
	struct Info {
		struct GeneralCardInfo {
			int interval = 0, flag = 0, count = 0;
			void Read(const Json &in) { READ(in, interval, flag, count); }
		};

		// Three maps with text keys; a number that belongs to a card is found by its key, not by a
		// position.
		Map<Text, int> user_card_info, flash_card_lottery_info, has_collected;
		GeneralCardInfo general_card_info;
		void Read(const Json &in) { READ_REQUIRED(in, user_card_info, flash_card_lottery_info, has_collected, general_card_info); }
	};

	int season_ver = 0;
	Info info;

	void Read(const Json &in)
	{
		READ(in, season_ver);
		READ_REQUIRED(in, info);
	}
};
using MsgCardBookInfo = Result<CardBookInfo>;

// An overview with one entry for each season that the server lists, in the order of the document.
struct CardBookMainInfo : ScriptMessage {
	struct MainInfo {
		int season_ver = 0, own_count = 0;
		// The current season is marked by a number, not by a bool.
		int total_count = 0, is_current_season = 0;
		void Read(const Json &in) { READ(in, season_ver, own_count, total_count, is_current_season); }
	};

	std::vector<MainInfo> info;
	void Read(const Json &in) { READ_REQUIRED(in, info); }
};
using MsgCardBookMainInfo = Result<CardBookMainInfo>;

// More cards for the book.
struct SendCardInfo : ScriptMessage {
	// Comes from the member "cards" and keeps the order and any repeated ids.
	std::vector<int> cardIds;
	void Read(const Json &in) { ReadRequiredMember(in, "cards", cardIds); }
};
using MsgSendCardInfo = Result<SendCardInfo>;
}
