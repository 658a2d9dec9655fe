namespace TLW;

/// <summary>How a line finds its voice and lip-sync files.</summary>
public enum ReferenceSpeechFiles
{
    ByDirectReference,
    ByNamingConvention,
    ByAssetBundle,
    ByAddressable,
}
