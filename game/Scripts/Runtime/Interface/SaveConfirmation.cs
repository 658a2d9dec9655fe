/*
 * Listens for finished saves while enabled and queues the translated message as a callout.
 */
using Corvel;

namespace Veskar;

/// <summary>Shows a callout when a manual save has been written.</summary>
public sealed class SaveConfirmation : Component
{
    public string message = "";
    public int lineID = -1;

    public override void OnEnable() => EventManager.OnFinishSaving += OnFinishSaving;

    public override void OnDisable() => EventManager.OnFinishSaving -= OnFinishSaving;

    private void OnFinishSaving(SaveFile? saveFile)
    {
        // A null file or a save that is not manual, such as one with another kind of id, shows
        // nothing.
        if (saveFile is not null && SaveUtils.IsManualSave(saveFile.saveID))
            CalloutUILogic.QueueMessage(TranslationUtils.GetTranslationInGame(lineID, message));
    }
}
