namespace Corvel;

/// <summary>Moves the point above a character at which its subtitles appear.</summary>
public abstract class SpeakPosCommand : PosCommand
{
    protected override GameObject NextObjectToMove()
    {
        CharacterInfo speaker = NextCharacterInScene();
        if (!App.IsPlaying)
            return null!;
        return speaker.Character!.speechMenuPlacement.OrNull()?.GameObject
            ?? throw new InkObjectReferenceException($"Character \"{speaker.Character.Name}\" has no speech menu placement");
    }
}
