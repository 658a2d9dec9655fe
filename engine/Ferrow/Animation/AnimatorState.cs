namespace Ferrow;

/// <summary>A snapshot of an animator's playing state.</summary>
/// <param name="Hash">A stable hash of the name: see <see cref="Animator.Hash"/>.</param>
/// <param name="Time">Normalised time; it continues past 1, even if the state does not loop.</param>
/// <param name="Length">Seconds.</param>
public record struct AnimatorState(string Name, int Hash, float Time, float Length, bool IsLooping);
