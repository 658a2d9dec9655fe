namespace TLW;

/// <summary>The base of the records that <see cref="Remember"/> components save.</summary>
public class RememberData
{
    public int objectID;
    public bool savePrevented;
}
