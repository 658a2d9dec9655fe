namespace TLW;

/// <summary>An item property. The inventory manager defines it; every item and every stack has its own value.</summary>
public class InvVar : GVar
{
    public InvVar() { }

    public InvVar(int id, VariableType type)
    {
        this.id = id;
        this.type = type;
    }

    public InvVar(InvVar other)
        : base(other) { }

    /// <summary>Copies the other property's values; with <paramref name="addValues"/> the numbers are summed instead.</summary>
    public void TransferValues(InvVar other, bool addValues = false)
    {
        val = addValues ? val + other.val : other.val;
        floatVal = addValues ? floatVal + other.floatVal : other.floatVal;
        textVal = other.textVal;
        textValLineID = other.textValLineID;
        vector3Val = other.vector3Val;
        popUpsLineID = other.popUpsLineID;
        popUpID = other.popUpID;
        gameObjectVal = other.gameObjectVal;
        objectVal = other.objectVal;
    }

    /// <summary>The value as the player reads it. Numbers are multiplied, for the total of a stack.</summary>
    public string GetDisplayValue(int languageNumber = 0, int multiplier = 1) =>
        type switch
        {
            VariableType.Integer => SaveText.Of(val * multiplier),
            VariableType.Float => SaveText.Of(floatVal * multiplier),
            VariableType.String => KickStarter.runtimeLanguages.GetTranslation(
                textVal,
                textValLineID,
                languageNumber,
                TLW_TextType.InventoryItemProperty
            ),
            VariableType.PopUp => GetPopUpForIndex(val, languageNumber),
            _ => GetValue(),
        };

    /// <summary>Reads one saved property, split at "_"; the first piece is the ID. Unreadable values change nothing.</summary>
    public void LoadData(string[] pieces)
    {
        switch (type)
        {
            case VariableType.String:
                LoadText(pieces);
                break;
            case VariableType.Vector3:
                LoadVector(pieces[1].Split(','));
                break;
            case VariableType.Float:
                if (SaveText.TryFloat(pieces[1], out float number))
                    floatVal = number;
                break;
            default:
                if (SaveText.TryInt(pieces[1], out int whole))
                    val = whole;
                break;
        }
    }

    /// <summary>The ID and the value, joined by "_".</summary>
    internal string GetSaveData()
    {
        string value = type switch
        {
            VariableType.String =>
                $"{TaleGame.PrepareStringForSaving(textVal).Replace("#", "*HASH*")}_{SaveText.Of(textValLineID)}",
            VariableType.Float => SaveText.Of(floatVal),
            VariableType.Vector3 => SaveText.Of(vector3Val),
            _ => SaveText.Of(val),
        };
        return $"{SaveText.Of(id)}_{value}";
    }

    internal bool HasSameValue(InvVar other) =>
        type == other.type
        && type switch
        {
            VariableType.String => textVal == other.textVal,
            VariableType.Float => floatVal.Equals(other.floatVal),
            VariableType.Vector3 => Maths.Same(vector3Val, other.vector3Val),
            VariableType.GameObject => gameObjectVal == other.gameObjectVal,
            VariableType.FerrowObject => objectVal == other.objectVal,
            _ => val == other.val,
        };

    private void LoadText(string[] pieces)
    {
        // The text may contain "_" itself, so it is everything between the ID and the line ID.
        bool hasLineID = pieces.Length > 2;
        string text = hasLineID ? string.Join('_', pieces[1..^1]) : pieces[1];
        textVal = TaleGame.PrepareStringForLoading(text.Replace("*HASH*", "#"));
        if (hasLineID && SaveText.TryInt(pieces[^1], out int lineID))
            textValLineID = lineID;
    }

    private void LoadVector(string[] parts)
    {
        if (parts.Length != 3)
            return;
        if (
            SaveText.TryFloat(parts[0], out float x)
            && SaveText.TryFloat(parts[1], out float y)
            && SaveText.TryFloat(parts[2], out float z)
        )
            vector3Val = new Vector3(x, y, z);
    }
}
