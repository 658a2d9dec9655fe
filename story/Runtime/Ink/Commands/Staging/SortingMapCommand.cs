namespace Corvel;

/// <summary><c>$sortingMap(character, map|release)</c> makes a character follow another sorting map than the scene's.</summary>
public sealed class SortingMapCommand : CharacterStagingCommand
{
    private bool _isRelease;
    private SortingMap? _sortingMap;

    protected override void BindInk()
    {
        BindCharacter();
        _isRelease = NextRelease();
        if (!_isRelease)
            _sortingMap = NextComponent<SortingMap>();
    }

    protected override float RunInk(ActionCustomRunInk inkAction) =>
        Queue(inkAction, ChangeRenderLock(sortingMapLock: SetOrRelease(_isRelease), sortingMap: _sortingMap));
}
