namespace TLW;

/// <summary>Turns records into save texts and back, by the format that the save system uses, and finds objects by what saves say of them.</summary>
public static class Serializer
{
    public static string SerializeObject<T>(
        T dataObject,
        bool addMethodName = false,
        iFileFormatHandler? fileFormatHandler = null
    )
        where T : class
    {
        fileFormatHandler ??= SaveSystem.FileFormatHandler;
        string text = fileFormatHandler.SerializeObject(dataObject);
        return addMethodName && text.Length > 0 ? fileFormatHandler.GetSaveMethod() + text : text;
    }

    /// <summary>Reads a text with or without its format's name before it, and one in XML whatever the present format is.</summary>
    public static T? DeserializeObject<T>(string? dataString, iFileFormatHandler? fileFormatHandler = null)
        where T : class
    {
        if (string.IsNullOrEmpty(dataString))
            return null;

        FileFormatHandler_Xml xml = new();
        string document = WithoutMethodName(dataString, xml);
        if (document.StartsWith("<?xml", StringComparison.Ordinal))
            return xml.DeserializeObject<T>(document);

        fileFormatHandler ??= SaveSystem.FileFormatHandler;
        return fileFormatHandler.DeserializeObject<T>(WithoutMethodName(dataString, fileFormatHandler));
    }

    /// <summary>The state of one component of a scene object, for the record that holds them all.</summary>
    public static string SaveScriptData<T>(T dataObject)
        where T : class => SerializeObject(dataObject);

    public static T? LoadScriptData<T>(string dataString)
        where T : class =>
        SaveSystem.FileFormatHandler.LoadScriptData<T>(WithoutMethodName(dataString, SaveSystem.FileFormatHandler));

    /// <summary>The number that saved games know an object by; 0 when it has none.</summary>
    public static int GetConstantID(GameObject? gameObject, bool reportMissing = true)
    {
        if (!gameObject.Alive())
            return 0;
        int constantID = gameObject.Get<ConstantID>()?.constantID ?? 0;
        if (constantID == 0 && reportMissing)
            TLWDebug.LogWarning($"{gameObject.Name} cannot be saved because it has no Constant ID.", gameObject);
        return constantID;
    }

    /// <summary>The component on the object below <paramref name="gameObject"/>, or itself, that bears the constant ID.</summary>
    public static T? GetGameObjectComponent<T>(int constantID, GameObject? gameObject)
        where T : Component
    {
        if (constantID == 0 || !gameObject.Alive())
            return null;

        List<T> components = [];
        gameObject.GetAll(components, Scope.Children);
        return components.Find(component => component.GameObject.Get<ConstantID>()?.constantID == constantID);
    }

    /// <summary>The nodes of a path: "x:y:z|x:y:z".</summary>
    public static string CreatePathData(Paths path) =>
        string.Join('|', path.nodes.Select(static node => $"{SaveText.Of(node.X)}:{SaveText.Of(node.Y)}:{SaveText.Of(node.Z)}"));

    /// <summary>Gives a path the nodes that were saved.</summary>
    public static Paths RestorePathData(Paths path, string pathData)
    {
        path.nodes.Clear();
        foreach (string node in pathData.Split('|', StringSplitOptions.RemoveEmptyEntries))
        {
            path.nodes.Add(SaveText.Vector3(node.Replace(':', ',')));
        }
        return path;
    }

    private static string WithoutMethodName(string text, iFileFormatHandler handler)
    {
        string name = handler.GetSaveMethod();
        return text.StartsWith(name, StringComparison.Ordinal) ? text[name.Length..] : text;
    }
}
