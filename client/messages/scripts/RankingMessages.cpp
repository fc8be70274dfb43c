#include "RankingMessages.h"

namespace Rivu {
MESSAGE(MsgLobbyRanking, "fish_ranking")
}
