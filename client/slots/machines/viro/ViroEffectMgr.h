// Win effects of the theatre machine: masks turn their faces, lanterns swing, purses open.
#pragma once

#include "WinEffects.h"

namespace NS_SLOTS {
class ViroEffectMgr : public WinEffects {
	Spine SpineFor(int code) const override;
};
}
