#pragma once

#include "client/slots/games/WinEffects.h"

namespace NS_SLOTS {
// Win effects of Fortune Bowl: masks turn their faces, lanterns swing, purses open.
class ViroEffectMgr : public WinEffects {
	SpineTemplate SpineFor(int code) const override;
};
}
