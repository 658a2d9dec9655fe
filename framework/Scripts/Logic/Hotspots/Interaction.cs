namespace TLW;

/// <summary>The action list of a hotspot's interaction.</summary>
public class Interaction : ActionList { }
