/*
 * Passes the ID of the newly active profile on to Run at a switch. There is no filter, so a
 * listener that wants one profile must compare the ID itself.
 */
namespace TLW;

/// <summary>Another profile becomes the active one.</summary>
public class EventSaveProfile : EventBase
{
    public override string EventName => "OnSwitchProfile";

    public override ParameterReference[] GetParameterReferences() => [new(ParameterType.Integer, "Profile ID")];

    public override void Register() => EventManager.OnSwitchProfile += OnSwitchProfile;

    public override void Unregister() => EventManager.OnSwitchProfile -= OnSwitchProfile;

    private void OnSwitchProfile(int profileID) => Run(profileID);
}
