namespace TLW;

/// <summary>What a scene was like when it was left. Its objects are named by their constant IDs.</summary>
public class SingleLevelData
{
    public List<ScriptData> allScriptData = [];
    public int sceneNumber;
    public string sceneName = "";

    // What the scene's settings referred to
    public int navMesh;
    public int playerStart;
    public int sortingMap;
    public int tintMap;
    public int onLoadCutscene;
    public int onStartCutscene;

    public string activeLists = "";
    public string localVariablesData = "";

    public bool DataMatchesScene(SingleLevelData other) => DataMatchesScene(other.sceneNumber, other.sceneName);

    public bool DataMatchesScene(int number, string name) =>
        KickStarter.settingsManager.referenceScenesInSave == ChooseSceneBy.Name ? sceneName == name : sceneNumber == number;
}
