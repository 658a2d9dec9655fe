namespace TLW;

public class ConstantIDManager
{
    public void Register(ConstantID constantID) { }
    public void Unregister(ConstantID constantID) { }
}
