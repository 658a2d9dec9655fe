/*
 * Writes a new display name to the inactive player's record and to the character itself.
 * AssignValues must run first, since it finds the character Run changes: the player with playerID
 * when isPlayer is set, otherwise the one given by _charID and _char. The name goes out together
 * with lineID, so both places hold the same pair.
 */
namespace TLW;

/// <summary>Changes the name that is shown when a character speaks.</summary>
public class ActionCharRename : Action, ITranslatable
{
    public bool isPlayer;
    public int playerID = -1;
    public Char? _char;
    public int _charID;

    public string newName = "";
    public int lineID = -1;

    private Char? _character;

    public override ActionCategory Category => ActionCategory.Character;
    public override string Title => "Rename";
    public override string Description => "Changes a character's display name.";

    public static ActionCharRename CreateNew(Char characterToRename, string newName, int translationID = -1) =>
        new()
        {
            _char = characterToRename,
            newName = newName,
            lineID = translationID,
        };

    public override void AssignValues(List<ActionParameter>? parameters) =>
        _character = isPlayer ? AssignPlayer(playerID, null, -1) : AssignFile(_charID, _char);

    public override float Run()
    {
        // An empty name ends the run before lineID is written, so the old name keeps its own line
        // ID.
        if (newName.Length == 0)
            return 0;
        if (isPlayer && GetInactivePlayerData(playerID) is { } playerData)
        {
            playerData.playerSpeechLabel = newName;
            playerData.playerDisplayLineID = lineID;
        }
        // An inactive player in the scene changes too, or the next save would overwrite the record from the character.
        _character.OrNull()?.SetName(newName, lineID);
        return 0;
    }

    /// <summary>
    /// The index is ignored, as the action has one text, newName, and one ID for it, lineID.
    /// </summary>
    public string GetTranslatableString(int index) => newName;

    public int GetTranslationID(int index) => lineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Character;
}
