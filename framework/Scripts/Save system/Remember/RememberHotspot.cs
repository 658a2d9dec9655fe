/*
 * Saves a hotspot's on state, button states and name, and restores them through the hotspot's own
 * methods. SavedButtons decides which buttons belong to each section of the text, for saving and
 * loading alike, so the two directions pair up by position. Before a save is applied, startState
 * sets the hotspot when the scene is initialised.
 */
namespace TLW;

/// <summary>Saves whether a hotspot is on, which of its buttons are enabled, and its name.</summary>
public class RememberHotspot : Remember
{
    public TLW_OnOff startState;

    private Hotspot? Hotspot => GameObject.Get<Hotspot>();

    public override string SaveData()
    {
        if (Hotspot is not { } hotspot)
            return "";

        return Write(
            new HotspotData
            {
                isOn = hotspot.IsOn(),
                buttonStates = string.Join('|', SavedButtons(hotspot).Select(StatesText)),
                hotspotName = hotspot.GetName(0),
                displayLineID = hotspot.displayLineID,
            }
        );
    }

    public override void LoadData(string stringData)
    {
        if (Hotspot is not { } hotspot || Read<HotspotData>(stringData) is not { } data)
            return;

        GameObject.MoveToLayer(
            data.isOn ? KickStarter.settingsManager.hotspotLayer : KickStarter.settingsManager.deactivatedLayer
        );
        Switch(data.isOn);
        if (data.buttonStates.Length > 0)
        {
            // Sections and then buttons are paired by position; a button without a saved state
            // keeps its current one.
            foreach ((List<Button> buttons, string states) in SavedButtons(hotspot).Zip(data.buttonStates.Split('|')))
                ApplyStates(buttons, states);
        }

        // An empty saved name leaves the present name and its line ID alone.
        if (data.hotspotName.Length > 0)
            hotspot.SetName(data.hotspotName, data.displayLineID);
        hotspot.ResetMainIcon();
    }

    protected override void OnInitialiseScene() => Switch(startState == TLW_OnOff.On);

    /// <summary>The three sections of the text: the look button, the use buttons and the inventory buttons.</summary>
    private static List<Button>[] SavedButtons(Hotspot hotspot)
    {
        // An unused kind still returns an empty list, which keeps the later sections in their
        // places.
        bool usesLookButton =
            hotspot.provideLookInteraction
            && KickStarter.settingsManager.interactionMethod == TLW_InteractionMethod.ContextSensitive;
        return
        [
            usesLookButton ? [hotspot.lookButton] : [],
            hotspot.provideUseInteraction ? hotspot.useButtons : [],
            hotspot.provideInvInteraction ? hotspot.invButtons : [],
        ];
    }

    /// <summary>
    /// An empty section becomes "0". With no look button, two use buttons of which the second is
    /// disabled, and no inventory buttons, the whole text is "0|1,0|0".
    /// </summary>
    private static string StatesText(List<Button> buttons) =>
        string.Join(',', buttons.Select(button => button.isDisabled ? "0" : "1").DefaultIfEmpty("0"));

    private static void ApplyStates(List<Button> buttons, string states)
    {
        foreach ((Button button, string state) in buttons.Zip(states.Split(',')))
            button.isDisabled = state != "1";
    }

    private void Switch(bool isOn)
    {
        if (isOn)
            Hotspot?.TurnOn();
        else
            Hotspot?.TurnOff();
    }
}
