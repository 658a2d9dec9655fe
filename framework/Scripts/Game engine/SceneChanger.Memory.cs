namespace TLW;

/// <summary>The state that is carried from one scene to the next.</summary>
public partial class SceneChanger
{
    private (int Index, string Name) _earlierScene = (-1, "");
    private Vector3 _relativePosition;
    private Texture? _textureOnTransition;

    /// <summary>The previous scene; -1 and an empty name if there is none.</summary>
    public int PreviousSceneIndex { get; private set; } = -1;
    public string PreviousSceneName { get; private set; } = "";

    /// <summary>The scene before this one: the game's, or the one that the current player came from.</summary>
    public int GetPreviousSceneIndex(bool forPlayer = false) =>
        forPlayer ? CurrentPlayerData?.previousScene ?? -1 : PreviousSceneIndex;

    public string GetPreviousSceneName(bool forPlayer = false) =>
        forPlayer ? CurrentPlayerData?.previousSceneName ?? "" : PreviousSceneName;

    public MainData SaveMainData(MainData mainData)
    {
        mainData.previousSceneIndex = PreviousSceneIndex;
        mainData.previousSceneName = PreviousSceneName;
        return mainData;
    }

    public void LoadMainData(MainData mainData)
    {
        PreviousSceneIndex = mainData.previousSceneIndex;
        PreviousSceneName = mainData.previousSceneName;
    }

    /// <summary>Stores the player's offset from the marker, to be added to the player start in the next scene.</summary>
    public void SetRelativePosition(Marker? marker)
    {
        // The offset of a scene change that is under way must not be overwritten.
        if (IsLoading())
            return;

        ClearRelativePosition();
        if (KickStarter.player is not { } player || !marker.Alive())
            return;
        _relativePosition = player.Transform.Position - marker.Position;
        if (SceneSettings.IsFerrow2D())
            _relativePosition.Z = 0;
        else if (SceneSettings.IsTopDown())
            _relativePosition.Y = 0;
    }

    /// <summary>Adds the stored offset to a player start's position, once.</summary>
    public virtual Vector3 GetStartPosition(Vector3 playerStartPosition)
    {
        Vector3 offset = _relativePosition;
        ClearRelativePosition();
        return playerStartPosition + offset;
    }

    /// <summary>Keeps a screenshot of the scene for the transition into the next. An unused earlier one is freed.</summary>
    public void SetTransitionTexture(Texture? texture)
    {
        if (_textureOnTransition != texture)
            _textureOnTransition.OrNull()?.Destroy();
        _textureOnTransition = texture;
    }

    public Texture? GetAndResetTransitionTexture()
    {
        Texture? texture = _textureOnTransition;
        _textureOnTransition = null;
        return texture;
    }

    private static PlayerData? CurrentPlayerData => KickStarter.saveSystem.GetPlayerData(KickStarter.saveSystem.CurrentPlayerID);

    private void RecordPreviousScene()
    {
        _earlierScene = (PreviousSceneIndex, PreviousSceneName);
        PreviousSceneIndex = CurrentSceneIndex;
        PreviousSceneName = CurrentSceneName;
    }

    private void ForgetPreviousScene()
    {
        PreviousSceneIndex = -1;
        PreviousSceneName = "";
    }

    /// <summary>Undoes <see cref="RecordPreviousScene"/> after a failed load.</summary>
    private void RestorePreviousScene()
    {
        PreviousSceneIndex = _earlierScene.Index;
        PreviousSceneName = _earlierScene.Name;
    }

    private void ClearRelativePosition() => _relativePosition = Vector3.Zero;
}
