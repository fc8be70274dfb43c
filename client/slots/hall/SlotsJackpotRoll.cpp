#include "SlotsJackpotRoll.h"

#include "Numbers.h"
#include "Products.h"
#include "Random.h"
#include "View.h"

namespace NS_SLOTS {
namespace {
	constexpr float rollRate = 0.05f;
}

void SlotsJackpotRoll::Run::Begin(int64_t payLine)
{
	originalValue = payLine * Random::Range(1000, 1010) * factor;
	rollCount = int64_t(std::ceil(float(Random::Range(20, 30)) / rollRate));
}

bool SlotsJackpotRoll::Run::Step()
{
	originalValue += rollStepSize;
	return rollCount-- < 0;
}

void SlotsJackpotRoll::SetGameFolderName(const Text &folder)
{
	payLine = Config::GetSlotMachinePayLine(folder);
	grandRun.Begin(payLine);
	majorRun.Begin(payLine);
	Show();
	Cancel(&SlotsJackpotRoll::Tick);
	CallEvery(&SlotsJackpotRoll::Tick, rollRate, rollRate);
}

void SlotsJackpotRoll::Tick()
{
	for(Run *run : {&grandRun, &majorRun})
		if(run->Step())
			run->Begin(payLine);
	Show();
}

void SlotsJackpotRoll::Show() const
{
	grand->text = Numbers::Grouped(grandRun.originalValue);
	major->text = Numbers::Grouped(majorRun.originalValue);
}

REFLECT(SlotsJackpotRoll, Component) { FIELDS(grand, major); }
}
