namespace TLW;

/// <summary>A scene that is open beside the main one.</summary>
public class SubScene : Component
{
    /// <summary>Set in a scene without the framework's engine object, which has nobody else to announce it.</summary>
    public bool selfInitialise;

    public int SceneIndex { get; private set; } = -1;
    public string SceneName { get; private set; } = "";
    public SceneSettings? SceneSettings { get; private set; }
    public LocalVariables? LocalVariables { get; private set; }

    public void Initialise(MultiSceneChecker multiSceneChecker) => throw new NotImplementedException();

    /// <summary>The scene has become the one that the game is in.</summary>
    public void MakeMain() => throw new NotImplementedException();
}
