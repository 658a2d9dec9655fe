namespace TLW;

/// <summary>A property that inventory items can have.</summary>
public class InvVar : GVar { }
