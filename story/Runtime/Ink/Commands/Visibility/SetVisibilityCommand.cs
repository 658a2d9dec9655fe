/*
 * Reads one or more objects, validates each, and at run time queues one ActionVisible per object.
 * The derived class picks the new state in NewStateOf, which is asked when the command runs and
 * not when it is bound, so ToggleCommand sees the state that the object has at that moment.
 */
namespace Corvel;

/// <summary>Shows or hides one or more objects, each with its children.</summary>
public abstract class SetVisibilityCommand : InkCommand
{
    private readonly List<GameObject> _gameObjects = [];

    protected abstract VisState NewStateOf(GameObject gameObject);

    protected override void BindInk()
    {
        do
        {
            // A design-time check cannot see the objects of other scenes.
            if (NextRequiredGameObject() is { } gameObject)
                _gameObjects.Add(gameObject);
        } while (HasMoreParams);
        _gameObjects.ForEach(Validate);
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, _gameObjects.ConvertAll(it => ActionVisible.CreateNew(it, NewStateOf(it), affectChildren: true)));

    /// <summary>
    /// Hotspots and particle systems are refused in play as well; the renderer check and
    /// RememberVisibility apply only outside it.
    /// </summary>
    private static void Validate(GameObject gameObject)
    {
        if (gameObject.HasComponent<Hotspot>())
            throw WrongCommand(gameObject, "Hotspot", "HotspotCommand");
        if (gameObject.HasComponent<ParticleSystem>())
            throw WrongCommand(gameObject, "ParticleSystem", "ParticlesCommand");
        // TrueForAll is true for an empty list, so an object without renderers fails below just
        // like one that has only markers.
        if (App.IsPlaying)
            return;

        // A marker's own sprite is never seen in play.
        if (Find.ComponentsInChildren<Renderer>(gameObject, throwOnFail: false).TrueForAll(it => it.HasComponent<Marker>()))
            throw new InkObjectReferenceException($"No renderer found under \"{gameObject.Name}\" game object");
        gameObject.EnsureComponent<RememberVisibility>();
    }

    private static InkObjectReferenceException WrongCommand(GameObject gameObject, string kind, string command) =>
        new($"\"{gameObject.Name}\" is a {kind}, did you mean to use the {command} to turn it on/off?");
}
