namespace TLW;

/// <summary>A component or record with translatable texts, identified by index.</summary>
public interface ITranslatable
{
    /// <summary>The text in the language the game was written in.</summary>
    string GetTranslatableString(int index);

    /// <summary>The ID of the line that holds its translations; -1 when it has none yet.</summary>
    int GetTranslationID(int index);

    TLW_TextType GetTranslationType(int index);
}
