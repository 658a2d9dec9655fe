namespace TLW;

/// <summary>An action-list asset that runs an item's interaction.</summary>
public class InvActionList : ActionListAsset;
