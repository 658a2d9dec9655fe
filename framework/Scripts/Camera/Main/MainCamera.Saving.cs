/*
 * Copies the view into a PlayerData record and restores it from there. SaveData fills the record
 * it is given and returns that same one, with cameras stored as Constant ID numbers. LoadData ends
 * any split screen and shake, attaches the saved camera through LoadView unless a running
 * transition may go on, and then restores the navigation cameras and the split screen.
 */
namespace TLW;

/// <summary>Saves and restores the view, in each player's record.</summary>
public partial class MainCamera
{
    public PlayerData SaveData(PlayerData playerData)
    {
        // Without a live camera, the number already in the record stays.
        if (lastNavCamera.Alive())
            playerData.lastNavCamera = GetConstantID(lastNavCamera);
        if (lastNavCamera2.Alive())
            playerData.lastNavCamera2 = GetConstantID(lastNavCamera2);
        SaveShake(playerData);
        SaveView(playerData);
        _splitScreen.SaveData(playerData);
        return playerData;
    }

    /// <summary>
    /// Restores the view from a record. A transition to that same camera continues, unless the view is set to snap or a saved
    /// game is being loaded.
    /// </summary>
    public void LoadData(PlayerData playerData, bool snapCamera = true)
    {
        // Comes before the comparison with attachedCamera below, because ending a box overlay
        // attaches the underlay's camera.
        if (_splitScreen.IsOn)
            RemoveSplitScreen();
        StopShaking();
        if (playerData.shakeIntensity > 0 && playerData.shakeDuration > 0)
        {
            // The record holds no curve, so a restored shake decays linearly.
            Shake(playerData.shakeIntensity, playerData.shakeDuration, (CameraShakeEffect)playerData.shakeEffect);
        }

        _Camera? camera = ConstantID.GetComponent<_Camera>(playerData.gameCamera);
        // A saved camera that is not found counts as the same one.
        bool keepsTransition =
            IsInTransition()
            && !snapCamera
            && KickStarter.saveSystem.loadingGame == LoadingGame.No
            && (camera == null || camera == attachedCamera);
        if (!keepsTransition)
            LoadView(camera, playerData, snapCamera);

        // SetGameCamera calls RememberGameplayCamera, so these are assigned after LoadView to let
        // the record's values stand.
        lastNavCamera = ConstantID.GetComponent<_Camera>(playerData.lastNavCamera);
        lastNavCamera2 = ConstantID.GetComponent<_Camera>(playerData.lastNavCamera2);
        _splitScreen.LoadData(playerData);
    }

    private void LoadView(_Camera? camera, PlayerData playerData, bool snapCamera)
    {
        ResetMoving();
        if (KickStarter.settingsManager.playerSwitching == PlayerSwitching.DoNotAllow)
        {
            // For a scene without game cameras; an attached one takes over at once.
            Transform.Position = new Vector3(playerData.mainCameraLocX, playerData.mainCameraLocY, playerData.mainCameraLocZ);
            Transform.Angles = new Vector3(playerData.mainCameraRotX, playerData.mainCameraRotY, playerData.mainCameraRotZ);
            Camera.ResetProjection();
        }

        // No transition time is passed, so this is a cut either way; snapCamera only decides
        // whether MoveCameraInstant is called. With false, the camera already attached is left
        // where it is, but a different one is still moved. SnapToAttached does nothing without an
        // attached camera, which leaves the position set above.
        if (camera != null)
            SetGameCamera(camera, snapCamera: snapCamera || camera != attachedCamera);
        else if (KickStarter.settingsManager.movementMethod == MovementMethod.FirstPerson)
            SetFirstPerson();
        else
            SnapToAttached();
    }

    /// <summary>In a first-person game the player's camera is found through the player, so it needs no Constant ID.</summary>
    private static int GetConstantID(_Camera camera)
    {
        bool isFirstPerson =
            KickStarter.settingsManager.movementMethod == MovementMethod.FirstPerson && camera is FirstPersonCamera;
        return Serializer.GetConstantID(camera.GameObject, !isFirstPerson);
    }

    private void SaveShake(PlayerData playerData)
    {
        // An intensity can be below zero, and _LateUpdate ends such a shake only while the game is
        // not paused, so it is ended here before the values are read.
        if (!IsShaking())
            StopShaking();
        playerData.shakeIntensity = _shake.Intensity;
        playerData.shakeDuration = IsShaking() ? _shake.Duration : 0;
        playerData.shakeEffect = IsShaking() ? (int)_shake.Effect : 0;
    }

    /// <summary>
    /// Reads the game camera's own transform, so neither a shake nor a half-finished transition
    /// gets into the record.
    /// </summary>
    private void SaveView(PlayerData playerData)
    {
        Transform view = Transform;
        if (attachedCamera is { } camera)
        {
            view = camera.Transform;
            playerData.gameCamera = GetConstantID(camera);
            if (camera.GameObject.Scene != GameObject.Scene && !camera.GameObject.IsPersistent())
            {
                TLWDebug.LogWarning($"Cannot save the active camera '{camera.Name}' as it is not in the active scene.", camera);
            }
        }
        Vector3 position = view.Position,
            angles = view.Angles;
        playerData.mainCameraLocX = position.X;
        playerData.mainCameraLocY = position.Y;
        playerData.mainCameraLocZ = position.Z;
        playerData.mainCameraRotX = angles.X;
        playerData.mainCameraRotY = angles.Y;
        playerData.mainCameraRotZ = angles.Z;
    }
}
