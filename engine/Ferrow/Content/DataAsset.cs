namespace Ferrow;

/// <summary>
/// Base of data assets, which authors write as JSON files: <c>{ "type": "StreetRules", "darkness": 0.5 }</c>. Each is one shared
/// instance; changes to it last until the run ends.
/// </summary>
public abstract class DataAsset : FerrowObject;
