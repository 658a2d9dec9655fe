/*
 * Holds the step that turns a starting placement into the final one for the actions that derive
 * from it. AssignValues resolves the reference object, the offset and, if needed, the variable;
 * overrides must call it before they use MakeRelative. MakeRelative then picks the rule from
 * positionRelativeTo and returns a Placement, which the derived actions store in ResultOfRun for a
 * later skip.
 */
namespace TLW;

/// <summary>The settings that adding and teleporting share: a placement can be measured from another object, or offset.</summary>
public abstract class PlacementAction : Action
{
    public PositionRelativeTo positionRelativeTo;

    public GameObject? relativeGameObject;
    public int relativeGameObjectID;
    public int relativeGameObjectParameterID = -1;

    public Vector3 relativeVector;
    public int relativeVectorParameterID = -1;

    public VariableLocation variableLocation;
    public int vectorVarID;
    public int vectorVarParameterID = -1;
    public Variables? variables;
    public int variablesConstantID;

    private GameObject? _reference;
    private GVar? _variable;

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _reference = AssignFile(parameters, relativeGameObjectParameterID, relativeGameObjectID, relativeGameObject);
        relativeVector = AssignVector3(parameters, relativeVectorParameterID, relativeVector);
        // _variable is resolved only for this setting, the one case in which MakeRelative reads
        // it.
        if (positionRelativeTo == PositionRelativeTo.VectorVariable)
        {
            Variables? component = AssignFile(variablesConstantID, variables);
            _variable = AssignVariable(parameters, vectorVarParameterID, variableLocation, vectorVarID, ref component);
        }
    }

    /// <summary>
    /// A missing camera, player, object or variable leaves the placement unchanged. Measured from
    /// an object at (5, 0, 0) that faces along world X, a position of (0, 0, 2) becomes (7, 0, 0).
    /// </summary>
    protected Placement MakeRelative(Placement placement) =>
        positionRelativeTo switch
        {
            PositionRelativeTo.RelativeToActiveCamera => placement.From(KickStarter.mainCamera?.Transform),
            PositionRelativeTo.RelativeToPlayer => placement.From(KickStarter.player?.Transform),
            PositionRelativeTo.RelativeToGameObject => placement.From(_reference.OrNull()?.Transform),
            PositionRelativeTo.EnteredValue => placement.Offset(relativeVector),
            PositionRelativeTo.VectorVariable => placement.Offset(_variable?.Vector3Value ?? Vector3.Zero),
            _ => placement,
        };

    protected readonly record struct Placement(Vector3 Position, Quaternion Rotation)
    {
        public static Placement Of(Transform transform) => new(transform.Position, transform.Rotation);

        /// <summary>
        /// Adds along the world axes and leaves the rotation alone.
        /// </summary>
        public Placement Offset(Vector3 offset) => this with { Position = Position + offset };

        /// <summary>Reads the position as right, up and forward of the reference, and adds the reference's angles.</summary>
        public Placement From(Transform? reference) =>
            reference is null
                ? this
                : new(
                    reference.Position + reference.DirectionToWorld(Position),
                    Maths.Rotation(Maths.Angles(Rotation) + reference.Angles)
                );
    }
}
