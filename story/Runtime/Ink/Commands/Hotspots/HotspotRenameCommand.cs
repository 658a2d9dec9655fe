/*
 * Binding finds the component on the hotspot's object whose name equals the given text, and
 * running passes its label and line ID to the hotspot.
 */
namespace Corvel;

/// <summary><c>$hotspotRename(hotspot, name)</c> gives a hotspot the label of one of its <see cref="HotspotRename"/> components.</summary>
public sealed class HotspotRenameCommand : InkCommand
{
    private Hotspot _hotspot = null!;
    private HotspotRename _hotspotRename = null!;

    protected override void BindInk()
    {
        _hotspot = NextRequiredHotspot();
        string name = NextString();
        // Without a hotspot, or with a name that is a runtime value, the search is left out and
        // the field stays unset.
        if (_hotspot is null || isLastParamRuntimeValue)
            return;

        _hotspotRename = Find.Components<HotspotRename>(_hotspot.GameObject, throwOnFail: false)
            .AtMostOne(rename => rename.name == name, $"HotspotRename \"{name}\" on hotspot \"{_hotspot.Name}\"")
            ?? throw new InkException(
                $"No HotspotRename component found on hotspot \"{_hotspot.Name}\" matching name \"{name}\"",
                _hotspot
            );
    }

    protected override float RunInk(ActionCustomRunInk inkAction)
    {
        _hotspot.SetName(_hotspotRename.newHotspotLabel, _hotspotRename.lineID);
        return defaultPauseTime;
    }
}
