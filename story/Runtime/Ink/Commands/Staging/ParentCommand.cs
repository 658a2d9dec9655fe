/*
 * Stores the new parent, or null for "release", and lets RunInk choose from that alone: null
 * queues an action that clears the parent, an object queues one that attaches to its Transform.
 */
namespace Corvel;

/// <summary><c>$parent(object, parent|release)</c> attaches an object to another, or detaches it.</summary>
public sealed class ParentCommand : InkCommand
{
    private GameObject _objectToParent = null!;
    private GameObject? _parent;

    protected override void BindInk()
    {
        _objectToParent = NextRequiredGameObject();
        _parent = NextRelease() ? null : NextRequiredGameObject();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(
            inkAction,
            _parent is null
                ? ActionParent.CreateNew_ClearParent(_objectToParent)
                : ActionParent.CreateNew_SetParent(_objectToParent, _parent.Transform)
        );
}
