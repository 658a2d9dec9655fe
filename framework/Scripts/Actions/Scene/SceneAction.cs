namespace TLW;

/// <summary>An action on a scene that the author names by number or by name.</summary>
public abstract class SceneAction : Action
{
    public ChooseSceneBy chooseSceneBy;
    public int sceneNumber;
    public int sceneNumberParameterID = -1;
    public string sceneName = "";
    public int sceneNameParameterID = -1;

    private protected SceneChoice ChosenScene => SceneChoice.Entered(chooseSceneBy, sceneNumber, sceneName);

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        sceneNumber = AssignInteger(parameters, sceneNumberParameterID, sceneNumber);
        sceneName = AssignString(parameters, sceneNameParameterID, sceneName);
    }
}
