namespace Corvel;

/// <summary>The game layer's own part of the title screen.</summary>
public interface ICustomTitleScreenUILogic
{
    /// <summary>Called once on each visit, after <see cref="TitleScreenUILogic"/> has set the screen up.</summary>
    void OnStart();
}
