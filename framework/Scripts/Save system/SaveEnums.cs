namespace TLW;

/// <summary>The stage that a save, load or import event reports.</summary>
public enum FileAccessState
{
    Before,
    After,
    Fail,
}

/// <summary>What the next scene start has to restore.</summary>
public enum LoadingGame
{
    No,
    InSameScene,
    InNewScene,
    JustSwitchingPlayer,
}

/// <summary>Which saves get a screenshot.</summary>
public enum SaveScreenshots
{
    Never,
    Always,
    ExceptWhenAutosaving,
}

/// <summary>How a slot's default label shows the time it was written.</summary>
public enum SaveTimeDisplay
{
    DateOnly,
    TimeAndDate,
    None,
    CustomFormat,
}
