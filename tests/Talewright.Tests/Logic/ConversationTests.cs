namespace TLW.Tests;

public class ConversationTests : InteractionTest
{
    private readonly Conversation _talk;

    public ConversationTests()
    {
        _talk = new GameObject("Talk").Add<Conversation>();
        _talk.options = [NewOption(1, "weather", ends: false), NewOption(2, "bye", ends: true)];
        EventManager.OnEndConversation += _ => ActionNote.Notes.Add("end");
    }

    [Fact]
    public void Options_return_until_one_ends_the_conversation_and_the_waiting_list_goes_on()
    {
        _talk.options[0].autoTurnOff = true;
        NewList<Cutscene>(new ActionConversation { conversation = _talk, willWait = true }, new ActionNote("after")).Interact();
        Assert.Equal(GameState.DialogOptions, State);

        Choose(0);
        Assert.Equal(("weather", GameState.DialogOptions, "bye"), (TakeNotes(), State, _talk.GetOptionName(0)));
        Choose(0);
        Assert.Equal(("bye after end", GameState.Normal), (TakeNotes(), State));
    }

    [Theory]
    [InlineData(0, "after end")]
    [InlineData(1, "weather after end")]
    public void A_waiting_list_goes_on_once_when_no_option_is_left(int offered, string notes)
    {
        _talk.options.RemoveRange(offered, 2 - offered);
        _talk.options.ForEach(option => option.autoTurnOff = true);
        NewList<Cutscene>(new ActionConversation { conversation = _talk, willWait = true }, new ActionNote("after")).Interact();
        Choose(0);
        Assert.Equal((notes, GameState.Normal), (TakeNotes(), State));
    }

    [Fact]
    public void A_waiting_list_goes_on_when_the_answer_leads_to_a_conversation_that_ends_at_once()
    {
        Conversation other = new GameObject("Other").Add<Conversation>();
        other.options = [new ButtonDialog(4, "Yes", true)];
        other.autoPlay = true;
        _talk.options[1].conversationAction = ConversationAction.RunOtherConversation;
        _talk.options[1].newConversation = other;
        NewList<Cutscene>(new ActionConversation { conversation = _talk, willWait = true }, new ActionNote("after")).Interact();
        Choose(1);
        Assert.Equal(("bye end after end", GameState.Normal), (TakeNotes(), State));
    }

    [Fact]
    public void An_overriding_action_takes_the_choice_and_can_loop_back_to_the_options()
    {
        ActionConversation ask = new()
        {
            conversation = _talk,
            overrideOptions = true,
            numSockets = 2,
            overrideOptionSocketIDs = [1, 2],
            endings = [new(1), new(2)],
        };
        NewList<Cutscene>(ask, new ActionNote("again") { endings = [new(0)] }, new ActionNote("done")).Interact();
        Assert.Equal(GameState.DialogOptions, State);
        Choose(0);
        Choose(1);
        Assert.Equal(("again done", GameState.Normal), (TakeNotes(), State));
    }

    [Fact]
    public void A_second_skip_does_not_ask_again_what_has_been_answered()
    {
        ActionConversation ask = new()
        {
            conversation = _talk,
            overrideOptions = true,
            numSockets = 2,
            endings = [new(1), new(1)],
        };
        NewList<Cutscene>(ask, new ActionNote("answer", frames: 100)).Interact();
        Choose(0);
        Cutscene unskippable = NewList<Cutscene>(new ActionNote("other", frames: 100));
        unskippable.isSkippable = false;
        unskippable.Interact();

        for (int i = 0; i < 2; i++)
        {
            KickStarter.actionListManager.EndCutscene();
            Run.Frames();
            NewList<Cutscene>(new ActionNote("more", frames: 100)).Interact();
        }
        Assert.False(KickStarter.playerInput.IsInConversation());
    }

    [Fact]
    public void A_skip_after_the_only_answer_goes_on_and_keeps_what_was_added_before()
    {
        _talk.options.RemoveAt(1);
        GameObject template = new("Cup");
        template.Add<Highlight>();
        ActionConversation ask = new()
        {
            conversation = _talk,
            overrideOptions = true,
            endings = [new(2)],
        };
        NewList<Cutscene>(
                ActionInstantiate.CreateNew_Add(template),
                ask,
                new ActionNote("answer", frames: 100),
                new ActionNote("done")
            )
            .Interact();
        Choose(0);
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(2);
        Assert.EndsWith("done (skipped)", TakeNotes());
        Assert.Equal(2, All<Highlight>().Count);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_skip_after_an_answer_finishes_the_list_that_runs_beside_the_conversation(bool overrideOptions)
    {
        Cutscene beside = NewList<Cutscene>(new ActionNote("search", frames: 300), new ActionNote("found"));
        ActionConversation ask = new()
        {
            conversation = _talk,
            overrideOptions = overrideOptions,
            willWait = true,
            numSockets = 2,
            endings = [new(2), new(2)],
        };
        NewList<Cutscene>(ActionRunActionList.CreateNew(beside), ask, new ActionNote("answer", frames: 100)).Interact();
        Choose(1);
        KickStarter.actionListManager.EndCutscene();
        Assert.Contains("found (skipped)", TakeNotes());
    }

    [Fact]
    public void A_skip_after_two_answers_does_not_add_again_what_another_list_had_added_before_them()
    {
        GameObject template = new("Cup");
        template.Add<Highlight>();
        Cutscene beside = NewList<Cutscene>(
            ActionInstantiate.CreateNew_Add(template),
            new ActionNote("search", frames: 900),
            new ActionNote("found")
        );
        ActionConversation ask = new()
        {
            conversation = _talk,
            overrideOptions = true,
            numSockets = 2,
            endings = [new(1), new(2)],
        };
        NewList<Cutscene>(ActionRunActionList.CreateNew(beside), ask, new ActionNote("answer", frames: 100)).Interact();
        Choose(0);
        Choose(1);
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(2);
        Assert.Equal(2, All<Highlight>().Count);
    }

    [Fact]
    public void A_skip_after_an_answer_keeps_what_the_option_has_changed()
    {
        GameObject lamp = new("Lamp");
        GameObject[] places = [new("Shelf"), new("Table")];
        Cutscene beside = NewList<Cutscene>(Put(places[0]), new ActionNote("search", frames: 300));
        _talk.options[1].dialogueOption!.actions = [ActionFade.CreateNew(FadeType.fadeOut, 9, false), Put(places[1])];
        ActionConversation ask = new() { conversation = _talk, willWait = true };
        NewList<Cutscene>(ActionRunActionList.CreateNew(beside), ask, new ActionNote("answer", frames: 100)).Interact();
        Choose(1);
        KickStarter.actionListManager.EndCutscene();
        Assert.Equal("Table", lamp.Transform.Parent?.Name);

        ActionParent Put(GameObject place) => new() { obToAffect = lamp, parentTransform = place.Transform };
    }

    [Fact]
    public void A_skip_after_an_answer_skips_each_list_once()
    {
        Cutscene errand = NewList<Cutscene>(new ActionNote("search", frames: 300), new ActionNote("found"));
        ActionRunActionList send = ActionRunActionList.CreateNew(errand);
        send.willWait = true;
        Cutscene beside = NewList<Cutscene>(send, new ActionNote("thanks"));
        ActionConversation ask = new() { conversation = _talk, willWait = true };
        NewList<Cutscene>(
                ActionRunActionList.CreateNew(beside),
                ask,
                ActionFade.CreateNew(FadeType.fadeOut, 9, false),
                new ActionNote("answer", frames: 100)
            )
            .Interact();
        Choose(1);
        TakeNotes();
        KickStarter.actionListManager.EndCutscene();
        Assert.Equal("search (skipped) found (skipped) thanks (skipped) answer (skipped)", TakeNotes());
    }

    [Theory]
    [InlineData(ListSource.InScene)]
    [InlineData(ListSource.AssetFile)]
    public void A_skip_after_an_answer_begins_with_the_list_that_runs_beside_the_conversation(ListSource source)
    {
        List<Action> errand = [new ActionNote("leave", frames: 300)];
        ActionRunActionList send =
            source == ListSource.InScene
                ? ActionRunActionList.CreateNew(NewList<Cutscene>([.. errand]))
                : ActionRunActionList.CreateNew(new ActionListAsset { actions = errand });
        Assert.Equal("leave (skipped) return (skipped)", SkipAfterAnswer(0, send, new ActionNote("return", frames: 100)));
    }

    [Fact]
    public void A_pause_of_a_list_that_has_ended_does_not_change_the_order_of_a_skip()
    {
        Cutscene errand = NewList<Cutscene>(new ActionNote("leave", frames: 30));
        string notes = SkipAfterAnswer(
            80,
            ActionRunActionList.CreateNew(errand),
            new ActionNote("talk", frames: 60) { OnRun = KickStarter.actionListManager.RecordUnawaitedEffect },
            ActionPauseActionList.CreateNew_Pause(errand),
            new ActionNote("return", frames: 100)
        );
        Assert.Equal("leave (skipped) talk (skipped) return (skipped)", notes);
    }

    [Fact]
    public void A_list_that_was_paused_after_the_answer_stays_paused_in_a_skip()
    {
        Cutscene errand = NewList<Cutscene>(new ActionNote("leave", frames: 30), new ActionNote("arrive"));
        string notes = SkipAfterAnswer(
            60,
            ActionRunActionList.CreateNew(errand),
            ActionPauseActionList.CreateNew_Pause(errand),
            new ActionNote("talk", frames: 100)
        );
        Assert.Equal("talk (skipped)", notes);
        KickStarter.actionListManager.Resume(errand, false);
        Assert.Equal("arrive", TakeNotes());
    }

    [Fact]
    public void A_skip_resumes_the_list_that_was_paused_after_the_answer()
    {
        ActionListAsset errand = new() { actions = [new ActionNote("leave", frames: 300)] };
        string notes = SkipAfterAnswer(
            0,
            ActionRunActionList.CreateNew(errand),
            ActionPauseActionList.CreateNew_Pause(errand),
            new ActionNote("talk", frames: 100),
            ActionPauseActionList.CreateNew_Resume(errand)
        );
        Assert.Equal("talk (skipped) leave (skipped)", notes);
    }

    [Fact]
    public void A_skip_of_an_options_list_adds_again_what_it_has_taken_back()
    {
        GameObject template = new("Cup");
        template.Add<Highlight>();
        Cutscene deliver = NewList<Cutscene>(ActionInstantiate.CreateNew_Add(template), new ActionNote("deliver", frames: 300));
        _talk.options[1].dialogueOption!.actions =
        [
            new ActionSendMessage { linkedObject = deliver.GameObject, messageToSend = MessageToSend.Interact },
            new ActionNote("wait", frames: 300),
        ];
        ActionConversation ask = new() { conversation = _talk, willWait = true };
        NewList<Cutscene>(ask, new ActionNote("answer")).Interact();
        Choose(1);
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(2);
        Assert.Equal(2, All<Highlight>().Count);
    }

    [Fact]
    public void A_skip_does_not_return_to_a_conversation_that_has_ended()
    {
        NewList<Cutscene>(new ActionNote("beside", frames: 300)).Interact();
        _talk.Interact();
        Choose(0);
        Choose(1);
        KickStarter.actionListManager.EndCutscene();
        Assert.False(KickStarter.playerInput.IsInConversation());
    }

    [Theory]
    [InlineData(1, "bye end")]
    [InlineData(-1, "end")]
    public void A_timed_conversation_runs_its_default_or_ends_even_after_a_key_for_an_empty_slot(int defaultOption, string notes)
    {
        _talk.isTimed = true;
        _talk.timer = 1;
        _talk.defaultOption = defaultOption;
        _talk.options[1].isOn = false;
        _talk.Interact();
        _talk.RunOption(8);
        Run.Seconds(0.5f);
        Assert.Equal(0.5f, _talk.GetTimeRemaining(), 0.05f);
        Run.Seconds(1.2f);
        Assert.Equal((notes, GameState.Normal), (TakeNotes(), State));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_option_without_a_list_announces_the_end_and_then_the_click_even_when_it_auto_plays(bool autoPlay)
    {
        EventManager.OnClickConversation += (_, id) => ActionNote.Notes.Add($"click{id}");
        _talk.autoPlay = autoPlay;
        _talk.options = [new ButtonDialog(4, "Yes", true)];
        if (autoPlay)
            _talk.options[0].conversationAction = ConversationAction.ReturnToConversation;
        _talk.Interact();
        if (!autoPlay)
            Choose(0);
        Assert.Equal(("end click4", GameState.Normal), (TakeNotes(), State));
    }

    [Fact]
    public void Slots_count_the_offered_options_and_a_locked_option_keeps_its_state()
    {
        _talk.options[0].linkToInventory = true;
        _talk.options[0].linkedInventoryID = KeyID;
        Assert.Equal(1, _talk.GetOptionID(0));
        Inventory.PlayerInvCollection.DeleteAll();
        Assert.Equal((2, -1, 1, 2), (_talk.GetOptionID(0), _talk.GetOptionID(1), _talk.GetCount(), _talk.GetNumEnabledOptions()));

        _talk.SetOptionState(2, isOn: false, isLocked: true);
        _talk.TurnOptionOn(2);
        _talk.SetOptionState(2, isOn: true, isLocked: false);
        Assert.Equal(0, _talk.GetCount());

        _talk.options.Clear();
        Assert.Equal(("", null), (_talk.GetOptionName(0), _talk.GetOption(0)));
    }

    private static ButtonDialog NewOption(int id, string label, bool ends) =>
        new(id, label, true, NewList<DialogueOption>(new ActionNote(label, frames: 2)), ends);

    /// <summary>Starts a list, asks a question, and skips the rest some frames after the answer. Returns what the skip has run.</summary>
    private string SkipAfterAnswer(int frames, ActionRunActionList beside, params Action[] rest)
    {
        ActionConversation ask = new() { conversation = _talk, willWait = true };
        NewList<Cutscene>([beside, ask, .. rest]).Interact();
        Choose(1);
        Run.Frames(frames);
        TakeNotes();
        KickStarter.actionListManager.EndCutscene();
        Run.Frames(3);
        return TakeNotes();
    }

    private void Choose(int slot)
    {
        _talk.RunOption(slot);
        Run.Seconds(0.6f);
    }
}
