/*
 * Copies the main camera's state into a PlayerData and back: the game camera and its place, the
 * navigation cameras, the shake and the split screen. Cameras are stored as Constant IDs and
 * looked up again on loading, so a lookup can come back empty. LoadData first clears the present
 * split screen and shake, then settles the attached camera, and rebuilds the split screen last,
 * because an overlay is set up with the attached camera.
 */
namespace TLW;

/// <summary>Saves and restores the view, in each player's record.</summary>
public partial class MainCamera
{
    public PlayerData SaveData(PlayerData playerData)
    {
        if (lastNavCamera.Alive())
            playerData.lastNavCamera = GetConstantID(lastNavCamera);
        if (lastNavCamera2.Alive())
            playerData.lastNavCamera2 = GetConstantID(lastNavCamera2);
        SaveShake(playerData);
        SavePlace(playerData);
        SaveSplitScreen(playerData);
        return playerData;
    }

    /// <summary>
    /// Restores the view from a record. A transition to that same camera continues, unless the view is set to snap or a saved
    /// game is being loaded.
    /// </summary>
    public void LoadData(PlayerData playerData, bool snapCamera = true)
    {
        if (_isSplitScreen)
            RemoveSplitScreen();
        StopShaking();
        if (playerData.shakeIntensity > 0 && playerData.shakeDuration > 0)
        {
            Shake(playerData.shakeIntensity, playerData.shakeDuration, (CameraShakeEffect)playerData.shakeEffect);
        }

        _Camera? camera = ConstantID.GetComponent<_Camera>(playerData.gameCamera);
        // A record without a camera also lets a running transition continue. snapCamera defaults
        // to true, so a caller must pass false for this to happen.
        bool goesOn =
            IsInTransition()
            && !snapCamera
            && KickStarter.saveSystem.loadingGame == LoadingGame.No
            && (camera == null || camera == attachedCamera);
        if (!goesOn)
            ReturnTo(camera, playerData, snapCamera);

        lastNavCamera = ConstantID.GetComponent<_Camera>(playerData.lastNavCamera);
        lastNavCamera2 = ConstantID.GetComponent<_Camera>(playerData.lastNavCamera2);
        if (playerData.isSplitScreen)
            LoadSplitScreen(playerData);
    }

    private void ReturnTo(_Camera? camera, PlayerData playerData, bool snapCamera)
    {
        ResetMoving();
        if (KickStarter.settingsManager.playerSwitching == PlayerSwitching.DoNotAllow)
        {
            // For a scene without game cameras; an attached one takes over at once.
            Transform.Position = new Vector3(playerData.mainCameraLocX, playerData.mainCameraLocY, playerData.mainCameraLocZ);
            Transform.Angles = new Vector3(playerData.mainCameraRotX, playerData.mainCameraRotY, playerData.mainCameraRotZ);
            Camera.ResetProjection();
        }

        // A camera other than the attached one is snapped to even if the caller passed false; that
        // choice counts only for a return to the same camera.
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
        bool isInHead = KickStarter.settingsManager.movementMethod == MovementMethod.FirstPerson && camera is FirstPersonCamera;
        return Serializer.GetConstantID(camera.GameObject, !isInHead);
    }

    private void SaveShake(PlayerData playerData)
    {
        // A shake that is over must not leave an intensity in the record. During a shake, the
        // current intensity is saved with the full duration: a shake of 0.8 over 4 seconds,
        // halfway through and without a curve, is stored as about 0.4 and 4.
        if (!IsShaking())
            StopShaking();
        playerData.shakeIntensity = ViewShake.Intensity;
        playerData.shakeDuration = IsShaking() ? ViewShake.Duration : 0;
        playerData.shakeEffect = IsShaking() ? (int)ViewShake.Effect : 0;
    }

    private void SavePlace(PlayerData playerData)
    {
        // The attached camera's place is preferred to the main camera's own, which can be in the
        // middle of a transition or offset by a shake.
        Transform place = Transform;
        if (attachedCamera is { } camera)
        {
            place = camera.Transform;
            playerData.gameCamera = GetConstantID(camera);
            // This only warns; the ID and the place are saved all the same. A persistent camera is
            // exempt, as it is not tied to one scene.
            if (camera.GameObject.Scene != GameObject.Scene && !camera.GameObject.IsPersistent())
            {
                TLWDebug.LogWarning($"Cannot save the active camera '{camera.Name}' as it is not in the active scene.", camera);
            }
        }
        Vector3 position = place.Position,
            angles = place.Angles;
        playerData.mainCameraLocX = position.X;
        playerData.mainCameraLocY = position.Y;
        playerData.mainCameraLocZ = position.Z;
        playerData.mainCameraRotX = angles.X;
        playerData.mainCameraRotY = angles.Y;
        playerData.mainCameraRotZ = angles.Z;
    }

    private void SaveSplitScreen(PlayerData playerData)
    {
        // With the split screen off, only this flag is written and the other fields keep their old
        // values, so LoadData tests the flag before it reads them.
        playerData.isSplitScreen = _isSplitScreen;
        if (!_isSplitScreen)
            return;

        bool isOverlay = _splitOrientation == CameraSplitOrientation.Overlay;
        // An all-zero box marks a split into halves, and any other box an overlay; LoadSplitScreen
        // tells them apart by this alone.
        Rect box = isOverlay ? _overlayRect : default;
        playerData.overlayRectX = box.X;
        playerData.overlayRectY = box.Y;
        playerData.overlayRectWidth = box.Width;
        playerData.overlayRectHeight = box.Height;
        playerData.splitIsVertical = _splitOrientation == CameraSplitOrientation.Vertical;
        playerData.isTopLeftSplit = !isOverlay && _isTopLeftSplit;
        // Holds the main camera's render order for an overlay and its fraction of the area
        // otherwise, so check the kind of split before using the value.
        playerData.splitAmountMain = isOverlay ? _orderWithoutOverlay : _splitAmountMain;
        playerData.splitAmountOther = isOverlay ? 0 : _splitAmountOther;
        playerData.splitCameraID = _splitCamera.OrNull()?.GameObject.Get<ConstantID>()?.constantID ?? 0;
    }

    private void LoadSplitScreen(PlayerData playerData)
    {
        if (ConstantID.GetComponent<_Camera>(playerData.splitCameraID) is not { } other)
        {
            TLWDebug.LogWarning(
                $"Cannot restore the split screen because its second camera, with Constant ID = {playerData.splitCameraID}, was not found.",
                this
            );
            // The split screen stays off, as LoadData has already removed an earlier one.
            return;
        }

        Rect box = new(
            playerData.overlayRectX,
            playerData.overlayRectY,
            playerData.overlayRectWidth,
            playerData.overlayRectHeight
        );
        if (box != default)
        {
            SetBoxOverlay(other, attachedCamera, box, false);
            return;
        }
        CameraSplitOrientation orientation = playerData.splitIsVertical
            ? CameraSplitOrientation.Vertical
            : CameraSplitOrientation.Horizontal;
        StartSplitScreen(other, orientation, playerData.isTopLeftSplit, playerData.splitAmountMain, playerData.splitAmountOther);
    }
}
