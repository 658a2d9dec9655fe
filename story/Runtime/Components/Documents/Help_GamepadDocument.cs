/*
 * Fills one label for each control or group of controls from the system texts. The base class
 * calls Translate before each showing, so a new language appears the next time the page opens.
 */
namespace Corvel;

/// <summary>The help page for a controller.</summary>
public sealed class Help_GamepadDocument : DocumentBehaviour
{
    /// <summary>
    /// Each label must be assigned before the page first shows, because Fill writes to it without a
    /// null check.
    /// </summary>
    public UiText header = null!;
    public UiText helpPs = null!;
    public UiText leftTrigger = null!;
    public UiText leftBumper = null!;
    public UiText leftStick = null!;
    public UiText dPad = null!;
    public UiText menu1 = null!;
    public UiText menu2 = null!;
    public UiText rightTrigger = null!;
    public UiText rightBumper = null!;
    public UiText abxy = null!;
    public UiText rightStick = null!;

    /// <summary>
    /// The base class compares this with the resolved title of the open document, and the page
    /// shows only if they are equal.
    /// </summary>
    public override string DocumentTitle => "Help_Gamepad";

    protected override void Translate()
    {
        Fill(header, KnownSystemText.Help_Gamepad_Header);
        // The mouse and touch pages use this same text.
        Fill(helpPs, KnownSystemText.Help_PS);
        Fill(leftTrigger, KnownSystemText.Help_Gamepad_LeftTrigger);
        Fill(leftBumper, KnownSystemText.Help_Gamepad_LeftBumper);
        Fill(leftStick, KnownSystemText.Help_Gamepad_LeftStick);
        Fill(dPad, KnownSystemText.Help_Gamepad_DPad);
        Fill(menu1, KnownSystemText.Help_Gamepad_Menu1);
        Fill(menu2, KnownSystemText.Help_Gamepad_Menu2);
        Fill(rightTrigger, KnownSystemText.Help_Gamepad_RightTrigger);
        Fill(rightBumper, KnownSystemText.Help_Gamepad_RightBumper);
        Fill(abxy, KnownSystemText.Help_Gamepad_ABXY);
        Fill(rightStick, KnownSystemText.Help_Gamepad_RightStick);
    }
}
