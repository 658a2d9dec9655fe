namespace TLW;

/// <summary>Changes the portrait that is shown when a character speaks.</summary>
public class ActionCharPortrait : Action
{
    public bool isPlayer;
    public int playerID = -1;
    public Char? _char;
    public int constantID;
    public int parameterID = -1;

    public Texture? newPortraitGraphic;

    private Char? _character;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Switch Portrait";
    public override string Description => "Changes a character's portrait.";

    public static ActionCharPortrait CreateNew(Char characterToUpdate, Texture newPortraitGraphic) =>
        new() { _char = characterToUpdate, newPortraitGraphic = newPortraitGraphic };

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        playerID = AssignInteger(parameters, parameterID, playerID);
        _character = isPlayer ? AssignPlayer(playerID, null, -1) : AssignFile(parameters, parameterID, constantID, _char);
    }

    public override float Run()
    {
        if (isPlayer)
            GetInactivePlayerData(playerID)?.playerPortraitGraphic = AssetLoader.GetAssetInstanceID(newPortraitGraphic);
        // An inactive player in the scene changes too, or the next save would overwrite the record from the character.
        _character.OrNull()?.portraitIcon.ReplaceTexture(newPortraitGraphic);
        return 0;
    }
}
