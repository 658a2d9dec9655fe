/*
 * Branches on the value of one scene attribute, looked up by ID in the settings of the list's
 * scene. GetNextOutputIndex first makes sure that the attribute exists and only then leaves the
 * choice of output to the base class. CheckCondition looks the attribute up again and passes it to
 * the inherited Compare, so it also copes with being called on its own.
 */
namespace TLW;

/// <summary>Compares one of the scene's attributes with a value.</summary>
public class ActionSceneCheckAttribute : ValueCheck
{
    public int attributeID;

    public override ActionCategory Category => ActionCategory.Scene;
    public override string Title => "Check attribute";
    public override string Description => "Checks the value of a scene attribute.";

    /// <summary>
    /// The type of the value argument decides which field is filled: CreateNew(3, 5) sets intValue
    /// and CreateNew(3, 5f) sets floatValue, while the other value fields keep their defaults.
    /// </summary>
    public static ActionSceneCheckAttribute CreateNew(int attributeID, bool value) =>
        new() { attributeID = attributeID, boolValue = value ? BoolValue.True : BoolValue.False };

    public static ActionSceneCheckAttribute CreateNew(
        int attributeID,
        int value,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            attributeID = attributeID,
            intValue = value,
            intCondition = condition,
        };

    public static ActionSceneCheckAttribute CreateNew(
        int attributeID,
        float value,
        IntCondition condition = IntCondition.EqualTo
    ) =>
        new()
        {
            attributeID = attributeID,
            floatValue = value,
            intCondition = condition,
        };

    public static ActionSceneCheckAttribute CreateNew(int attributeID, string value, bool isCaseSensitive = false) =>
        new()
        {
            attributeID = attributeID,
            stringValue = value,
            checkCase = isCaseSensitive,
        };

    /// <summary>Without the attribute there is no answer, and the branch ends.</summary>
    public override int GetNextOutputIndex()
    {
        // An ID of -1 stands for no attribute chosen and ends the branch silently; another ID that
        // can't be found ends it with a warning.
        if (attributeID == -1)
            return -1;
        if (ListSceneSettings.GetAttribute(attributeID) is not null)
            return base.GetNextOutputIndex();
        LogWarning($"Cannot find the scene attribute with an ID of {attributeID}");
        return -1;
    }

    public override bool CheckCondition()
    {
        // A missing attribute counts as a failed check, whatever the condition is.
        if (ListSceneSettings.GetAttribute(attributeID) is not { } attribute)
        {
            LogWarning("Cannot check state of attribute since it cannot be found!");
            return false;
        }
        return Compare(attribute);
    }
}
