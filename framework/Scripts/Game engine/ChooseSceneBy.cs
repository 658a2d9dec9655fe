namespace TLW;

/// <summary>Whether scenes are referred to by build index or by name.</summary>
public enum ChooseSceneBy
{
    Number,
    Name,
}
