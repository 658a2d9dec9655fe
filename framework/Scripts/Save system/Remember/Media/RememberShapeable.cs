/*
 * Writes two parallel lists, one of active key IDs and one of their values, with one entry for
 * each group. They are matched to the groups by position when loading, so the order of shapeGroups
 * must stay the same between saving and loading.
 */
namespace TLW;

/// <summary>Saves the active key of each blend-shape group, with its value.</summary>
public class RememberShapeable : Remember
{
    private List<ShapeGroup> Groups => GameObject.Get<Shapeable>()?.shapeGroups ?? [];

    public override string SaveData() =>
        Write(
            new ShapeableData
            {
                _activeKeyIDs = ArrayToString(Groups.Select(group => group.GetActiveKeyID())),
                _values = ArrayToString(Groups.Select(group => group.GetActiveKeyValue())),
            }
        );

    public override void LoadData(string stringData)
    {
        if (GameObject.Get<Shapeable>() is not { } shapeable || Read<ShapeableData>(stringData) is not { } data)
            return;

        // Zip ends with the shortest of the three, so groups without both a key and a value keep
        // their present shape, and a list that reads as null changes nothing.
        foreach (
            (ShapeGroup group, int keyID, float value) in Groups.Zip(
                StringToIntArray(data._activeKeyIDs) ?? [],
                StringToFloatArray(data._values) ?? []
            )
        )
            shapeable.SetActiveKey(group.ID, keyID, value, 0, MoveMethod.Linear, null);
    }
}
