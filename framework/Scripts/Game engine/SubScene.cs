namespace TLW;

/// <summary>A scene that is open beside the main one.</summary>
public class SubScene : Component
{
    public SceneSettings? SceneSettings => throw new NotImplementedException();
    public LocalVariables? LocalVariables => throw new NotImplementedException();
    public void Initialise(MultiSceneChecker multiSceneChecker) => throw new NotImplementedException();
}
