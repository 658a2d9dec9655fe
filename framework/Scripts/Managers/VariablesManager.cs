namespace TLW;

/// <summary>The definitions of the global variables and their presets, shared pop-up labels, and timers.</summary>
public class VariablesManager : DataAsset
{
    public List<GVar> vars = [];
    public List<VarPreset> varPresets = [];
    public bool updateRuntime = true; // for authoring tools; not read at run time
    public List<PopUpLabelData> popUpLabelData = [];
    public List<Timer> timers = [];

    public GVar? GetVariable(int id) => vars.WithID(id);

    public GVar? GetVariable(string name) => vars.WithLabel(name);

    public Timer? GetTimer(int id)
    {
        foreach (Timer timer in timers)
            if (timer.ID == id)
                return timer;
        return null;
    }

    /// <summary>A shared label set; null for IDs of 0 and below, which mean a variable's own labels.</summary>
    public PopUpLabelData? GetPopUpLabelData(int ID)
    {
        if (ID <= 0)
            return null;
        foreach (PopUpLabelData labels in popUpLabelData)
            if (labels.ID == ID)
                return labels;
        return null;
    }
}
