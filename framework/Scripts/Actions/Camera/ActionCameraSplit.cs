/*
 * Puts the views of two game cameras on the screen together, or takes such a split away.
 * AssignValues resolves both cameras, and Run clears the split in place before it sets up an
 * overlay or two screen parts. Each path returns 0, so the list goes on without a wait.
 */
namespace TLW;

/// <summary>Shows two game cameras at once, side by side or one in a box over the other, or ends that.</summary>
public class ActionCameraSplit : Action
{
    public bool turnOff;
    public CameraSplitOrientation orientation;

    /// <summary>The top, left or underlying camera.</summary>
    public _Camera? cam1;
    public int constantID1;
    public int parameterID1 = -1;
    public float splitAmount1 = 0.49f;

    public _Camera? cam2;
    public int constantID2;
    public int parameterID2 = -1;
    public float splitAmount2 = 0.49f;

    /// <summary>Whether the first camera is the active one, through which the player interacts.</summary>
    public bool mainIsTopLeft;

    /// <summary>In fractions of the screen.</summary>
    public Rect overlayRect = new(0.5f, 0.5f, 0.5f, 0.5f);

    private _Camera? _first;
    private _Camera? _second;

    public override ActionCategory Category => ActionCategory.Camera;
    public override string Title => "Split-screen";
    public override string Description => "Shows two cameras at once.";

    public static ActionCameraSplit CreateNew_Overlay(_Camera underlayCamera, _Camera overlayCamera, Rect overlayRect) =>
        new()
        {
            orientation = CameraSplitOrientation.Overlay,
            cam1 = underlayCamera,
            cam2 = overlayCamera,
            overlayRect = overlayRect,
        };

    /// <summary>
    /// Leaves orientation at its default, which stands for top and bottom; CreateNew_SideBySide
    /// builds on this and changes the orientation alone.
    /// </summary>
    public static ActionCameraSplit CreateNew_AboveAndBelow(
        _Camera topCamera,
        _Camera bottomCamera,
        bool topIsActive = true,
        float topCameraSpace = 0.49f,
        float bottomCameraSpace = 0.49f
    ) =>
        new()
        {
            cam1 = topCamera,
            cam2 = bottomCamera,
            mainIsTopLeft = topIsActive,
            splitAmount1 = topCameraSpace,
            splitAmount2 = bottomCameraSpace,
        };

    public static ActionCameraSplit CreateNew_SideBySide(
        _Camera leftCamera,
        _Camera rightCamera,
        bool leftIsActive = true,
        float leftCameraSpace = 0.49f,
        float rightCameraSpace = 0.49f
    )
    {
        ActionCameraSplit action = CreateNew_AboveAndBelow(
            leftCamera,
            rightCamera,
            leftIsActive,
            leftCameraSpace,
            rightCameraSpace
        );
        action.orientation = CameraSplitOrientation.Vertical;
        return action;
    }

    public override void AssignValues(List<ActionParameter>? parameters)
    {
        _first = AssignFile(parameters, parameterID1, constantID1, cam1);
        _second = AssignFile(parameters, parameterID2, constantID2, cam2);
    }

    public override float Run()
    {
        if (KickStarter.mainCamera is not { } mainCamera)
            return 0;
        // Done before the checks, so turnOff needs nothing further, and a missing camera also ends
        // the old split.
        mainCamera.RemoveSplitScreen();
        if (turnOff || !_first.Alive() || !_second.Alive())
            return 0;

        if (orientation == CameraSplitOrientation.Overlay)
        {
            // The first camera lies underneath and the second goes in the box; mainIsTopLeft and
            // the split amounts play no part here.
            mainCamera.SetBoxOverlay(_first, _second, overlayRect);
            return 0;
        }
        // Together the parts may not exceed the screen: 0.7 and 0.49 become 0.7 and 0.3, while
        // twice 0.49 stays as it is and leaves 0.02 over.
        splitAmount2 = MathF.Min(splitAmount2, 1 - splitAmount1);
        // The active camera is passed first, together with its own share, and the flag tells which
        // side it is on. With shares of 0.6 and 0.4 and the second camera active, the call gets
        // the second camera, the first, false, 0.4 and 0.6.
        if (mainIsTopLeft)
            mainCamera.SetSplitScreen(_first, _second, orientation, true, splitAmount1, splitAmount2);
        else
            mainCamera.SetSplitScreen(_second, _first, orientation, false, splitAmount2, splitAmount1);
        return 0;
    }
}
