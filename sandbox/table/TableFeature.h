#pragma once

#include "TableServer.h"

namespace Rivu {
// What happens at the fish table beside catches: bosses, hunts, races, skills, small games.
class TableFeature : public ServerFeature {
public:
	using ServerFeature::ServerFeature;

protected:
	TableServer &Table() const { return server.Feature<TableServer>(); }
};
}
