#pragma once

#include "Json.h"
#include "Shared.h"
#include "ShotReport.h"

namespace Rivu {
// A server inside the program, for tests and for tables without a connection. The base class ignores all requests.
class LocalServer : public Shared {
public:
	virtual void OnRequest(const Json &) {}
	virtual void OnFire(const ShotReport &) {}
	virtual void OnCatch(const HitReport &) {}
	// Called once per frame; sends messages with NetCenter::Deliver.
	virtual void Update() {}
};
}
