using System.Collections;

namespace TLW;

/// <summary>The cameras of normal gameplay, which cutscenes return to: the last two that were used, or the first-person one.</summary>
public partial class MainCamera
{
    // The game cameras last used during gameplay, the latest first
    public _Camera? lastNavCamera;
    public _Camera? lastNavCamera2;

    /// <summary>The game camera to return to: the latest gameplay camera, or the one before if the latest is attached.</summary>
    public _Camera? GetLastGameplayCamera()
    {
        if (!lastNavCamera.Alive())
        {
            TLWDebug.LogWarning("Could not get the last gameplay camera - was it previously set?");
            return null;
        }
        return lastNavCamera2.Alive() && attachedCamera == lastNavCamera ? lastNavCamera2 : lastNavCamera;
    }

    /// <summary>Attaches the player's first-person camera.</summary>
    public void SetFirstPerson()
    {
        if (KickStarter.player is not { } player)
        {
            TLWDebug.LogWarning("Cannot set first-person camera because no Player can be found!");
            return;
        }
        _Camera? eyes = player.FirstPersonCamera.OrNull()?.GameObject.Get<_Camera>();

        // A switch outside gameplay calls this again a frame later, which would cut in every frame of a conversation.
        if (eyes != attachedCamera || KickStarter.stateHandler.gameState != GameState.DialogOptions)
            SetGameCamera(eyes);
        UpdateLastGameplayCamera();
    }

    private void RememberGameplayCamera()
    {
        if (KickStarter.stateHandler.IsInGameplay())
            UpdateLastGameplayCamera();
        else
            StartRoutine(RememberNextFrame());
    }

    /// <summary>Waits a frame, because the cutscene that switched the camera may end with that action.</summary>
    private IEnumerator RememberNextFrame()
    {
        yield return null;
        OnEnterGameState(KickStarter.stateHandler.gameState);
    }

    private void OnEnterGameState(GameState gameState)
    {
        SettingsManager settings = KickStarter.settingsManager;
        bool isNormal = gameState == GameState.Normal,
            isInConversation = gameState == GameState.DialogOptions;

        if (isNormal || isInConversation && settings.allowGameplayDuringConversations)
            UpdateLastGameplayCamera();
        if (settings.movementMethod != MovementMethod.FirstPerson)
            return;
        if (isNormal || isInConversation && settings.useFPCamDuringConversations)
            SetFirstPerson();
    }

    private void UpdateLastGameplayCamera()
    {
        if (attachedCamera is not { } camera)
            return;
        if (camera != lastNavCamera)
            lastNavCamera2 = lastNavCamera;
        lastNavCamera = camera;
    }
}
