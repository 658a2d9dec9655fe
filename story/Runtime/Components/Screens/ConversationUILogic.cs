using Ink;

namespace Corvel;

/// <summary>The conversation menu: marks choices made before, and draws attention to itself once per installation.</summary>
public sealed class ConversationUILogic : SingletonScreen<ConversationUILogic>
{
    private const float AttentionDelay = 1;

    public Director? attentionTimeline;
    public Transform container = null!;
    public Transform shiftButtonsContainer = null!;

    /// <summary>The backdrop that <see cref="attentionTimeline"/> flashes.</summary>
    public UiImage gridImage = null!;

    protected override void OnBecomeInstance() => SetScale();

    /// <summary>Runs when a conversation starts, which may be before the menu's canvas exists.</summary>
    public static void PreShow(Conversation conversation)
    {
        SituationBaseCommand.EnsureIsActive(noWait: true);
        // The menu itself leaves a scrolled list alone, or the answers would move when a pause ends.
        RuntimeMenu.conversationList.SetOffset(0);
        HashSet<string> chosenBefore = RuntimeGameState.ExtendedSaveState.SelectedChoices;
        foreach ((ButtonDialog option, Choice choice) in conversation.options.Zip(SettingsResolver.InkStory.CurrentChoices))
            option.hasBeenChosen = chosenBefore.Contains(choice.SourcePath);
    }

    public void Show()
    {
        SetScale();
        if (RuntimeGameState.ExtendedOptionsState.HasShownConversationAttention || SettingsResolver.IsInTitleScreenScene)
        {
            gridImage.SetAlpha(0);
        }
        else
        {
            SettingsResolver.SaveOptionsState(static options => options.HasShownConversationAttention = true);
            CallLater(AttentionDelay, PlayAttentionTimeline, realTime: true);
        }

        int optionCount = KickStarter.playerInput.activeConversation?.options.Count ?? 0;
        shiftButtonsContainer.GameObject.IsActive = optionCount > RuntimeMenu.conversationList.maxSlots;
    }

    public void PlayAttentionTimeline() => attentionTimeline.PlayUnscaled();

    private void SetScale() => container.SetMenuScale(RuntimeGameState.InputHandlerInfo.Settings.ConversationScale);
}
