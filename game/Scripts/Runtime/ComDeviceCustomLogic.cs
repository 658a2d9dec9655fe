/*
 * Swaps the current player's speech colour and speech menu placement while the device state is on.
 * Start subscribes to the events; OnStateChanged then takes a snapshot of the player, unless one
 * is held, and applies one of its two sets of values. Reset applies the original set and drops the
 * snapshot.
 */
using Corvel;

namespace Veskar;

/// <summary>While the story's "ComDevice" state is on, the current player speaks in the device's colour and from its position.</summary>
public sealed class ComDeviceCustomLogic
{
    public const string ComDeviceStateName = "ComDevice";
    public const string OrgSpeakPositionName = "ParloSpeechPos";
    public const string ComDeviceSpeakPositionName = "ComDeviceSpeakPosition";

    /// <summary>
    /// Red 161, green 216 and blue 52 of 255, scaled to the range 0 to 1.
    /// </summary>
    private static readonly Color _comDeviceSpeakColor = new(0xA1 / 255f, 0xD8 / 255f, 0x34 / 255f);

    private StoredValues? _stored;

    public void Start()
    {
        // The snapshot refers to the player and its child transforms, so it is given up before a
        // scene change or a load can replace them.
        EventManager.OnBeforeChangeScene += _ => Reset();
        EventManager.OnBeforeLoading += _ => Reset();
        StateCommand.StateChanged += OnStateChanged;
    }

    public void EnsureValuesStored()
    {
        // A second capture while the device colour is applied would record that colour as the
        // original.
        if (_stored is not null)
            return;
        Player player = PlayerUtils.CurrentPlayer;
        _stored = new StoredValues(
            player,
            player.speechColor,
            FindPosition(player, OrgSpeakPositionName, "original"),
            FindPosition(player, ComDeviceSpeakPositionName, "com device")
        );
    }

    /// <summary>Acts on the player whose values are stored, who after a player switch is no longer the current one.</summary>
    public void UpdateSpeakerValues(bool isComDevice)
    {
        if (_stored is null)
            return;
        _stored.Speaker.speechColor = isComDevice ? _comDeviceSpeakColor : _stored.OrgSpeakColor;
        _stored.Speaker.speechMenuPlacement = isComDevice ? _stored.ComDeviceSpeakPos : _stored.OrgSpeakPos;
    }

    public void Reset()
    {
        UpdateSpeakerValues(isComDevice: false);
        _stored = null;
    }

    private static Transform FindPosition(Player player, string childName, string kind) =>
        player.Transform.Find(childName)
        ?? throw new InvalidOperationException($"Couldn't find {kind} speak position \"{childName}\" on character {player.Name}");

    private void OnStateChanged(string state, bool isActive)
    {
        if (state != ComDeviceStateName)
            return;
        // After a player switch the former player gets his values back before the new one is
        // captured. With nothing stored, Reset changes nothing.
        if (_stored?.Speaker != KickStarter.player)
            Reset();
        EnsureValuesStored();
        UpdateSpeakerValues(isActive);
    }

    private sealed record StoredValues(Player Speaker, Color OrgSpeakColor, Transform OrgSpeakPos, Transform ComDeviceSpeakPos);
}
