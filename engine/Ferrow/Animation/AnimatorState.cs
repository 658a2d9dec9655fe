namespace Ferrow;

/// <summary>A state that an animator is in, as it stands now.</summary>
/// <param name="Hash">The name as a number that is the same in every run: see <see cref="Animator.Hash"/>.</param>
/// <param name="Time">In shares of the length; goes on past 1, also when the state does not loop.</param>
/// <param name="Length">Seconds.</param>
public record struct AnimatorState(string Name, int Hash, float Time, float Length, bool IsLooping);
