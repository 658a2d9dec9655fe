namespace Corvel;

/// <summary>The load menu: creates the missing autosave slots when it first opens during a game.</summary>
public sealed class LoadUILogic : Component
{
    private bool _hasEnsuredPlaceholderSlots;

    public override void OnEnable()
    {
        if (RuntimeGameState.IsInTitleSceneScene || RuntimeGameState.IsWatched || _hasEnsuredPlaceholderSlots)
            return;
        _hasEnsuredPlaceholderSlots = true;
        SaveUtils.EnsureaAutoSaveSlots();
    }
}
