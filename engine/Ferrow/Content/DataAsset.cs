namespace Ferrow;

/// <summary>
/// Base of what authors set in files of their own: <c>{ "type": "StreetRules", "darkness": 0.5 }</c>. Everybody shares one; what
/// the game changes in it lasts until the run ends.
/// </summary>
public abstract class DataAsset : FerrowObject;
