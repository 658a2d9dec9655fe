/*
 * Passes the number of the newly chosen language on to Run whenever the engine reports a change.
 * There is no filter, so a change to any language counts.
 */
namespace TLW;

/// <summary>The language changes.</summary>
public class EventOptionsLanguage : EventBase
{
    public override string EventName => "OnChangeLanguage";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Integer, "Language")];

    public override void Register() => EventManager.OnChangeLanguage += OnChangeLanguage;

    public override void Unregister() => EventManager.OnChangeLanguage -= OnChangeLanguage;

    private void OnChangeLanguage(int language) => Run(language);
}
