namespace TLW;

/// <summary>Makes the method calls that content lists for it.</summary>
public class ActionEvent : Action
{
    public CallList? ferrowEvent;

    /// <summary>
    /// A skip makes the calls even when they have played already. With this set, it makes those of <see cref="skipEvent"/> instead.
    /// </summary>
    public bool ignoreWhenSkipping;
    public CallList? skipEvent;

    public override ActionCategory Category => ActionCategory.Object;
    public override string Title => "Call event";
    public override string Description => "Calls methods on scene objects.";

    public override float Run()
    {
        ferrowEvent?.Run();
        return 0;
    }

    public override void Skip() => (ignoreWhenSkipping ? skipEvent : ferrowEvent)?.Run();
}
