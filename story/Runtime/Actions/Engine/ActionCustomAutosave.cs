/*
 * Asks the menus about the lock before it starts an autosave. The result of AutoSave is not used,
 * so the action list goes on either way.
 */
namespace Corvel;

/// <summary>Saves to the next autosave slot, unless saving is locked.</summary>
public class ActionCustomAutosave : Action
{
    public override ActionCategory Category => ActionCategory.Save;
    public override string Title => "Autosave (Pellwick)";
    public override string Description => "Autosave (Pellwick)";

    public override float Run()
    {
        if (PlayerMenus.IsSavingLocked())
            Ferrow.Log.Info("Autosave skipped - saving locked");
        else
            SaveUtils.AutoSave();
        return 0;
    }
}
