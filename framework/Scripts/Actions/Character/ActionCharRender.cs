/*
 * Applies render locks to one character. A factory fills the fields, AssignValues puts parameter
 * values over them and resolves the character and the sorting map, and Run acts on the result. Run
 * does the sorting itself, then passes the whole action to the character's animation engine, which
 * can read the other locks and values from the public fields. AssignValues has to come before Run,
 * because Run returns at once while no character is resolved.
 */
namespace TLW;

/// <summary>Locks or releases a character's sorting, scale, sprite direction and sorting map.</summary>
public class ActionCharRender : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public Char? _char;
    public int constantID;
    public int parameterID = -1;

    public RenderLock renderLock_sorting;
    /// <summary>
    /// Chooses which sorting value Run uses when the lock is Set: sortingLayer for SortingLayer,
    /// otherwise sortingOrder.
    /// </summary>
    public SortingMapType mapType;
    public int sortingOrder;
    public int sortingOrderParameterID = -1;
    public string sortingLayer = "";
    public int sortingLayerParameterID = -1;

    public RenderLock renderLock_scale;

    /// <summary>In percent.</summary>
    public int scale;
    public int scaleParameterID = -1;

    public RenderLock renderLock_direction;
    public CharDirection direction;
    public int directionParameterID = -1;

    public RenderLock renderLock_sortingMap;
    public SortingMap? sortingMap;
    public int sortingMapConstantID;
    public int sortingMapParameterID = -1;

    public bool setNewDirections;
    public SpriteDirectionData spriteDirectionData = new(doDirections: true, doDiagonals: true);

    private Char? _character;

    /// <summary>
    /// Holds the map that AssignValues resolved from the parameter, the constant ID and sortingMap.
    /// It can be read from outside because the animation engine receives this action as its
    /// argument.
    /// </summary>
    public SortingMap? runtimeSortingMap { get; private set; }

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Change rendering";
    public override string Description => "Locks or releases how a character is drawn.";

    /// <summary>
    /// Builds the sorting and scale part with the CreateNew_Motivo overload that takes an order,
    /// then adds direction and sorting map to the same object.
    /// </summary>
    public static ActionCharRender CreateNew_Sprites(
        Char characterToAffect,
        RenderLock sortingLock,
        int newSortingOrder,
        RenderLock scaleLock,
        int newScale,
        RenderLock directionLock,
        CharDirection newDirection,
        RenderLock sortingMapLock,
        SortingMap? newSortingMap
    ) =>
        CreateNew_Motivo(characterToAffect, sortingLock, newSortingOrder, scaleLock, newScale)
            .WithSpriteLocks(directionLock, newDirection, sortingMapLock, newSortingMap);

    /// <summary>
    /// Differs from the overload above in the type of the third argument: a string picks the
    /// CreateNew_Motivo overload that sorts by layer name.
    /// </summary>
    public static ActionCharRender CreateNew_Sprites(
        Char characterToAffect,
        RenderLock sortingLock,
        string newSortingLayer,
        RenderLock scaleLock,
        int newScale,
        RenderLock directionLock,
        CharDirection newDirection,
        RenderLock sortingMapLock,
        SortingMap? newSortingMap
    ) =>
        CreateNew_Motivo(characterToAffect, sortingLock, newSortingLayer, scaleLock, newScale)
            .WithSpriteLocks(directionLock, newDirection, sortingMapLock, newSortingMap);

    /// <summary>
    /// Sets mapType to match the integer argument, so Run takes the sortingOrder branch. The
    /// direction and sorting map locks keep their default values.
    /// </summary>
    public static ActionCharRender CreateNew_Motivo(
        Char characterToAffect,
        RenderLock sortingLock,
        int newSortingOrder,
        RenderLock scaleLock,
        int newScale
    ) =>
        new()
        {
            _char = characterToAffect,
            renderLock_sorting = sortingLock,
            mapType = SortingMapType.OrderInLayer,
            sortingOrder = newSortingOrder,
            renderLock_scale = scaleLock,
            scale = newScale,
        };

    /// <summary>
    /// The string argument goes with SortingMapType.SortingLayer; if mapType didn't match, Run
    /// would use sortingOrder and ignore the layer name.
    /// </summary>
    public static ActionCharRender CreateNew_Motivo(
        Char characterToAffect,
        RenderLock sortingLock,
        string newSortingLayer,
        RenderLock scaleLock,
        int newScale
    ) =>
        new()
        {
            _char = characterToAffect,
            renderLock_sorting = sortingLock,
            mapType = SortingMapType.SortingLayer,
            sortingLayer = newSortingLayer,
            renderLock_scale = scaleLock,
            scale = newScale,
        };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        // The same parameterID serves both branches: it goes to the player lookup with playerID,
        // or to the character lookup with constantID and _char.
        _character = isPlayer
            ? AssignPlayer(playerID, parameters, parameterID)
            : AssignFile(parameters, parameterID, constantID, _char);
        sortingOrder = AssignInteger(parameters, sortingOrderParameterID, sortingOrder);
        sortingLayer = AssignString(parameters, sortingLayerParameterID, sortingLayer);
        scale = AssignInteger(parameters, scaleParameterID, scale);
        // The direction goes through AssignInteger as a number and is cast back, so an integer
        // parameter has to hold the numeric value of a CharDirection.
        direction = (CharDirection)AssignInteger(parameters, directionParameterID, (int)direction);
        runtimeSortingMap = AssignFile(parameters, sortingMapParameterID, sortingMapConstantID, sortingMap);
    }

    public override float Run()
    {
        if (!_character.Alive())
            return 0;
        // Any lock other than Release or Set leaves the sorting as it is. The SortingLayer test
        // must stay ahead of the plain Set test, which would otherwise catch layer sorting too.
        if (renderLock_sorting == RenderLock.Release)
            _character.ReleaseSorting();
        else if (renderLock_sorting == RenderLock.Set && mapType == SortingMapType.SortingLayer)
            _character.SetSorting(sortingLayer);
        else if (renderLock_sorting == RenderLock.Set)
            _character.SetSorting(sortingOrder);
        // The engine's result becomes this action's wait time; without an engine it is 0 and the
        // scale, direction and map settings have no effect here.
        return _character.GetAnimEngine()?.ActionCharRenderRun(this) ?? 0;
    }

    /// <summary>
    /// Changes the action it is called on and returns that same action, so a factory can chain it
    /// onto a new object.
    /// </summary>
    private ActionCharRender WithSpriteLocks(
        RenderLock directionLock,
        CharDirection newDirection,
        RenderLock mapLock,
        SortingMap? newMap
    )
    {
        renderLock_direction = directionLock;
        direction = newDirection;
        renderLock_sortingMap = mapLock;
        sortingMap = newMap;
        return this;
    }
}
