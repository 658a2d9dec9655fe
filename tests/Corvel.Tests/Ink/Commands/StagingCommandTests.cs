/*
 * Checks commands that change how characters and objects are drawn and animated: render locks,
 * standard animations, sorting, parenting, skeleton poses and the sounds tied to animation events.
 * It opens its own StoryRun on "Staging" for each test and releases it in Dispose. Most tests
 * apply a change, read the components, then undo it and read again, so a release that does too
 * much or too little shows up. The last one feeds in wrong lines and checks the errors.
 */
namespace Corvel.Tests;

public sealed class StagingCommandTests : IDisposable
{
    private readonly StoryRun _run = StoryRun.Open("Staging");

    /// <summary>
    /// Searches the open scene on each read, so it works only while _run is open.
    /// </summary>
    private static SkeletonAnimation Chest => Find.Component<SkeletonAnimation>("Chest");

    public void Dispose() => _run.Dispose();

    [Fact]
    public void Each_render_lock_is_set_and_released_without_touching_the_others()
    {
        Player ann = _run.Player;
        FollowSortingMap sorting = ann.followSortingMap!;
        // "p", "A" and "Ann" all reach the same player here. The scale is given in percent, so 80
        // becomes a spriteScale of 0.8.
        _run.Play("$charScale(p, 80)", "$spriteDirection(A, left)", "$sorting(p, 9)", "$sortingMap(p, Bridge)");
        Assert.Equal((true, true, true, "Bridge"), Locks());
        Assert.Equal(
            (0.8f, "_L", 9),
            (ann.spriteScale, ann.GetSpriteDirection(), sorting.GameObject.Get<SpriteRenderer>()!.Order)
        );

        // Releases two of the four locks first, because releasing all at once would not show
        // whether one command also frees another's lock.
        _run.Play("$charScale(p, release)", "$sortingMap(p, release)");
        Assert.Equal((false, true, true, null), Locks());
        _run.Play("$spriteDirection(p, release)", "$sorting(Ann, release)");
        Assert.Equal((false, false, false, null), Locks());

        (bool, bool, bool, string?) Locks() =>
            (ann.lockScale, ann.lockDirection, sorting.lockSorting, sorting.GetSortingMap()?.Name);
    }

    [Fact]
    public void Standard_animations_and_speeds_change_for_the_named_character_only()
    {
        Char bo = Find.Component<Char>("Bo");
        _run.Play("$standardAnim(Bo, idle, wave)", "$standardAnim(Keeper, Talk, wave)", "$walkSpeed(Bo, 2)");
        // $walkSpeed takes a factor on the character's own speed: Bo's 3 times 2 gives 6, and
        // release returns to 3. His walk animation must stay as it was when only idle is replaced.
        Assert.Equal(("wave", "walk", 6f), (bo.idleAnimSprite, bo.walkAnimSprite, bo.walkSpeedScale));
        Assert.Equal("wave", Find.Component<Char>("Keeper").talkAnimSprite);
        Assert.Equal(("idle", "talk"), (_run.Player.idleAnimSprite, _run.Player.talkAnimSprite));

        _run.Play("$walkSpeed(Bo, release)");
        Assert.Equal(3, bo.walkSpeedScale);
    }

    [Fact]
    public void Forcing_idle_reaches_the_skeleton_only_while_the_characters_animations_are_on()
    {
        SkeletonAnimation skeleton = Find.ComponentInChildren<SkeletonAnimation>("Keeper")!;
        // Gives the skeleton a looping clip that is not idle, so that it is visible whether
        // $forceIdle got through.
        skeleton.Play("wave_R", loop: true);
        _run.Play("$charAnims(Keeper, off)", "$forceIdle(Keeper)");
        Assert.Equal("wave_R", skeleton.Entry!.Clip.Name);

        _run.Play("$charAnims(Keeper, on)", "$forceIdle(Keeper, nomix)");
        // Only the start of the name is compared, since clip names can carry a direction, as in
        // "wave_R". With "nomix" the change is immediate, hence a Mix of 0.
        Assert.StartsWith("idle", skeleton.Entry.Clip.Name);
        Assert.Equal(0, skeleton.Entry.Mix);
    }

    [Fact]
    public void Scene_objects_are_sorted_switched_and_parented_and_changed_back()
    {
        SpriteRenderer bush = Find.Component<SpriteRenderer>("Bush");
        _run.Play("$sorting(Bush, 12)", "$component(Bush, SpriteRenderer, off)", "$particles(Smoke, on)", "$parent(Bush, p)");
        Assert.Equal((12, false, true, "Ann"), State());
        _run.Play(
            "$sorting(Bush, release)",
            "$component(Bush, SpriteRenderer, on)",
            "$particles(Smoke, off)",
            "$parent(Bush, release)"
        );
        // Release has to return to the scene's own values, sorting order 4 and no parent, not
        // merely to some neutral state.
        Assert.Equal((4, true, false, null), State());

        (int, bool, bool, string?) State() =>
            (bush.Order, bush.Enabled, Find.Component<ParticleSystem>("Smoke").IsPlaying, bush.Transform.Parent?.Name);
    }

    [Fact]
    public void A_pose_is_saved_and_restored()
    {
        RememberSpineAnimation remember = Find.Component<RememberSpineAnimation>("Chest");
        // Taken before any $spine line has run, so this data holds no pose.
        string withoutPose = remember.SaveData();
        _run.Play("$spine(Chest, Open)");
        string open = remember.SaveData();
        _run.Play("$spine(Chest, Shut)");

        remember.LoadData(withoutPose);
        // Data without a pose leaves the current one alone: the chest stays Shut and is not reset.
        // Only the data saved while it was Open changes it back.
        Assert.Equal("Shut", Chest.Entry!.Clip.Name);
        remember.LoadData(open);
        Assert.Equal("Open", Chest.Entry.Clip.Name);
    }

    [Fact]
    public void A_single_substitution_makes_an_animation_name_valid()
    {
        Player ann = _run.Player;
        SpineReAnimator reAnimator = ann.GameObject.Get<SpineReAnimator>(Scope.Children)!;
        AnimationNameSubstitution substitution = reAnimator.GameObject.Add<AnimationNameSubstitution>();
        substitution.OriginalName = "stroll";

        // The result is null when the name is valid, so a value means a problem. The same name
        // fails with an empty list and passes once the substitution for "stroll" is handed over.
        Assert.NotNull(CharacterUtils.ValidateStandardAnimName(ann, "stroll", reAnimator, [], logError: false));
        Assert.Null(CharacterUtils.ValidateStandardAnimName(ann, "stroll", reAnimator, [substitution], logError: false));
    }

    [Fact]
    public void Footsteps_come_from_a_skeleton_that_was_hidden_at_the_start()
    {
        GameObject walker = new("Walker");
        AudioSource source = walker.Add<AudioSource>();
        FootstepSounds footsteps = walker.Add<FootstepSounds>();
        footsteps.footstepSounds = [Assets.Find<AudioClip>("Sounds/Bell")!];
        // The walker stands still throughout, so a check for movement would keep the footsteps
        // silent.
        footsteps.doMovementCheck = false;
        walker.Add<SpineFootstepsAudioEvent>().footstepEventNames = "knock";
        SkeletonAnimation side = new GameObject("Side", walker.Transform) { IsActive = false }.Add<SkeletonAnimation>();
        // Borrows the chest's data so that this skeleton knows the clip "Rattle" and its event
        // "knock".
        side.Data = Chest.Data;
        // Lets the components on Walker start while Side is still inactive. Activating it earlier
        // would not test a skeleton that appears late.
        _run.Frames(2);

        side.GameObject.IsActive = true;
        side.Play("Rattle", loop: false);
        _run.Seconds(0.15f);
        // The event comes between 0.15 and 0.55 seconds into the clip. Silence at the first check
        // shows that starting the clip does not itself make a sound.
        Assert.False(source.IsSounding);
        _run.Seconds(0.4f);
        Assert.True(source.IsSounding);
    }

    [Fact]
    public void Only_the_named_animation_event_plays_the_sound()
    {
        AudioSource source = Find.Component<AudioSource>("Chest");
        Chest.Play("Rattle", loop: false);
        // Too early for the event that carries the sound, so the source must still be silent; by
        // 0.55 seconds it has to be heard, at about double pitch.
        _run.Seconds(0.15f);
        Assert.False(source.IsSounding);
        _run.Seconds(0.4f);
        Assert.True(source.IsSounding);
        Assert.InRange(source.Pitch, 1.9f, 2.1f);
    }

    /// <summary>
    /// Rattle exists but is refused because it has a duration, while Ajar does not exist at all, so
    /// the two $spine cases fail at different checks. The looping timeline is refused because the
    /// story would wait for it forever.
    /// </summary>
    [Theory]
    [InlineData("$spine(Chest, Rattle)", "has a duration and must be managed using a Timeline command instead")]
    [InlineData("$spine(Chest, Ajar)", "Clip \"Ajar\" not found on \"Chest\"")]
    [InlineData("$timeline(Loop)", "Cannot play a looping timeline synchronously")]
    [InlineData("$sorting(Weed, 3)", "add a RememberSorting component to Game object \"Weed\"")]
    [InlineData("$component(Bush, Hotspot, on)", "No component \"Hotspot\" found on game object \"Bush\"")]
    [InlineData("$walkSpeed(Cy, 2)", "\"Cy\" is not in scene \"Yard\"")]
    [InlineData("<< marker Show:Never", "No \"Never\" Ink marker found")]
    public void A_wrong_line_is_reported_and_the_story_goes_on(string line, string error)
    {
        _run.AllowsErrors = true;
        _run.Play(line, "$log(next)");
        // Exactly one error may be reported, and "next" must still be logged, so a failed command
        // neither repeats its message nor holds up the lines after it.
        Assert.Contains(error, Assert.Single(_run.Errors));
        Assert.Contains("next", _run.Messages);
    }
}
