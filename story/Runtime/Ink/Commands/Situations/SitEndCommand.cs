namespace Corvel;

/// <summary><c>$sitEnd([camera, [zoomSeconds]])</c> ends the situation.</summary>
public sealed class SitEndCommand() : SituationBaseCommand(isStart: false);
