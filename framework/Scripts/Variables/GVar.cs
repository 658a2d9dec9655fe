namespace TLW;

/// <summary>
/// A game variable of any scope. Setting a value through a property raises the change event; the variable's link is updated only
/// by <see cref="Upload"/>.
/// </summary>
public partial class GVar : ITranslatable
{
    public string label = "";
    public int id;
    public VariableType type;

    // The value is in the field for its type; Boolean, Integer and PopUp share the first.
    public int val;
    public float floatVal;
    public string textVal = "";
    public GameObject? gameObjectVal;
    public GameObjectParameterReferences gameObjectSaveReferences = GameObjectParameterReferences.ReferenceSceneInstance;
    public FerrowObject? objectVal;
    public Vector3 vector3Val;

    public string[] popUps = [];
    public int popUpID;

    public VarLink link;
    public string pmVar = "";
    public bool updateLinkOnStart;

    public bool canTranslate = true;
    public int textValLineID = -1;
    public int popUpsLineID = -1;

    public float backupFloatVal;
    public int backupVal;

    public GVar() { }

    /// <summary>A new variable for a list whose variables have the given IDs.</summary>
    public GVar(int[] idArray)
    {
        id = NewID.For(idArray);
        label = $"Variable {id + 1}";
    }

    /// <summary>Creates a runtime copy of a definition.</summary>
    public GVar(GVar assetVar)
    {
        label = assetVar.label;
        id = assetVar.id;
        type = assetVar.type;

        val = backupVal = assetVar.val;
        floatVal = backupFloatVal = assetVar.floatVal;
        gameObjectVal = assetVar.gameObjectVal;
        gameObjectSaveReferences = assetVar.gameObjectSaveReferences;
        objectVal = assetVar.objectVal;
        vector3Val = assetVar.vector3Val;
        textVal = type switch
        {
            VariableType.GameObject => NameOf(gameObjectVal),
            VariableType.FerrowObject => NameOf(objectVal),
            _ => assetVar.textVal,
        };

        popUps = assetVar.popUps;
        popUpID = assetVar.popUpID;
        link = assetVar.link;
        pmVar = assetVar.pmVar;
        updateLinkOnStart = assetVar.updateLinkOnStart;
        canTranslate = assetVar.canTranslate;
        textValLineID = assetVar.textValLineID;
        popUpsLineID = assetVar.popUpsLineID;
    }

    public int IntegerValue
    {
        get => val;
        set => Set(ref val, type == VariableType.PopUp ? Math.Min(Math.Max(value, 0), GetNumPopUpValues() - 1) : value);
    }

    public bool BooleanValue
    {
        get => val == 1;
        set => Set(ref val, value ? 1 : 0);
    }
    public float FloatValue
    {
        get => floatVal;
        set => Set(ref floatVal, value, Maths.Same(floatVal, value));
    }
    public string TextValue
    {
        get => textVal;
        set => Set(ref textVal, value);
    }
    public Vector3 Vector3Value
    {
        get => vector3Val;
        set => Set(ref vector3Val, value, Maths.Same(vector3Val, value));
    }
    public GameObject? GameObjectValue
    {
        get => gameObjectVal;
        set => SetObject(ref gameObjectVal, value);
    }
    public FerrowObject? FerrowObjectValue
    {
        get => objectVal;
        set => SetObject(ref objectVal, value);
    }

    /// <summary>Sets the text; a line ID of 0 or more also says where its translations are.</summary>
    public void SetStringValue(string newValue, int newLineID = -1)
    {
        TextValue = newValue;
        if (newLineID < 0 || type != VariableType.String)
            return;
        textValLineID = newLineID;
        CreateRuntimeTranslations();
    }

    /// <summary>A scene-object value that is saved by its template's name, not as an object that stands in a scene.</summary>
    public bool SavePrefabReference =>
        type == VariableType.GameObject && gameObjectSaveReferences == GameObjectParameterReferences.ReferencePrefab;

    /// <summary>Whether this instance is one of the running game's globals, not a definition or a copy.</summary>
    public bool IsGlobalVariable() => GlobalVariables.GetAllVars()?.Contains(this) ?? false;

    /// <summary>Copies another variable's value, converted to this one's type where possible.</summary>
    public void CopyFromVariable(GVar oldVar, VariableLocation oldLocation)
    {
        if (oldLocation == VariableLocation.Global)
            oldVar.Download(oldLocation);

        switch (type)
        {
            case VariableType.String:
                textVal = oldVar.GetValue();
                CopyTranslations(oldVar);
                break;

            case VariableType.Float:
                FloatValue = oldVar.type switch
                {
                    VariableType.Boolean or VariableType.Integer or VariableType.PopUp => oldVar.val,
                    VariableType.String => SaveText.Float(oldVar.textVal),
                    _ => oldVar.floatVal,
                };
                break;

            case VariableType.Boolean:
            case VariableType.Integer:
            case VariableType.PopUp:
                if (type == VariableType.PopUp)
                    CopyTranslations(oldVar);
                IntegerValue = oldVar.type switch
                {
                    VariableType.Float => Maths.Whole(oldVar.floatVal),
                    VariableType.String => Maths.Whole(SaveText.Float(oldVar.textVal)),
                    _ => oldVar.val,
                };
                break;

            case VariableType.Vector3:
                Vector3Value = oldVar.vector3Val;
                break;
            case VariableType.GameObject:
                GameObjectValue = oldVar.gameObjectVal;
                break;
            case VariableType.FerrowObject:
                FerrowObjectValue = oldVar.objectVal;
                break;
        }
    }

    public void AssignPreset(PresetValue presetValue)
    {
        switch (type)
        {
            case VariableType.String:
                TextValue = presetValue.textVal;
                break;
            case VariableType.Float:
                FloatValue = presetValue.floatVal;
                break;
            case VariableType.Vector3:
                Vector3Value = presetValue.vector3Val;
                break;
            case VariableType.GameObject:
                GameObjectValue = presetValue.gameObjectVal;
                break;
            case VariableType.FerrowObject:
                FerrowObjectValue = presetValue.objectVal;
                break;
            default:
                IntegerValue = presetValue.val;
                break;
        }
    }

    /// <summary>Backs up the value that the variable has before a cutscene, for actions that return to it.</summary>
    public void BackupValue()
    {
        backupVal = val;
        backupFloatVal = floatVal;
    }

    public void RestoreBackupValue()
    {
        val = backupVal;
        floatVal = backupFloatVal;
    }

    public override string ToString() => label.Length > 0 ? $"{type} Variable ID {id}; {label}" : $"{type} Variable ID {id}";

    private static string NameOf(FerrowObject? value) => value.OrNull()?.Name ?? "";

    private void SetObject<T>(ref T? field, T? value)
        where T : FerrowObject
    {
        textVal = NameOf(value);
        Set(ref field, value);
    }

    private void Set<T>(ref T field, T value) => Set(ref field, value, EqualityComparer<T>.Default.Equals(field, value));

    private void Set<T>(ref T field, T value, bool isSame)
    {
        field = value;
        if (!isSame && App.IsPlaying)
            EventManager.Call_OnVariableChange(this);
    }
}
