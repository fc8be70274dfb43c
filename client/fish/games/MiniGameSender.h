// What is asked in the small games that a card opens at a table.
#pragma once

#include "Texts.h"

namespace Rivu::NetSender {
void StartXiaoGeiMu();
void MermaidDraw(Text loc, int cardId);
void OpenChest(Text loc);
void PhantomChief();
}
