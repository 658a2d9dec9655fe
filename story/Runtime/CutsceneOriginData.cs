namespace Corvel;

/// <summary>Where players stood before a cutscene moved them, by framework player ID.</summary>
public sealed record CutsceneOriginData(Dictionary<int, (float X, float Y, CharDirection Facing)> OrgPlayerPositions);
