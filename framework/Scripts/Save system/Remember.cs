using System.Collections;

namespace TLW;

/// <summary>Keeps one aspect of its object when the scene is left or the game is saved, and restores it.</summary>
public abstract class Remember : ConstantID
{
    /// <summary>Among the components of one scene, the lower are restored first.</summary>
    public virtual int LoadOrder => 0;

    public virtual void LoadData(string stringData) { }

    /// <summary>Restores what takes several frames, such as an asset that must be loaded first.</summary>
    public virtual IEnumerator LoadDataCo(string stringData)
    {
        LoadData(stringData);
        yield break;
    }
}
