namespace TLW;

/// <summary>Picks a mouth texture for each lip-sync shape of the character that it belongs to.</summary>
public class LipSyncTexture : Component
{
    public Renderer? skinnedMeshRenderer;
    public int materialIndex;
    public string propertyName = "_MainTex";

    /// <summary>One for each phoneme group of the speech manager.</summary>
    public List<Texture?> textures = [];

    /// <summary>Applies the texture after the animation, which would otherwise overwrite it.</summary>
    public bool affectInLateUpdate;

    private int _thisFrameIndex = -1;

    /// <summary>The texture of the shape that was applied last.</summary>
    public Texture? CurrentTexture { get; private set; }

    public override void OnWake() => LimitTextureArray();

    public override void OnLate()
    {
        if (affectInLateUpdate)
            SetFrame(_thisFrameIndex, fromLateUpdate: true);
    }

    public void SetFrame(int frameIndex, bool fromLateUpdate = false)
    {
        _thisFrameIndex = frameIndex;
        if (frameIndex < 0 || frameIndex >= textures.Count || fromLateUpdate != affectInLateUpdate)
            return;
        CurrentTexture = textures[frameIndex];
        // Not built yet: renderers have no materials. The texture belongs in propertyName of the renderer's material at
        // materialIndex, with a warning for an index that the renderer lacks.
    }

    public void LimitTextureArray()
    {
        if (KickStarter.Optional.speechManager is { phonemes.Count: var count })
            textures = [.. Enumerable.Range(0, count).Select(i => textures.ElementAtOrDefault(i))];
    }
}
