/*
 * Looks the component up by type name while binding, so a wrong name fails there, and sets its
 * Enabled flag at run time.
 */
namespace Corvel;

/// <summary><c>$component(object, type, on|off)</c> enables or disables one of an object's components.</summary>
public sealed class ComponentCommand : InkCommand
{
    private Component _component = null!;
    private bool _isOn;

    protected override void BindInk()
    {
        GameObject? target = NextRequiredGameObject();
        string typeName = NextString();
        // Without a target, or with a type name known only at run time, the lookup is skipped; the
        // on|off parameter is still read.
        if (target is not null && !isLastParamRuntimeValue)
        {
            _component = target.Get(typeName)
                ?? throw new InkException($"No component \"{typeName}\" found on game object \"{target.Name}\"", target);
        }
        _isOn = NextOnOff();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        _component.Enabled = _isOn;
        return defaultPauseTime;
    }
}
