using System.Collections;

namespace TLW;

/// <summary>Saves one aspect of its object when the scene is left or the game is saved, and restores it.</summary>
public abstract class Remember : ConstantID
{
    /// <summary>A record saved with this set restores nothing but the flag.</summary>
    public bool SavePrevented { get; set; }

    /// <summary>Within a scene, components with a lower order are restored first.</summary>
    public virtual int LoadOrder => 0;

    /// <summary>Receives every text that was saved under this constant ID, also those of the object's other components.</summary>
    public virtual void LoadData(string stringData) { }

    /// <summary>Override this instead when restoring can take several frames, as loading an asset does.</summary>
    public virtual IEnumerator LoadDataCo(string stringData)
    {
        LoadData(stringData);
        yield break;
    }

    /// <summary>Completes a record with this component's ID and flag, and encodes it.</summary>
    protected string Write<T>(T record)
        where T : RememberData
    {
        record.objectID = constantID;
        record.savePrevented = SavePrevented;
        return Serializer.SaveScriptData(record);
    }

    /// <summary>The record to apply; null for a text of another kind, and for a record whose saving was prevented.</summary>
    protected T? Read<T>(string text)
        where T : RememberData
    {
        if (Serializer.LoadScriptData<T>(text) is not { } record)
            return null;

        SavePrevented = record.savePrevented;
        return SavePrevented ? null : record;
    }
}

public enum TLW_OnOff
{
    On,
    Off,
}
