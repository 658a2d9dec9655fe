namespace Ferrow;

/// <summary>
/// A mixer as its file describes it:
/// <code>
/// { "groups": [ { "name": "Master" }, { "name": "Music", "parent": "Master" } ],
///   "snapshots": [ { "name": "Normal" }, { "name": "Under water", "groups": { "Music": { "volume": -6, "lowPass": 800, "reverb": 0.2 } } } ],
///   "levels": { "MusicVolume": "Music" } }
/// </code>
/// </summary>
internal sealed class MixerFile
{
    /// <summary>Each group must come after its parent.</summary>
    public List<Group> Groups = [];
    public List<Snapshot> Snapshots = [];

    /// <summary>Maps each level name to the group whose gain it sets.</summary>
    public Dictionary<string, string> Levels = [];

    internal sealed class Group
    {
        public string Name = "";
        public string Parent = "";
    }

    internal sealed class Snapshot
    {
        public string Name = "";

        /// <summary>The groups that differ from the neutral setting.</summary>
        public Dictionary<string, GroupSettings> Groups = [];
    }
}
