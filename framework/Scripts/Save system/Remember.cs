namespace TLW;

/// <summary>Saves one aspect of its object's state and restores it.</summary>
public abstract class Remember : ConstantID
{
}
