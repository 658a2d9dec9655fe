namespace Ferrow;

/// <summary>
/// Resolves references to the objects of one file: "#name", "#id", "#id/child", and "#id:Kind" for one of several components.
/// </summary>
internal sealed class FileNames(ContentReader reader)
{
    private readonly Dictionary<string, GameObject?> _byName = []; // null: several have this name
    private readonly Dictionary<string, GameObject> _byId = [];

    public void Add(GameObject it, string? id)
    {
        if (id is not null && !_byId.TryAdd(id, it))
            throw reader.FailAt("id", $"\"{id}\" is taken by another object");
        if (!_byName.TryAdd(it.Name, it))
            _byName[it.Name] = null;
    }

    /// <summary>The object that a reference names, and the component type if it names one.</summary>
    public (GameObject Object, Type? Kind) Find(string reference)
    {
        string path = reference[1..];
        if (FindObject(path) is { } it)
            return (it, null);
        int colon = path.LastIndexOf(':');
        if (colon > 0 && FindObject(path[..colon]) is { } owner)
            return (owner, reader.FindType(path[(colon + 1)..], typeof(Component)));
        throw reader.Fail($"nothing is called \"{reference}\"");
    }

    private GameObject? FindObject(string path)
    {
        if (_byId.TryGetValue(path, out GameObject? it))
            return it;
        if (_byName.TryGetValue(path, out it))
            return it ?? throw reader.Fail($"several objects are called \"{path}\": give the one that is meant an \"id\"");
        int slash = path.IndexOf('/');
        return slash < 0 ? null : FindObject(path[..slash])?.Transform.Find(path[(slash + 1)..])?.GameObject;
    }
}
