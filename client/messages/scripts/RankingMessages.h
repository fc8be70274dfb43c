// Rankings in the lobby.
#pragma once

#include "ScriptMessage.h"

namespace Rivu {
struct LobbyRanking : ScriptMessage {
	struct Tabs {
		struct Type {
			Text rankValueIcon, typeName;
			void Read(const Json &in) { READ(in, rankValueIcon, typeName); }
		};

		struct Myself {
			int rank = 0;
			Text score;
			void Read(const Json &in) { READ(in, rank, score); }
		};

		struct RankDatas {
			struct Detail {
				Text name, headUrl, rankValue;
				int uLv = 0, vipLv = 0;
				void Read(const Json &in) { READ(in, name, headUrl, rankValue, uLv, vipLv); }
			};

			int rank = 0;
			int64_t userId = 0;
			Text rankPic;
			Detail detail;

			void Read(const Json &in)
			{
				READ(in, rank, rankPic, userId);
				READ_REQUIRED(in, detail);
			}
		};

		Text rankId, issueNum, name;
		Type type;
		Myself myself;
		std::vector<RankDatas> rankDatas;

		void Read(const Json &in)
		{
			READ(in, rankId, issueNum, name);
			READ_REQUIRED(in, type, myself, rankDatas);
		}
	};

	Text rankKey;
	std::vector<Tabs> tabs;

	void Read(const Json &in)
	{
		READ(in, rankKey);
		READ_REQUIRED(in, tabs);
	}
};
using MsgLobbyRanking = Result<LobbyRanking>;
}
