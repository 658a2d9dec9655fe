/*
 * Shows one of two logos according to an act number, read from the running story or, without one,
 * from the saved options.
 */
using Corvel;

namespace Veskar;

/// <summary>Chooses the title screen's logo by how far the player has come.</summary>
public sealed class CustomTitleScreenUILogic : Component, ICustomTitleScreenUILogic
{
    public SpriteRenderer? CatLogoWithFur;
    public SpriteRenderer? CatLogoNoFur;

    public void OnStart()
    {
        bool hasStoryProgress = !RuntimeGameState.IsFirstAppScene && SettingsResolver.InkStory is not null;
        int act = hasStoryProgress
            ? RuntimeInk.GetVar<int>(KnownInkVar._act)
            : RuntimeGameState.ExtendedOptionsState.LastCompletedAct;
        // Act 1 or lower shows the fur, act 2 onwards the other logo.
        CatLogoWithFur?.Enabled = act <= 1;
        CatLogoNoFur?.Enabled = act > 1;
    }
}
