/*
 * Replaces its text with the translation of its line ID whenever the language changes, and offers
 * text, ID and type through ITranslatable. It has a single text, so the index given to those
 * methods is ignored.
 */
namespace TLW;

/// <summary>Shows how a game's own component takes part in translation.</summary>
public class CustomTranslatableExample : Component, ITranslatable
{
    public string myCustomText = "";
    public int myCustomLineID = -1;

    public override void OnEnable() => EventManager.OnChangeLanguage += OnChangeLanguage;

    public override void OnDisable() => EventManager.OnChangeLanguage -= OnChangeLanguage;

    public string GetTranslatableString(int index) => myCustomText;

    public int GetTranslationID(int index) => myCustomLineID;

    public TLW_TextType GetTranslationType(int index) => TLW_TextType.Custom;

    private void OnChangeLanguage(int language) => myCustomText = KickStarter.runtimeLanguages.GetTranslation(myCustomLineID);
}
