/*
 * Looks up an object's variables by ID or label and downloads the one found before handing it
 * over. While enabled, it also listens for the scene's initialisation and then synchronises its
 * variables with their links.
 */
namespace TLW;

/// <summary>Component variables, which belong to their object. Every read fetches them from their links first.</summary>
public class Variables : Component, ITranslatable
{
    /// <summary>
    /// Taking a variable straight from this list skips the download that GetVariable does.
    /// </summary>
    public List<GVar> vars = [];

    public override void OnEnable() => EventManager.OnInitialiseScene += OnInitialiseScene;

    /// <summary>
    /// Must mirror OnEnable: the static event would otherwise go on calling a disabled component
    /// and keep it in memory.
    /// </summary>
    public override void OnDisable() => EventManager.OnInitialiseScene -= OnInitialiseScene;

    public override void OnReady()
    {
        foreach (GVar variable in vars)
            variable.CreateRuntimeTranslations();
    }

    public GVar? GetVariable(int id) => Downloaded(vars.WithID(id));

    public GVar? GetVariable(string name) => Downloaded(vars.WithLabel(name));

    /// <summary>
    /// The download comes before the type check, so it happens even when the type differs and the
    /// result is null.
    /// </summary>
    public GVar? GetVariable(int id, VariableType type) => OfType(GetVariable(id), type);

    public GVar? GetVariable(string name, VariableType type) => OfType(GetVariable(name), type);

    public string GetTranslatableString(int index) => vars[index].GetTranslatableString(index);

    public int GetTranslationID(int index) => vars[index].GetTranslationID(index);

    public TLW_TextType GetTranslationType(int index) => vars[index].GetTranslationType(index);

    private void OnInitialiseScene()
    {
        foreach (GVar variable in vars)
        {
            variable.CreateRuntimeTranslations();
            variable.SynchroniseOnStart(VariableLocation.Component, this);
        }
    }

    private GVar? Downloaded(GVar? variable)
    {
        variable?.Download(VariableLocation.Component, this);
        return variable;
    }

    private static GVar? OfType(GVar? variable, VariableType type) => variable?.type == type ? variable : null;
}
