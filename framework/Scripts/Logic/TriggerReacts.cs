namespace TLW;

/// <summary>When a trigger reacts.</summary>
public enum TriggerReacts
{
    OnlyDuringGameplay,
    OnlyDuringCutscenes,
    DuringCutscenesAndGameplay,
}
