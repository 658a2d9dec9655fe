namespace TLW;

/// <summary>Gives a scene object a number that is the same in every run and every saved game; 0 means none.</summary>
public class ConstantID : Component
{
    public int constantID;
}
