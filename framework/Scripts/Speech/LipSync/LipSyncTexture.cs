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
        if (!skinnedMeshRenderer.Alive())
            return;
        if (skinnedMeshRenderer.GetOwnMaterial(materialIndex) is { } material)
            material.SetTexture(propertyName, textures[frameIndex]);
        else
            TLWDebug.LogWarning(
                $"Cannot find material index {materialIndex} on SkinnedMeshRenderer {skinnedMeshRenderer.Name}",
                this
            );
    }

    public void LimitTextureArray()
    {
        if (KickStarter.Optional.speechManager is { phonemes.Count: var count })
            textures = [.. Enumerable.Range(0, count).Select(i => textures.ElementAtOrDefault(i))];
    }
}
