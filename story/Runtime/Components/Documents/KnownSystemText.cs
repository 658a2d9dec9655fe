/*
 * Names the texts that code asks for by key: a document page passes a member to Fill or to the
 * translation lookup and gets the text to display.
 */
namespace Corvel;

/// <summary>The keys of the fixed interface texts, each with one <see cref="SystemTranslation"/> in the settings.</summary>
public enum KnownSystemText
{
    Callout_AutosaveCompleted,
    Callout_QuicksaveCompleted,
    Callout_CloudSyncPending,
    Callout_CloudSyncFailed,
    Callout_CloudSyncCompleted,
    Help_Mouse_Body,
    Help_Touch_Body,
    /// <summary>
    /// The gamepad, mouse and touch help pages all show this one, so changing its text changes all
    /// three.
    /// </summary>
    Help_PS,
    Help_Gamepad_Header,
    Help_Gamepad_LeftTrigger,
    Help_Gamepad_LeftBumper,
    Help_Gamepad_LeftStick,
    Help_Gamepad_DPad,
    Help_Gamepad_Menu1,
    Help_Gamepad_Menu2,
    Help_Gamepad_RightTrigger,
    Help_Gamepad_RightBumper,
    Help_Gamepad_ABXY,
    Help_Gamepad_RightStick,
    Journal_Header,
    Journal_NothingRightNow,
    MicroPortal_Instructions,
    QuickTravel_Instructions,
    InGameSaves_Instructions,
    BackersList_Header,
}
