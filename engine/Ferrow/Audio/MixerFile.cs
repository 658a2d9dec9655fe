namespace Ferrow;

/// <summary>A mixer as its file describes it.</summary>
/// <example>
/// <code>
/// { "groups": [ { "name": "Master" }, { "name": "Music", "parent": "Master" } ],
///   "snapshots": [ { "name": "Normal" }, { "name": "Under water", "groups": { "Music": { "volume": -6, "lowPass": 800, "reverb": 0.2 } } } ],
///   "levels": { "MusicVolume": "Music" } }
/// </code>
/// </example>
internal sealed class MixerFile
{
    /// <summary>Each group after the one it belongs to.</summary>
    public List<Group> groups = [];
    public List<Snapshot> snapshots = [];
    /// <summary>Names under which the game sets a group's own gain.</summary>
    public Dictionary<string, string> levels = [];

    internal sealed class Group
    {
        public string name = "";
        public string parent = "";
    }

    internal sealed class Snapshot
    {
        public string name = "";
        /// <summary>The groups that differ from the neutral setting.</summary>
        public Dictionary<string, GroupSettings> groups = [];
    }
}
