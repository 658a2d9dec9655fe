/*
 * Asks the player's input whether one particular draggable is held at the moment. AssignValues
 * must run first, because it resolves the object that CheckCondition tests.
 */
namespace TLW;

/// <summary>Checks whether the player is holding a draggable.</summary>
public class ActionMoveableCheck : ActionCheck
{
    public DragBase? dragObject;
    public int constantID;
    public int parameterID = -1;

    private DragBase? _dragObject;

    public override ActionCategory Category => ActionCategory.Moveable;
    public override string Title => "Check held by player";
    public override string Description => "Checks whether the player is holding a draggable or a pick-up.";

    public static ActionMoveableCheck CreateNew(DragBase dragObject) => new() { dragObject = dragObject };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _dragObject = AssignFile(parameters, parameterID, constantID, dragObject);

    /// <summary>
    /// A missing or destroyed object fails the check before the input is asked about it.
    /// </summary>
    public override bool CheckCondition() => _dragObject.Alive() && KickStarter.playerInput.IsDragObjectHeld(_dragObject);
}
