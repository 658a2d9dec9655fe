/*
 * Handles a character or a plain sprite, decided by the first parameter. For a character _renderer
 * stays null, and RunInk queues a render lock; a sprite has its order set at once, with nothing
 * queued.
 */
namespace Corvel;

/// <summary><c>$sorting(character|sprite, order|release)</c> locks a character's sorting order, or sets a sprite's.</summary>
public sealed class SortingCommand : CharacterStagingCommand
{
    private SpriteRenderer? _renderer;
    private int? _newOrderInLayer;

    protected override void BindInk()
    {
        if (NamesCharacter(CurrentParamText()))
            BindCharacter();
        else
            _renderer = NextRequiredComponent<SpriteRenderer>();
        _newOrderInLayer = NextRelease() ? null : NextInt();
        // Has to be present before RunInk changes the order, because a release reads
        // previousSortingOrder back from it.
        _renderer?.EnsureComponent<RememberSorting>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        if (_renderer is null)
            return Queue(inkAction, ChangeRenderLock(SetOrRelease(_newOrderInLayer is null), _newOrderInLayer ?? -1));

        _renderer.Order = _newOrderInLayer ?? Find.Component<RememberSorting>(_renderer.GameObject).previousSortingOrder;
        return defaultPauseTime;
    }

    private static bool NamesCharacter(string text)
    {
        if (text == LibraryConstants.Ink_CurrentPlayerToken || InkUtils.TryGetPlayer(text) is not null)
            return true;
        // Only the part after the last dot is looked up: "a.b" searches for "b".
        string objectName = text.Split('.')[^1];
        return Find.GameObject(objectName, throwOnFail: false)?.HasComponent<Char>() == true;
    }
}
