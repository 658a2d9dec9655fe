namespace Corvel;

/// <summary>The stitches of the knot <c>TitleScreen</c> that the code runs.</summary>
public enum KnownTitleScreenStitch
{
    _onTitleScreenShow,
    _onTitleScreenCommand,
    _onBackToTitleScreenFromPauseMenu,
    _onBackToTitleScreenAfterCompleted,
}
