namespace TLW;

/// <summary>
/// A choice between dialogue options. <see cref="Interact()"/> offers them, which puts the game into
/// <see cref="GameState.DialogOptions"/>; the chosen option's list runs, and then the options return, another conversation
/// starts, or the end is announced.
/// </summary>
public partial class Conversation : Component, ITranslatable
{
    public InteractionSource interactionSource;

    /// <summary>The index of the option chosen for an action that overrides the options; otherwise -1.</summary>
    public int lastOption = -1;

    /// <summary>A single offered option runs at once.</summary>
    public bool autoPlay;
    public bool isTimed;
    public float timer = 5;

    /// <summary>The index of the option that runs when the time is up; -1 ends the conversation instead.</summary>
    public int defaultOption;

    /// <summary>Resumed at its conversation action when an option is chosen, in place of the option's own list.</summary>
    private ResumePoint? _overrideActiveList;

    /// <summary>Resumed when the conversation ends.</summary>
    private ResumePoint? _onFinishActiveList;
    private float _startTime;
    private bool _isAutoPlaying;
    private bool _hasEndedForLackOfOptions;

    /// <summary>The menu element that shows the options.</summary>
    public MenuDialogList? LinkedDialogList { get; set; }

    private static PlayerInput PlayerInput => KickStarter.playerInput;

    public override void OnWake()
    {
        foreach (ButtonDialog option in options)
            option.Upgrade();
    }

    public override void OnEnable()
    {
        EventManager.OnEndActionList += OnEndActionList;
        EventManager.OnEndConversation += OnEndConversation;
        EventManager.OnFinishLoading += OnFinishLoading;
    }

    public override void OnDisable()
    {
        EventManager.OnEndActionList -= OnEndActionList;
        EventManager.OnEndConversation -= OnEndConversation;
        EventManager.OnFinishLoading -= OnFinishLoading;
    }

    public override void OnReady() => TakeIconsFromLinkedItems();

    public void TurnOn() => Interact();

    public void Interact() => Interact(null, null);

    /// <summary>Starts the conversation on behalf of a running list, which may wait for it or handle the options itself.</summary>
    public void Interact(ActionList? actionList, ActionConversation? actionConversation)
    {
        _overrideActiveList = null;
        if (actionList is not null)
            RememberCaller(actionList, actionConversation);

        EventManager.Call_OnStartConversation(this);
        CancelCalls();

        int count = GetCount();
        if (count == 0)
            EndForLackOfOptions();
        else if (count == 1 && autoPlay)
            AutoPlay(GetOption(0)!);
        else
            Offer();
    }

    public void TurnOff()
    {
        if (KickStarter.Optional.playerInput?.activeConversation != this)
            return;
        CancelCalls();
        PlayerInput.EndConversation();
    }

    /// <param name="slot">The position among the offered options.</param>
    /// <param name="force">Counts the options that are not offered too.</param>
    public void RunOption(int slot, bool force = false)
    {
        if ((force ? options.ElementAtOrDefault(slot) : FindOffered(slot)) is { } option)
            Choose(option, atOnce: false);
    }

    /// <param name="force">Runs the option even when it is off.</param>
    public void RunOptionWithID(int ID, bool force = false)
    {
        if (GetOptionWithID(ID) is { } option && (option.isOn || force))
            Choose(option, atOnce: !GameObject.IsActiveInScene);
    }

    /// <param name="includeResponses">Also true while the list of one of the options runs.</param>
    public bool IsActive(bool includeResponses)
    {
        if (PlayerInput.activeConversation == this || PlayerInput.PendingOptionConversation == this)
            return true;
        return includeResponses && options.Exists(IsListRunning);
    }

    /// <summary>The fraction of the timer that is left.</summary>
    public float GetTimeRemaining() => timer > 0 ? (_startTime + timer - Time.Now) / timer : 0;

    public bool HasActionListOverride() => _overrideActiveList is not null;

    private void RememberCaller(ActionList list, ActionConversation? action)
    {
        _onFinishActiveList = null;
        int index = action is null ? -1 : list.actions.IndexOf(action);
        if (index < 0)
            return;

        if (action!.overrideOptions)
        {
            _overrideActiveList = ResumePoint.At(list, index);
            list.Registry?.Find(list)?.Reset(false);
        }
        else if (action.willWait && !KickStarter.settingsManager.allowGameplayDuringConversations)
        {
            _onFinishActiveList = ResumePoint.After(list, index);
        }
    }

    private void Offer()
    {
        PlayerInput.activeConversation = this;

        // The menu may still be on from the last options, and would then keep showing those.
        KickStarter.Optional.playerMenus?.RefreshDialogueOptions();
        if (!isTimed)
            return;
        _startTime = Time.Now;
        CallLater(timer, RunDefault);
    }

    private void AutoPlay(ButtonDialog option)
    {
        _isAutoPlaying = true;
        try
        {
            Run(option);
        }
        finally
        {
            _isAutoPlaying = false;
        }
    }

    /// <summary>The player input only announces the end of the active conversation, but a waiting list needs the end of this one.</summary>
    private void EndForLackOfOptions()
    {
        ResumePoint? waiting = PlayerInput.activeConversation == this ? null : _onFinishActiveList;
        PlayerInput.EndConversation();
        if (waiting is null)
            return;

        _hasEndedForLackOfOptions = true;
        EventManager.Call_OnEndConversation(this);
    }

    private void RunDefault()
    {
        if (PlayerInput.activeConversation != this)
            return;
        if (defaultOption >= 0 && defaultOption < options.Count)
            RunOption(defaultOption, true);
        else
            TurnOff();
    }

    private void Choose(ButtonDialog option, bool atOnce)
    {
        CancelCalls();
        PlayerInput.activeConversation = null;
        if (atOnce || interactionSource == InteractionSource.CustomScript)
            Run(option);
        else
            PlayerInput.DelayConversation(this, () => Run(option));
    }

    private void Run(ButtonDialog option)
    {
        _hasEndedForLackOfOptions = false;
        option.hasBeenChosen = true;
        if (option.autoTurnOff)
            option.isOn = false;

        lastOption = _overrideActiveList is null ? -1 : options.IndexOf(option);
        if (lastOption >= 0)
        {
            ResumeOverridingList(_overrideActiveList!, option);
            return;
        }

        if (interactionSource != InteractionSource.CustomScript)
            RunList(option);
        else if (option.customScriptFunction.Length > 0)
            option.customScriptObject.OrNull()?.Send(option.customScriptFunction);
        EventManager.Call_OnClickConversation(this, option.ID);
    }

    private void ResumeOverridingList(ResumePoint point, ButtonDialog option)
    {
        // A skip will not start again what the list has started before the answer.
        if (!KickStarter.actionListManager.HasSkipQueue())
            KickStarter.actionListManager.ResetSkippableData();
        point.Resume();
        EventManager.Call_OnClickConversation(this, option.ID);

        // The list may have come back to its conversation action already, and must then stay remembered.
        if (_overrideActiveList == point)
            _overrideActiveList = null;
    }

    /// <summary>A list without actions counts as missing: it never starts, so it would never open the next conversation.</summary>
    private void RunList(ButtonDialog option)
    {
        Conversation? next = option.conversationAction switch
        {
            ConversationAction.ReturnToConversation => this,
            ConversationAction.RunOtherConversation => option.newConversation.OrNull(),
            _ => null,
        };

        if (interactionSource == InteractionSource.AssetFile && option.assetFile.OrNull() is { actions.Count: > 0 } asset)
        {
            TaleGame.RunActionListAsset(asset, next);
        }
        else if (interactionSource == InteractionSource.InScene && option.dialogueOption.OrNull() is { actions.Count: > 0 } list)
        {
            list.conversation = next;
            list.Interact();
        }
        else
        {
            TLWDebug.Log($"No DialogueOption object found on Conversation '{Name}' option {option.ID}", this);
            EventManager.Call_OnEndConversation(this);

            // A conversation that is auto-playing this very choice would restart itself without end.
            if (next is { _isAutoPlaying: false })
                next.Interact();
        }
    }

    private bool IsListRunning(ButtonDialog option) =>
        interactionSource switch
        {
            InteractionSource.InScene => KickStarter.actionListManager.IsListRunning(option.dialogueOption),
            InteractionSource.AssetFile => KickStarter.actionListAssetManager.IsListRunning(option.assetFile),
            _ => false,
        };

    private void OnEndActionList(ActionList list, ActionListAsset? asset, bool isSkipping)
    {
        if (_overrideActiveList is not null || _hasEndedForLackOfOptions)
            return;

        foreach (ButtonDialog option in options)
        {
            bool isOwnList = interactionSource switch
            {
                InteractionSource.InScene => option.dialogueOption == list,
                InteractionSource.AssetFile => asset is not null && option.assetFile == asset,
                _ => false,
            };
            if (
                isOwnList && (option.conversationAction != ConversationAction.ReturnToConversation || GetNumEnabledOptions() == 0)
            )
            {
                EventManager.Call_OnEndConversation(this);
                return;
            }
        }
    }

    private void OnEndConversation(Conversation ended)
    {
        if (ended != this || _onFinishActiveList is not { } waiting)
            return;
        _onFinishActiveList = null;
        KickStarter.actionListManager.ResetSkippableData();
        waiting.Resume();
    }

    private void OnFinishLoading(int saveID)
    {
        _overrideActiveList = null;
        _onFinishActiveList = null;
    }
}
