using System.Collections;

namespace TLW;

/// <summary>Saves which materials its object's renderer uses.</summary>
public class RememberMaterial : Remember
{
    private Renderer? Renderer => GameObject.Get<Renderer>();

    public override string SaveData() =>
        Renderer is { } renderer
            ? Write(new MaterialData { _materialIDs = ArrayToString(renderer.Materials.Select(AssetLoader.GetAssetInstanceID)) })
            : "";

    public override IEnumerator LoadDataCo(string stringData)
    {
        if (Renderer is not { } renderer || Read<MaterialData>(stringData) is not { } data)
            yield break;

        // A renderer without materials has one slot all the same, which an action may have filled.
        Material?[] materials = renderer.MaterialCount > 0 ? renderer.Materials : [null];
        foreach ((int slot, string id) in (StringToStringArray(data._materialIDs) ?? []).Take(materials.Length).Index())
            yield return AssetLoader.Restore(materials[slot], id, material => materials[slot] = material);
        renderer.Materials = materials;
    }
}
