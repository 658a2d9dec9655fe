namespace TLW;

/// <summary>Lets action lists switch its object's collider on and off, by the messages "TurnOn" and "TurnOff".</summary>
public class _Collision : Component
{
    /// <summary>Also moves the object to or from the hotspot layer.</summary>
    public bool controlsObjectLayer = true;

    public void TurnOn() => Set(true, KickStarter.settingsManager.hotspotLayer);

    public void TurnOff() => Set(false, KickStarter.settingsManager.deactivatedLayer);

    private void Set(bool isOn, string layerName)
    {
        Component? collider = GameObject.Get<Collider3D>() ?? (Component?)GameObject.Get<Collider2D>();
        collider?.Enabled = isOn;
        if (controlsObjectLayer)
            GameObject.MoveToLayer(layerName);
    }
}
