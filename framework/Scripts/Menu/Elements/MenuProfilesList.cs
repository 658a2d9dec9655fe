namespace TLW;

/// <summary>Lists the player profiles and switches to the clicked one.</summary>
public class MenuProfilesList : MenuStorageList
{
    public ActionListAsset? actionListOnClick;

    /// <summary>The active profile is listed too.</summary>
    public bool showActive = true;

    public override int MaxSlotsForOffset => Math.Max(Options.GetNumProfiles() - (showActive ? 0 : 1), 0);

    public override string GetLabel(int slot, int languageNumber) =>
        fixedOption ? Options.GetProfileIDName(optionToShow) : KickStarter.options.GetProfileName(offset + slot, showActive);

    public override bool ProcessClick(Menu menu, int slot, MouseState mouseState)
    {
        if (KickStarter.stateHandler.IsInCutscene())
            return false;

        // Switching recalculates the menus, which can move the list.
        int optionID = GetOptionID(slot);
        if (!autoHandle || SwitchProfile(optionID))
            TaleGame.RunActionListAsset(actionListOnClick, parameterID, optionID);
        return base.ProcessClick(menu, slot, mouseState);
    }

    protected override int CountSlots() => fixedOption ? 1 : Math.Min(MaxSlotsForOffset, maxSlots);

    private bool SwitchProfile(int optionID) =>
        fixedOption ? Options.SwitchProfileID(optionID) : KickStarter.options.SwitchProfile(optionID, showActive);
}
