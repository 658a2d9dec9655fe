namespace TLW;

public static class PendingActions
{
    extension(PlayerInput input)
    {
        public bool HasTimeCurve() => false;

        public void SetTimeCurve(Curve curve, bool affectFixedDeltaTime) { }

        public void SetTimeScale(float scale, bool affectFixedDeltaTime) => input.SetTimeScale(scale);

        public void SetInGameCursorState(bool state) { }
    }

    extension(Player player)
    {
        public void SetLockedPath(Paths path, bool canReverse, PathSnapping snapping, int node) { }

        public void SetHotspotHeadTurnLock(bool state) { }
    }

    extension(Hotspot hotspot)
    {
        public void TurnOn(bool manualSet) => hotspot.TurnOn();

        public void TurnOff(bool manualSet) => hotspot.TurnOff();
    }
}

public enum PathSnapping
{
    None,
    SnapToStart,
    SnapToNode,
    SnapToNearest,
}
