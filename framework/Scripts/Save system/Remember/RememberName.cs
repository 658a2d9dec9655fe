/*
 * Saves the GameObject's current name in a NameData record and assigns it again on load.
 */
namespace TLW;

/// <summary>Saves the object's name.</summary>
public class RememberName : Remember
{
    public override string SaveData() => Write(new NameData { newName = GameObject.Name });

    public override void LoadData(string stringData)
    {
        if (Read<NameData>(stringData) is { } data)
            GameObject.Name = data.newName;
    }
}
