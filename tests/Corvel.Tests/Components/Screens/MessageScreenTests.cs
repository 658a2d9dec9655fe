/*
 * Plays short stories and queued messages through a StoryRun and checks what the callout banner,
 * the conversation screen, the narration box and the title card show. Each test opens its own run
 * and disposes it at the end. Narration boxes and title cards exist only while their line is on
 * show, so Await waits for one to appear, and the loops wait for it to vanish before the next line
 * starts. SecondsUntil measures on the real clock, which the callout test needs because it runs
 * while the game is paused.
 */
using static Corvel.RuntimeMenu;

namespace Corvel.Tests;

public sealed class MessageScreenTests
{
    [Fact]
    public void Callouts_show_in_turn_while_the_game_is_paused()
    {
        using var run = StoryRun.Open();
        NavigateTo(PauseMenu);
        CalloutUILogic.QueueMessage("First");
        CalloutUILogic.QueueMessage("Dropped");
        CalloutUILogic.QueueMessage(
            new CalloutInfo
            {
                Message = "Error",
                IsError = true,
                ClearHistory = true,
            }
        );
        CalloutUILogic.QueueMessage("Last");
        CalloutUILogic banner = Scenes.Find<CalloutUILogic>()!;

        // The 3.2 seconds leave no turn for "Dropped": the error entry has ClearHistory set and
        // takes the place of what was still waiting.
        Assert.Equal(3.2f, SecondsUntil(run, () => banner.calloutText.Text == "Error"), 0.1f);
        Assert.Equal(5.7f, SecondsUntil(run, () => banner.calloutText.Text == "Last"), 0.1f);
        // The click dismisses the last callout, and the 0.7 seconds that follow are the time the
        // banner takes to go.
        run.ClickOn(banner.calloutButton);
        Assert.Equal(0.7f, SecondsUntil(run, CalloutMenu.IsOff), 0.1f);
    }

    [Fact]
    public void A_callout_keeps_sliding_in_while_a_save_takes_its_screenshot()
    {
        using var run = StoryRun.Open(configure: _ =>
            TLW.KickStarter.settingsManager.saveScreenshots = TLW.SaveScreenshots.Always
        );
        CalloutUILogic.QueueMessage("Well done");
        // Gives the banner a few frames to start its timeline, so that the save falls in the
        // middle of the slide.
        run.Frames(3);
        run.Save(1);
        Assert.True(Scenes.Find<CalloutUILogic>()!.showTimeline!.IsPlaying);
    }

    [Fact]
    public void A_conversation_marks_earlier_choices_and_draws_attention_only_once()
    {
        using var run = StoryRun.Open("Screens");
        run.PlayStitch("Yard.fourChoices");
        run.Seconds(1.2f);
        ConversationUILogic screen = ConversationUILogic.Instance!;
        Assert.True(screen.attentionTimeline!.IsPlaying && RuntimeInk.GetIsSituation());
        // Four choices fit without the shift buttons; the stitch with five, further down, needs
        // them.
        Assert.False(screen.shiftButtonsContainer.GameObject.IsActive);
        // Index 2 is the third choice, which is why the third flag alone is true when the same
        // stitch is played again.
        run.ClickOn(conversationList, 2);
        run.UntilStoryRests();
        run.Seconds(2);

        run.PlayStitch("Yard.fourChoices");
        run.Seconds(1.2f);
        Assert.Equal([false, false, true, false], Options());
        // On the second visit the timeline must not run and the grid must be fully transparent, so
        // no remnant of the first visit stays visible.
        Assert.Equal((false, 0), (screen.attentionTimeline.IsPlaying, screen.gridImage.Color.A));
        run.Choose(0);
        run.Seconds(2);

        // These choices have not been offered before, so a mark here would mean that marks go by
        // position and not by choice.
        run.PlayStitch("Yard.fiveChoices");
        run.Frames(5);
        Assert.DoesNotContain(true, Options());
        Assert.True(screen.shiftButtonsContainer.GameObject.IsActive);

        static IEnumerable<bool> Options() =>
            TLW.KickStarter.playerInput.activeConversation!.options.Select(it => it.hasBeenChosen);
    }

    [Fact]
    public void Narration_alternates_between_the_plain_and_the_portrait_layout()
    {
        using var run = StoryRun.Open("Screens", configure: _ =>
            Assets
                .Find<GameObject>("Templates/ExtendedPersistentLogic")!
                .Get<GameAssetReferences>()!
                .sprites.Add(new Sprite(new Texture(1, 1), new Rect(0, 0, 1, 1)) { Name = "MorraAndVondo1" })
        );
        // Three rounds are needed: the second shows the change to the portrait, the third that the
        // layout changes back.
        foreach (bool hasPortrait in new[] { false, true, false })
        {
            run.Start("Narration: It rains.");
            NarrationTextUILogic box = Await<NarrationTextUILogic>(run);
            Assert.Equal(hasPortrait, box.image.GameObject.IsActive);
            Assert.Equal(hasPortrait ? TextAlign.Top : TextAlign.Middle, box.text.Style.Align);
            run.UntilStoryRests();
            // Without this wait, the next round's Await could return the box of the line just
            // ended.
            run.Until(() => Scenes.Find<NarrationTextUILogic>() is null);
        }
    }

    [Fact]
    public void A_prepared_title_is_used_for_exactly_one_card()
    {
        using var run = StoryRun.Open();
        RuntimeGameState.NextTitleData = new NextTitleData(Assets.Find<Sprite>("Menus/German"), 44);
        // The first card takes the picture and the size 44 from the prepared data; the second has
        // no picture and size 20, which shows that the data was used up.
        foreach ((bool, float) expected in new[] { (true, 44f), (false, 20f) })
        {
            run.Start("Title: Act One");
            TitleTextUILogic card = Await<TitleTextUILogic>(run);
            Assert.Equal(expected, (card.image.GameObject.IsActive, card.text.Style.Size));
            run.UntilStoryRests();
            run.Until(() => Scenes.Find<TitleTextUILogic>() is null);
        }
    }

    private static T Await<T>(StoryRun run)
        where T : class
    {
        run.Until(() => Scenes.Find<T>() is not null);
        return Scenes.Find<T>()!;
    }

    /// <summary>
    /// Returns the real seconds that pass until the condition holds; a condition that is already
    /// true gives a value near zero.
    /// </summary>
    private static float SecondsUntil(StoryRun run, Func<bool> isSo)
    {
        float start = Time.RealNow;
        run.Until(isSo);
        return Time.RealNow - start;
    }
}
