/*
 * Checks and binds the tracks and markers of one director. ProcessDirector is the main path: it
 * sends each track by its name prefix to BindPlayerTrack or CheckSceneTrack, and both bring
 * skeleton tracks to VerifyOrActivateSkeletonAnimation. That method only validates outside play
 * and activates a skeleton in play, so the same walk serves both situations. ProcessMarkers comes
 * last and gives the director the receiver that its markers need. The class holds no state; what
 * it changes is on the director and the re-animators.
 */
namespace Corvel;

/// <summary>
/// Prepares a director before it plays: checks its set-up, binds tracks named "Bind:PlayerName" to that player and activates
/// the skeletons that its tracks drive. A set-up error is logged, and the preparation goes on with the next track.
/// </summary>
public static class TimelineUtils
{
    private const string BindPrefix = "Bind:";

    public static void ProcessDirector(Director director)
    {
        if (director.Wrap == WrapMode.Hold)
            Error(director, $"Director \"{director.Name}\" has extrapolationMode set to Hold");
        // Without a timeline there are neither tracks nor markers to go through, so this check
        // returns, while the other two log and carry on.
        if (director.Timeline is not { } timeline)
        {
            Error(director, $"Director \"{director.Name}\" isn't bound to a TimelineAsset");
            return;
        }
        // A director "Intro" may play a timeline called "Intro" or "IntroTimeline"; another name
        // is logged but still processed.
        if (timeline.Name != director.Name && timeline.Name != director.Name + "Timeline")
        {
            Error(
                director,
                $"Director \"{director.Name}\" is bound to a TimelineAsset with a name that's not intuitivily a matches for the {nameof(Director)}:\"{timeline.Name}\""
            );
        }

        foreach (Track track in timeline.Tracks)
        {
            // The comparison is case-sensitive: "Bind:Anna" is bound to a player, while
            // "bind:Anna" is checked as a track with a binding from the scene.
            if (track.Name.StartsWith(BindPrefix, StringComparison.Ordinal))
                BindPlayerTrack(director, timeline, track);
            else
                CheckSceneTrack(director, timeline, track);
        }
        ProcessMarkers<CustomTimelineMarker>(director);
    }

    /// <summary>In play, shows and returns the skeleton that owns the track's first clip. Outside play, only checks the track.</summary>
    public static SkeletonAnimation? VerifyOrActivateSkeletonAnimation(
        Director director,
        Timeline timeline,
        Track track,
        SpineReAnimator? spineReAnimator,
        bool isRuntimeBinding,
        string boundObjectName
    )
    {
        if (!App.IsPlaying)
        {
            VerifyAnimation(director, timeline, track, spineReAnimator, isRuntimeBinding, boundObjectName);
            return null;
        }
        // The first clip alone decides which skeleton is shown. A missing re-animator or a track
        // without clips gives null and activates nothing.
        if (spineReAnimator is null || track.Clips is not [var firstClip, ..])
            return null;

        // In play an unknown animation throws instead of being logged, and nothing in this class
        // catches it.
        SkeletonAnimation skeleton = FindOwner(spineReAnimator, firstClip)
            ?? throw new KeyNotFoundException(
                $"Director \"{director.Name}\" plays the animation \"{firstClip.Name}\", which \"{spineReAnimator.Name}\" does not have"
            );
        if (!skeleton.IsActiveAndEnabled)
            spineReAnimator.Activate(skeleton);
        return skeleton;
    }

    /// <summary>The design-time check that the track's skeleton has an animation for each of its clips.</summary>
    public static void VerifyAnimation(
        Director director,
        Timeline timeline,
        Track track,
        SpineReAnimator? spineReAnimator,
        bool isRuntimeBinding,
        string boundObjectName
    )
    {
        string failure = $"Failed to bind \"{boundObjectName}\"";
        if (track.Clips.Count == 0)
        {
            Error(director, $"{failure} on director \"{director.Name}\" - no clips assigned to track");
            return;
        }

        // Has to come before FindOwner, which reads the re-animator's dictionary and finds nothing
        // while that is null.
        if (isRuntimeBinding)
            spineReAnimator?.Initialize();
        // A player track has no skeleton bound at design time, so its skeleton is derived from the
        // first clip's name. A scene track is judged by the skeleton that is really bound to it.
        SkeletonAnimation? skeleton = isRuntimeBinding
            ? FindOwner(spineReAnimator, track.Clips[0])
            : GetBoundSkeleton(director, track);
        if (skeleton?.Data is not { } data)
        {
            Error(director, $"{failure} to track \"{track.Name}\" ({director.Name}.{timeline.Name}) - spine animation not found");
            return;
        }
        // Compares the names of all clips with the skeleton's own. With clips "walk" and "wave"
        // and a skeleton that knows only "walk", one error is logged, for "wave".
        foreach (TrackClip clip in track.Clips.Where(clip => data.Clips.All(known => known.Name != clip.Name)))
            Error(director, $"{failure} on director \"{director.Name}\" - clip \"{clip.Name}\" not found");
    }

    /// <summary>The character of each skeleton track that has one, in track order. A character may occur more than once.</summary>
    public static List<Char> GetCharactersFromTimeline(Director? director)
    {
        if (director?.Timeline is not { } timeline)
            return [];
        // The Char is sought from the skeleton's object up through its parents. Tracks without a
        // skeleton or without a Char give null, which the last OfType drops.
        return
        [
            .. timeline
                .Tracks.OfType<SkeletonTrack>()
                .Select(track => GetBoundSkeleton(director, track)?.GameObject.Get<Char>(Scope.Parents))
                .OfType<Char>(),
        ];
    }

    /// <summary>
    /// A director without a timeline gives an empty list, not null.
    /// </summary>
    public static List<T> GetInkMarkersByDirector<T>(Director director)
        where T : TimelineMarker => [.. director.Timeline?.Markers.OfType<T>() ?? []];

    /// <summary>The director's markers of one kind, checked for duplicate titles and for a receiver.</summary>
    public static List<T> ProcessMarkers<T>(Director director)
        where T : TimelineMarker
    {
        List<T> markers = GetInkMarkersByDirector<T>(director);
        // Titles must be unique because InkMarker.OnNotify compares nothing but the title. Only
        // the first repeated title is reported: with A, B, A, B the error names A, and B shows up
        // once A is corrected.
        if (
            markers.OfType<InkMarker>().GroupBy(marker => marker.title).FirstOrDefault(same => same.Count() > 1) is { } duplicates
        )
            Error(director, $"Duplicate Ink marker title (\"{duplicates.Key}\") found on director \"{director.Name}\"");
        // The receiver passes markers on to their handlers, so it is ensured only where a marker
        // of the requested kind exists.
        if (markers.Count > 0)
            director.EnsureComponent<TimelineMarkerReciever>();
        return markers;
    }

    public static void Error(Director director, string message) => Log.Error(message, director);

    private static void CheckSceneTrack(Director director, Timeline timeline, Track track)
    {
        if (track is SkeletonTrack)
        {
            if (GetBoundObject(director, track) is { } bound)
            {
                // For a scene track the re-animator is expected on the direct parent of the bound
                // object. If there is none, null is passed on, and in play nothing is activated.
                SpineReAnimator? reAnimator = bound.Transform.Parent?.GameObject.Get<SpineReAnimator>();
                VerifyOrActivateSkeletonAnimation(director, timeline, track, reAnimator, isRuntimeBinding: false, bound.Name);
            }
            else
            {
                Error(director, $"Unassigned SpineAnimationStateTrack \"{track.Name}\" on timeline \"{director.Name}\"");
            }
        }
        else if (track is not (MarkerTrack or MainCameraTrack) && !director.GetBinding(track).Alive())
        {
            // Marker and main camera tracks are exempt from this check; other tracks without a
            // skeleton need a live binding.
            Error(director, $"Unassigned timeline track \"{track.Name}\" on director \"{director.Name}\"");
        }
    }

    private static void BindPlayerTrack(Director director, Timeline timeline, Track track)
    {
        // The caller has checked the prefix, so there are at least two parts and parts[1] exists.
        // The limit of 3 lets a surplus colon show: "Bind:Anna" gives two parts, "Bind:Anna:x"
        // three.
        string[] parts = track.Name.Split(':', 3);
        if (parts.Length != 2)
        {
            Error(
                director,
                $"Timeline binding \"{track.Name}\" in scene \"{SettingsResolver.CurrentSceneName}\" need to look like the following: \"Bind:[PlayerName]\""
            );
        }

        // Trimming lets "Bind: Anna" find the player "Anna"; apart from outer spaces the name must
        // match exactly.
        string playerName = parts[1].Trim();
        // For tracks that animate the player's object, finding the player is the whole check
        // outside play; the binding itself is made only in play.
        if (GetBindablePlayers().FirstOrDefault(candidate => candidate.Name == playerName) is not { } player)
            Error(director, $"Timeline binding \"{track.Name}\" failed - player not found \"{playerName}\"");
        else if (track is SkeletonTrack)
            BindPlayerSkeleton(director, timeline, track, player);
        else if (track is AnimationTrack or CharacterAnimation2DTrack && App.IsPlaying)
            director.Bind(track, player.GameObject);
    }

    private static void BindPlayerSkeleton(Director director, Timeline timeline, Track track, Player player)
    {
        if (player.GameObject.Get<SpineReAnimator>(Scope.Children) is not { } reAnimator)
        {
            Error(director, $"No SpineReAnimator found on player \"{player.Name}\"");
            return;
        }
        SkeletonAnimation? skeleton = VerifyOrActivateSkeletonAnimation(
            director,
            timeline,
            track,
            reAnimator,
            isRuntimeBinding: true,
            player.Name
        );
        // Outside play the call above only checks and returns null, so binding its result would
        // put null in the track's binding.
        if (App.IsPlaying)
            director.Bind(track, skeleton);
    }

    /// <summary>
    /// In play these are the living players of the scene. Outside play no such players are used;
    /// the ones on the configured prefabs stand for them, and prefabs without a player are dropped.
    /// </summary>
    private static IEnumerable<Player> GetBindablePlayers() =>
        App.IsPlaying
            ? RuntimeGameState.ScenePlayers.Where(player => player.Alive())
            : SettingsResolver.AllPlayers.Select(player => player.PlayerPrefab.playerOb).OfType<Player>();

    /// <summary>
    /// Null if the re-animator, its dictionary or the entry for the clip's name is missing; the
    /// callers decide whether that is an error.
    /// </summary>
    private static SkeletonAnimation? FindOwner(SpineReAnimator? reAnimator, TrackClip clip) =>
        reAnimator?.animationDictionary?.GetValueOrDefault(clip.Name)?.Animation;

    private static SkeletonAnimation? GetBoundSkeleton(Director director, Track track) =>
        GetBoundObject(director, track)?.Get<SkeletonAnimation>();

    /// <summary>A binding is either an object or one of its components.</summary>
    private static GameObject? GetBoundObject(Director director, Track track)
    {
        FerrowObject? binding = director.GetBinding(track).OrNull();
        return (binding as Component)?.GameObject ?? binding as GameObject;
    }
}
