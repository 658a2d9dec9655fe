namespace TLW;

/// <summary>Fixes, or releases, how a character is drawn: his place in the order, his size, his direction, his sorting map.</summary>
public class ActionCharRender : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public int playerParameterID = -1;
    public Char? _char;
    public int constantID;
    public int parameterID = -1;

    public RenderLock renderLock_sorting;
    public SortingMapType mapType;
    public int sortingOrder;
    public int sortingOrderParameterID = -1;
    public string sortingLayer = "";
    public int sortingLayerParameterID = -1;

    public RenderLock renderLock_scale;
    public int scale; // in percent
    public int scaleParameterID = -1;

    public RenderLock renderLock_direction;
    public CharDirection direction;
    public int directionParameterID = -1;

    public RenderLock renderLock_sortingMap;
    public SortingMap? sortingMap;
    public int sortingMapConstantID;
    public int sortingMapParameterID = -1;

    public bool setNewDirections;
    public SpriteDirectionData spriteDirectionData = new();

    internal int runtimeScale;
    internal CharDirection runtimeDirection;
    internal SortingMap? runtimeSortingMap;

    private Char? _character;
    private int _order;
    private string _layer = "";

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Change rendering";
    public override string Description => "Fixes, or releases, how a character is drawn.";

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, playerParameterID)
            : AssignFile(parameters, parameterID, constantID, _char);
        _order = AssignInteger(parameters, sortingOrderParameterID, sortingOrder);
        _layer = AssignString(parameters, sortingLayerParameterID, sortingLayer);
        runtimeScale = AssignInteger(parameters, scaleParameterID, scale);
        runtimeDirection = (CharDirection)AssignInteger(parameters, directionParameterID, (int)direction);
        runtimeSortingMap = AssignFile(parameters, sortingMapParameterID, sortingMapConstantID, sortingMap);
    }

    public override float Run()
    {
        if (_character == null)
            return 0;
        if (renderLock_sorting == RenderLock.Release)
            _character.ReleaseSorting();
        else if (renderLock_sorting == RenderLock.Set)
        {
            if (mapType == SortingMapType.SortingLayer)
                _character.SetSorting(_layer);
            else
                _character.SetSorting(_order);
        }
        return _character.GetAnimEngine()?.ActionCharRenderRun(this) ?? 0;
    }
}
