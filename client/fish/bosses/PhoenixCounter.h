#pragma once

namespace Rivu {
// The counter of the phoenix's show: the gain in shots, "x1", "x2", up to its whole value. A rich catch counts in larger steps, and so
// takes no longer than others. The last blow counts the greatest part.
// It begins with what the coins before the first beat have brought.
class PhoenixCounter {
public:
	PhoenixCounter() = default;
	// `weaponMultiple` is the price of a shot, in coins.
	PhoenixCounter(int64_t gain, int weaponMultiple);

	void CountOn(int64_t score) { curScore = std::min(curScore + score, maxScore); }
	void BeginLastBlow() { maxScore = totalScore; }
	void Finish() { curScore = totalScore; }

	int64_t Score() const { return curScore; }
	bool IsFinished() const { return curScore == totalScore; }
	// What is left to count: up to the last blow, and then with it.
	int64_t ScoreLeft() const { return maxScore - curScore; }
	// What has been counted of the gain.
	int64_t Coins() const { return gain * curScore / totalScore; }
	int64_t CoinsOf(int64_t score) const { return score * weaponMultiple; }
	// Whether the next step in ones reaches a full hundred.
	bool ReachesHundred() const { return (curScore + 1) % 100 == 0; }

	int64_t StepScore() const;
	// How many steps a single beat counts, by chance.
	int GetSingleComboMultiple() const;
	// How many steps a beat of a quick series counts.
	int GetComboMultiple() const;
	// The part of the score that the last blow counts.
	int GetFinalMultiple() const;

private:
	int64_t gain = 0;
	int weaponMultiple = 1;
	// What the counter shows now, at the most for now, and in the end.
	int64_t curScore = 0, maxScore = 0, totalScore = 1;
};
}
