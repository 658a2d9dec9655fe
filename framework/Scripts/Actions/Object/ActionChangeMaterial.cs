/*
 * Swaps the material in one slot of a renderer, found on a given object or on the player.
 * AssignValues resolves the object and the new material first; Run checks both, edits the
 * renderer's array of materials and assigns it back in one step.
 */
namespace TLW;

/// <summary>Replaces one of a renderer's materials.</summary>
public class ActionChangeMaterial : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public GameObject? obToAffect;
    public int constantID;

    /// <summary>With <see cref="isPlayer"/>, the integer parameter that holds the player's ID.</summary>
    public int parameterID = -1;

    public int materialIndex;
    public Material? newMaterial;
    public int newMaterialParameterID = -1;

    private GameObject? _object;
    private Material? _material;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Change material";
    public override string Description => "Replaces one of an object's materials.";

    public static ActionChangeMaterial CreateNew(Renderer renderer, Material newMaterial, int materialIndex = 0) =>
        new()
        {
            obToAffect = renderer.GameObject,
            newMaterial = newMaterial,
            materialIndex = materialIndex,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _object = isPlayer
            ? RendererObjectOf(AssignPlayer(playerID, parameters, parameterID))
            : AssignFile(parameters, parameterID, constantID, obToAffect);
        _material = AssignObject(parameters, newMaterialParameterID, newMaterial);
    }

    public override float Run()
    {
        if (!_material.Alive() || _object.OrNull()?.Get<Renderer>() is not { } renderer)
            return 0;

        // A renderer without materials counts as having one slot: index 0 is accepted and index 1
        // gets the warning.
        Material?[] materials = renderer.MaterialCount > 0 ? renderer.Materials : [null]; // the default material's slot
        if (materialIndex < 0 || materialIndex >= materials.Length)
        {
            LogWarning($"Cannot find material index {materialIndex} on {renderer.Name}");
            return 0;
        }
        materials[materialIndex] = _material;
        // When the array was made here for a renderer without materials, only this assignment
        // brings the change to the renderer.
        renderer.Materials = materials;
        return 0;
    }

    /// <summary>
    /// The sprite child's own renderer comes first, then a search through the player's children.
    /// The result is null without a player or a renderer, which Run takes as nothing to do.
    /// </summary>
    private static GameObject? RendererObjectOf(Player? player) =>
        (
            player?.spriteChild.OrNull()?.GameObject.Get<Renderer>() ?? player?.GameObject.Get<Renderer>(Scope.Children)
        )?.GameObject;
}
