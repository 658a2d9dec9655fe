namespace TLW;

// How an action's fields take their values from parameters of the running list and find the objects they name.
public partial class Action
{
    protected static ActionParameter? GetParameterWithID(List<ActionParameter>? parameters, int id) => throw new NotImplementedException();

    protected int AssignInteger(List<ActionParameter>? parameters, int parameterID, int field) => throw new NotImplementedException();
    protected BoolValue AssignBoolean(List<ActionParameter>? parameters, int parameterID, BoolValue field) => throw new NotImplementedException();
    protected float AssignFloat(List<ActionParameter>? parameters, int parameterID, float field) => throw new NotImplementedException();
    protected string AssignString(List<ActionParameter>? parameters, int parameterID, string field) => throw new NotImplementedException();
    protected Vector3 AssignVector3(List<ActionParameter>? parameters, int parameterID, Vector3 field) => throw new NotImplementedException();
    protected int AssignInvItemID(List<ActionParameter>? parameters, int parameterID, int field) => throw new NotImplementedException();
    protected int AssignDocumentID(List<ActionParameter>? parameters, int parameterID, int field) => throw new NotImplementedException();
    protected int AssignObjectiveID(List<ActionParameter>? parameters, int parameterID, int field) => throw new NotImplementedException();
    protected int AssignVariableID(List<ActionParameter>? parameters, int parameterID, int field) => throw new NotImplementedException();
    protected GVar? AssignVariable(List<ActionParameter>? parameters, int parameterID, GVar? field) => throw new NotImplementedException();
    protected Variables? AssignVariablesComponent(List<ActionParameter>? parameters, int parameterID, Variables? field) => throw new NotImplementedException();
    protected T? AssignObject<T>(List<ActionParameter>? parameters, int parameterID, T? field) where T : FerrowObject => throw new NotImplementedException();

    protected Transform? AssignFile(List<ActionParameter>? parameters, int parameterID, int constantID, Transform? field) => throw new NotImplementedException();
    protected GameObject? AssignFile(List<ActionParameter>? parameters, int parameterID, int constantID, GameObject? field) => throw new NotImplementedException();
    protected T? AssignFile<T>(List<ActionParameter>? parameters, int parameterID, int constantID, T? field, bool doLog = true) where T : Component => throw new NotImplementedException();
    protected GameObject? AssignFile(int constantID, GameObject? field) => throw new NotImplementedException();
    protected T? AssignFile<T>(int constantID, T? field) where T : Component => throw new NotImplementedException();

    protected Player? AssignPlayer(int playerID, List<ActionParameter>? parameters, int playerParameterID) => throw new NotImplementedException();
}
