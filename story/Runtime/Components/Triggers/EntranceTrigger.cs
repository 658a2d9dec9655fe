namespace Corvel;

/// <summary>Animates a door: slides two leaves, or swaps sprites and timelines through the library list "_OnEntranceTrigger".</summary>
public sealed class EntranceTrigger : StoryTrigger
{
    private const int OnEnter = 0;
    private const int OnExit = 2;

    public SpriteRenderer? spriteToShow;
    public SpriteRenderer? spriteToHide;
    public Director? timelineToPlay;
    public Director? timelineToStop;

    public bool isSlider;
    public Slider? slider1;
    public Slider? slider2;
    public float sliderSpeed = 4;
    public float sliderTargetPrecision = 0.04f;

    /// <summary>Played by the audio source on this object when the sliders move.</summary>
    public AudioClip? audioClip;

    /// <summary>Saved games do not hold the state of the door, which then changes without being seen or heard to move.</summary>
    protected override bool FiresAfterLoad => true;

    public void Activate()
    {
        if (isSlider && triggerType is (OnEnter or OnExit))
            Slide();
        if (spriteToShow is null && spriteToHide is null && timelineToPlay is null && timelineToStop is null)
            return;

        // All four are set, also to none: the list is shared, and would otherwise act on the last door's objects.
        ActionListAsset list = SettingsResolver.GetActionList(KnownActionList._OnEntranceTrigger);
        ActionListUtils.SetParameter(list, "SpriteToShow", spriteToShow?.GameObject);
        ActionListUtils.SetParameter(list, "SpriteToHide", spriteToHide?.GameObject);
        ActionListUtils.SetParameter(list, "TimelineToPlay", timelineToPlay?.GameObject);
        ActionListUtils.SetParameter(list, "TimelineToStop", timelineToStop?.GameObject);
        ActionListUtils.Run(list);
        if (IsGameJustLoaded)
            timelineToPlay?.Time = timelineToPlay.Duration;
    }

    private void Slide()
    {
        foreach (Slider slider in new[] { slider1, slider2 }.OfType<Slider>())
        {
            slider.speed = IsGameJustLoaded ? float.MaxValue : sliderSpeed;
            slider.targetPrecision = sliderTargetPrecision;
            if (triggerType == OnEnter)
                slider.ToOrgTargetPos();
            else
                slider.ToOrgPos();
        }

        if (audioClip is null || IsGameJustLoaded)
            return;
        AudioSource audioSource = Find.Component<AudioSource>(GameObject);
        audioSource.Clip = audioClip;
        audioSource.Play();
    }
}
