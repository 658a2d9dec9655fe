/*
 * Takes one of two routes with the container that AssignValues has resolved: it calls Interact on
 * the container, or makes it the OverrideContainer of one inventory box. ShowsInElement picks the
 * route for the socket count, the box lookup and the branch in Run, which keeps the three in step.
 * AssignValues must come before Run, because both the container and the box are set there.
 */
namespace TLW;

/// <summary>Opens a container, which ends the list, or shows it in one particular inventory box.</summary>
public class ActionContainerOpen : Action
{
    public bool useActive; // the container that is open
    public Container? container;
    public int constantID;
    public int parameterID = -1;

    public bool setElement;
    public string menuName = "";
    public int menuParameterID = -1;
    public string containerElementName = "";
    public int elementParameterID = -1;

    private Container? _runtimeContainer;
    private MenuInventoryBox? _runtimeInventoryBox;

    public override ActionCategory Category => ActionCategory.Container;
    public override string Title => "Open";
    public override string Description => "Opens a container, so that container menus show its items.";
    public override int NumSockets => ShowsInElement ? 1 : 0;

    /// <summary>
    /// With useActive set, setElement has no effect and Run calls Interact.
    /// </summary>
    private bool ShowsInElement => setElement && !useActive;

    public static ActionContainerOpen CreateNew(Container containerToOpen) => new() { container = containerToOpen };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _runtimeContainer = useActive
            ? KickStarter.playerInput.activeContainer
            : AssignFile(parameters, parameterID, constantID, container);
        if (!ShowsInElement)
            return;

        // The parameter's text is put in place first and tokens are converted second, so tokens
        // inside a parameter's text are converted as well.
        string Resolve(int id, string name) => ConvertTokens(AssignString(parameters, id, name), parameters);
        // An element that is not a MenuInventoryBox becomes null through the cast, which Run
        // reports with its warning.
        _runtimeInventoryBox =
            PlayerMenus.GetElementWithName(Resolve(menuParameterID, menuName), Resolve(elementParameterID, containerElementName))
            as MenuInventoryBox;
    }

    public override float Run()
    {
        // A container that is missing, inactive or disabled is passed over without a warning.
        if (!_runtimeContainer.Alive() || !_runtimeContainer.IsActiveAndEnabled)
            return 0;
        if (!ShowsInElement)
            _runtimeContainer.Interact();
        else if (_runtimeInventoryBox != null)
            _runtimeInventoryBox.OverrideContainer = _runtimeContainer;
        else
            LogWarning($"Cannot find the inventory box '{containerElementName}' in the Menu '{menuName}'.");
        return 0;
    }
}
