#pragma once

#include "engine/scene/Component.h"

namespace Rivu {
// Runs in every frame what all scenes share. Shows the errors of lower layers.
class GameLoop : public Component {
public:
	void OnFrame() override;
	void OnShowError(Args args);
	void OnSdkLoginFailed(Args);
	// The platform has logged the player out, in any scene.
	void OnSDKLogout(Args);
};
}
