namespace Ink;

/// <summary>The step limit of one line, so that an infinite loop cannot hang the game.</summary>
internal sealed class StepBudget
{
    // More than any line needs, yet quickly reached.
    private const int MaxSteps = 1_000_000;

    // Long strings cost time and memory, so they use up steps too.
    private const int CharactersPerStep = 10;

    private int _stepsLeft;

    public void Refill() => _stepsLeft = MaxSteps;

    /// <summary>Counts one instruction. False when the limit has been exceeded.</summary>
    public bool TryStep() => --_stepsLeft >= 0;

    /// <summary>Counts work that costs as much as several instructions.</summary>
    public void Spend(int steps) => _stepsLeft -= steps;

    public void SpendOnText(int characters) => _stepsLeft -= characters / CharactersPerStep;
}
