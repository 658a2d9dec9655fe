/*
 * Reads a line's parameters in one pass and turns its targets into functions that build actions.
 * While BindInk reads, the mode and the player are running state; BindInteraction then sets up the
 * animation for the player finally chosen. AfterAnimation calls the functions in line order and
 * appends what they build. On, off and toggle are settled during binding, so a toggle starts from
 * the state found then.
 */
using Corvel;

namespace Veskar;

/// <summary>
/// <c>$interact(…)</c>: a player reaches out, and the targets change in line order. A target is a sound, an item,
/// "spine:Object:Pose" or a scene object. The words "on", "off" and "toggle" set the mode for the targets after them, "off"
/// being the default. A player's name chooses who is animated, and "_" is a placeholder.
/// </summary>
public sealed class InteractCommand : InteractBaseCommand
{
    private const string SpinePrefix = "spine:";

    /// <summary>Each target's actions are built late, because the animated player may be named after the target.</summary>
    private readonly List<Func<IEnumerable<Action>>> _targets = [];
    /// <summary>
    /// Set explicitly, because the enum's zero value is On.
    /// </summary>
    private InteractMode _mode = InteractMode.Off;

    protected override void BindInk()
    {
        while (HasMoreParams)
            BindParameter(CurrentParamText());
        // Comes after the loop because the timeline and the reach time depend on the player, whose
        // name may stand anywhere in the line.
        BindInteraction();
    }

    protected override void AfterAnimation(ActionCustomRunInk inkAction) =>
        inkAction.runtimeActions.actions.AddRange(_targets.SelectMany(buildActions => buildActions()));

    private static bool NamesItem(string text) => text.StartsWith('_') && FindItem(text, throwOnFail: false) is not null;

    private void BindParameter(string text)
    {
        // The order decides what an ambiguous text means: a player's name that is also the name of
        // a scene object chooses the player and does not become a target.
        if (text == LibraryConstants.Ink_ParamEmptyToken)
            NextString();
        else if (NextEnum<InteractMode>(throwOnFail: false) is { } mode)
            _mode = mode;
        else if (SettingsResolver.GetPlayerByNameOrAlias(text, throwOnError: false) is not null)
            player = NextPlayer();
        else if (SettingsResolver.HasAudioClip(text))
            BindSound(NextAudioClipAsset());
        else if (NamesItem(text))
            BindItem(NextListedItem());
        else if (text.StartsWith(SpinePrefix, StringComparison.Ordinal))
            BindPose(NextString());
        else if (NextGameObject() is { } target)
            BindObject(target);
        else if (App.IsPlaying || text == LibraryConstants.Ink_NullToken)
            throw new InkException($"Unrecognized parameter \"{text}\"");
    }

    /// <summary>
    /// Only a toggle looks at the present state: an active target gives false, an inactive one
    /// true. On gives true and off false whatever the state.
    /// </summary>
    private bool ShouldActivate(bool isActiveNow) => _mode == InteractMode.Toggle ? !isActiveNow : _mode == InteractMode.On;

    /// <summary>
    /// The mode plays no part here: a sound is played under "off" as well.
    /// </summary>
    private void BindSound(AudioClip clip) =>
        _targets.Add(() =>
            [
                new ActionCustomSoundShot
                {
                    audioClip = clip,
                    isUISound = false,
                    willWait = false,
                },
            ]
        );

    private void BindItem(InvItem item)
    {
        // Without a player, as in a design-time check, the item counts as not carried, so a toggle
        // adds it.
        bool isAdd = ShouldActivate(player is not null && PlayerUtils.CarriesItem(player.ID, item.id));
        _targets.Add(() => ItemCommand.Construct(isAdd, item, AnimatedPlayer.ID));
    }

    private void BindPose(string text)
    {
        // Needs exactly three parts: "spine:Door:Open" gives the object "Door" and the clip
        // "Open", while a missing part or a further colon throws.
        if (text.Split(':') is not [_, string objectName, string clipName])
            throw new InkException($"Incorrect spine syntax \"{text}\"");

        // A design-time check cannot see an object of another scene, and the look-up then moves the parameter cursor.
        int nextParam = paramIndex;
        GameObject? target = FindGameObject(objectName);
        paramIndex = nextParam;
        if (target is null)
            return;

        SkeletonAnimation skeleton = target.Get<SkeletonAnimation>()
            ?? throw new InkException($"No {nameof(SkeletonAnimation)} component found on game object \"{objectName}\"", target);
        if (!App.IsPlaying)
            SpineCommand.ValidateSpineAnimationClip(skeleton, clipName);
        // The call is wrapped in an action so that the pose changes when the action runs, not when
        // the list is built.
        _targets.Add(() => [new ActionCustomRuntimeOperation { action = () => SpineCommand.PlayAnimation(skeleton, clipName) }]);
    }

    private void BindObject(GameObject target)
    {
        // One object can yield several targets, such as a renderer and a hotspot; the count shows
        // at the end whether it yielded none.
        int countBefore = _targets.Count;
        // An NPC is judged by a sprite renderer among its children; if there is none, it counts as
        // invisible and a toggle shows it.
        if (target.HasComponent<NPC>())
            BindVisibility(target, target.Get<SpriteRenderer>(Scope.Children) is { Enabled: true });
        if (target.Get<Renderer>() is { } renderer)
        {
            target.EnsureComponent<RememberVisibility>();
            BindVisibility(target, renderer.Enabled);
        }
        if (target.Get<Hotspot>() is { } hotspot)
            BindHotspot(hotspot);
        if (target.Get<Director>() is { } targetDirector)
            BindDirector(targetDirector);
        if (_targets.Count == countBefore)
            throw new InkException($"No supported component found on game object \"{target.Name}\"", target);
    }

    private void BindVisibility(GameObject target, bool isVisibleNow)
    {
        VisState state = ShouldActivate(isVisibleNow) ? VisState.Visible : VisState.Invisible;
        _targets.Add(() => [ActionVisible.CreateNew(target, state, affectChildren: true)]);
    }

    private void BindHotspot(Hotspot hotspot)
    {
        hotspot.EnsureComponent<RememberHotspot>();
        // The hotspot is asked for its state only in play. In a design-time check it counts as
        // off, so a toggle gives Enable.
        ChangeType change = ShouldActivate(App.IsPlaying && hotspot.IsOn()) ? ChangeType.Enable : ChangeType.Disable;
        _targets.Add(() => [ActionHotspotEnable.CreateNew(hotspot, change)]);
    }

    private void BindDirector(Director targetDirector)
    {
        TimelineUtils.ProcessDirector(targetDirector);
        // The director's present state is not consulted: "on" plays it, the other two modes stop
        // it.
        TimelinePlayMode targetMode = _mode == InteractMode.On ? TimelinePlayMode.Play : TimelinePlayMode.Stop;
        _targets.Add(() => [ConstructAction(targetDirector, targetMode, isAsync: true)]);
    }
}

/// <summary>
/// NextEnum matches these names against the story's text, so renaming a member changes the
/// command's syntax.
/// </summary>
public enum InteractMode
{
    On,
    Off,
    Toggle,
}
