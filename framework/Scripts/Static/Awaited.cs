/*
 * Gives callers empty methods and default values as extension members, so that their calls compile
 * and run without effect. The compiler prefers an instance member that fits the call, so declaring
 * one on the class itself takes over without a change to the callers.
 */
namespace TLW;

/// <summary>Stands in for members of classes that are still being written; real members win over these.</summary>
public static class Awaited
{
    extension(EventManager events)
    {
        // Hands the message back unchanged, so a caller that uses the result carries on with its
        // own message.
        public object Call_OnDebugLog(object message, DebugLogType type, FerrowObject? context, bool isDisplayed) => message;
        public void Call_OnSetPlayer(Player player) { }
        public void Call_OnManuallySwitchTLW(bool on) { }
        public void Call_OnRestartGame() { }
        public void Call_OnChangeGameState(GameState from, GameState to) { }
        public void Call_OnRegisterHotspot(Hotspot hotspot, bool on) { }
        public void Call_OnTurnHotspot(Hotspot hotspot, bool on) { }
        public void Call_OnStopSound(Sound sound, AudioSource source, AudioClip? clip, float fadeTime) { }
        public void Call_OnInitialiseScene() { }
        public void Call_OnAfterChangeScene(LoadingGame loadingGame) { }
    }

    extension(VariablesManager manager)
    {
        // Builds a new empty list on each access, so a loop over it does nothing and an added
        // timer is not kept.
        public List<Timer> timers => [];
    }

    extension(GVar variable)
    {
        public int id => 0;
    }

    extension(Timer timer)
    {
        public void Update() { }
        public void SetDefaultState() { }
    }

    extension(RuntimeVariables variables)
    {
        public void TransferFromManager() { }
        public void OnInitPersistentEngine() { }
    }

    extension(LocalVariables variables)
    {
        public void OnInitGameEngine() { }
    }
}
