namespace Corvel;

/// <summary><c>$sit([camera, [zoomSeconds]])</c> starts a situation.</summary>
public sealed class SitCommand() : SituationBaseCommand(isStart: true);
