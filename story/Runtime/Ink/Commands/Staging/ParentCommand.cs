namespace Corvel;

/// <summary><c>$parent(object, parent|release)</c> attaches an object to another, or detaches it.</summary>
public sealed class ParentCommand : StagingCommand
{
    private GameObject? _objectToParent;
    private GameObject? _parent;
    private bool _isRelease;

    protected override void BindInk()
    {
        _objectToParent = NextGameObject();
        _isRelease = NextRelease();
        if (!_isRelease)
            _parent = NextGameObject();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        GameObject child = Require(_objectToParent);
        return Queue(
            inkAction,
            _isRelease
                ? ActionParent.CreateNew_ClearParent(child)
                : ActionParent.CreateNew_SetParent(child, Require(_parent).Transform)
        );
    }
}
