// Requests of the small games that cards open at a table.
#pragma once

#include "engine/core/Texts.h"

namespace Rivu::NetSender {
void StartXiaoGeiMu();
void MermaidDraw(Text place, int cardId);
void OpenChest(Text place);
void PhantomChief();
}
