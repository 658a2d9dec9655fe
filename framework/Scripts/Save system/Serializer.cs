namespace TLW;

/// <summary>Turns records into save texts and back through the selected format, and looks up objects by constant ID.</summary>
public static class Serializer
{
    private static readonly string[] _knownMethods = ["XML", "Json", "Binary"];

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

    /// <summary>Reads a text with or without its format's name in front. Damaged text gives a warning and null.</summary>
    public static T? DeserializeObject<T>(string? dataString, iFileFormatHandler? fileFormatHandler = null)
        where T : class
    {
        try
        {
            return Decode<T>(dataString, fileFormatHandler ?? SaveSystem.FileFormatHandler);
        }
        catch (InvalidDataException exception)
        {
            WarnUnreadable<T>(exception);
            return null;
        }
    }

    /// <summary>The save text of a <see cref="Remember"/> component's record.</summary>
    public static string SaveScriptData<T>(T dataObject)
        where T : class => SerializeObject(dataObject);

    /// <summary>Null for a record of another kind, which is normal: a component receives every text saved under its ID.</summary>
    public static T? LoadScriptData<T>(string? dataString)
        where T : class
    {
        if (string.IsNullOrEmpty(dataString))
            return null;

        iFileFormatHandler handler = ReaderFor(dataString, SaveSystem.FileFormatHandler);
        try
        {
            return handler.LoadScriptData<T>(WithoutMethodName(dataString, handler));
        }
        catch (InvalidDataException exception)
        {
            WarnUnreadable<T>(exception);
            return null;
        }
    }

    /// <summary>Text of another known format gives the default options; damaged text throws.</summary>
    public static OptionsData DeserializeOptionsData(string dataString)
    {
        iFileFormatHandler handler = SaveSystem.OptionsFileFormatHandler;
        bool StartsWith(string method) => dataString.StartsWith(method, StringComparison.Ordinal);

        if (!StartsWith(handler.GetSaveMethod()) && _knownMethods.Any(StartsWith))
            return new OptionsData();
        return Decode<OptionsData>(dataString, handler) ?? throw new InvalidDataException("The text holds no options.");
    }

    /// <summary>The object's constant ID, or 0 when it has none.</summary>
    public static int GetConstantID(GameObject? gameObject, bool reportMissing = true)
    {
        if (!gameObject.Alive())
            return 0;

        ConstantID? component = gameObject.Get<ConstantID>();
        if (reportMissing && component == null)
            TLWDebug.LogWarning(
                $"{gameObject.Name} cannot be saved because it has no Constant ID component. Stop the game and attach one.",
                gameObject
            );
        else if (reportMissing && component!.constantID == 0)
            TLWDebug.LogWarning($"{gameObject.Name} cannot be saved because it has no Constant ID number.", gameObject);
        return component?.constantID ?? 0;
    }

    public static int GetConstantID(Transform? transform, bool reportMissing = true) =>
        GetConstantID(transform.OrNull()?.GameObject, reportMissing);

    public static T? returnComponent<T>(int constantID)
        where T : class => ConstantID.GetComponent<T>(constantID);

    public static ConstantID? returnConstantID(int constantID) => ConstantID.GetComponent(constantID);

    /// <summary>Searches the object and its children for the component whose object has the constant ID.</summary>
    public static T? GetGameObjectComponent<T>(int constantID, GameObject? gameObject)
        where T : Component
    {
        if (constantID == 0 || !gameObject.Alive())
            return null;

        List<T> components = [];
        gameObject.GetAll(components, Scope.Children);
        return components.Find(component => component.GameObject.Get<ConstantID>()?.constantID == constantID);
    }

    /// <summary>The nodes of a path as "x:y:z|x:y:z".</summary>
    public static string CreatePathData(Paths path) =>
        string.Join('|', path.nodes.Select(static node => $"{SaveText.Of(node.X)}:{SaveText.Of(node.Y)}:{SaveText.Of(node.Z)}"));

    public static Paths RestorePathData(Paths path, string pathData)
    {
        path.nodes.Clear();
        foreach (string node in pathData.Split('|', StringSplitOptions.RemoveEmptyEntries))
            path.nodes.Add(SaveText.Vector3(node.Replace(':', ',')));
        return path;
    }

    /// <summary>As <see cref="DeserializeObject"/>, for callers that report damaged text themselves.</summary>
    internal static T? Decode<T>(string? text, iFileFormatHandler handler)
        where T : class
    {
        if (string.IsNullOrEmpty(text))
            return null;

        handler = ReaderFor(text, handler);
        return handler.DeserializeObject<T>(WithoutMethodName(text, handler));
    }

    internal static iFileFormatHandler ReaderFor(string text, iFileFormatHandler selected) =>
        FileFormatHandler_Xml.IsXml(text) ? new FileFormatHandler_Xml() : selected;

    private static string WithoutMethodName(string text, iFileFormatHandler handler)
    {
        string name = handler.GetSaveMethod();
        return text.StartsWith(name, StringComparison.Ordinal) ? text[name.Length..] : text;
    }

    private static void WarnUnreadable<T>(InvalidDataException exception) =>
        TLWDebug.LogWarning($"Could not read a saved {typeof(T).Name}: {exception.Message}");
}
