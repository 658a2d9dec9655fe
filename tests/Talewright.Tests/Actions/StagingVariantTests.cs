/*
 * Plays one row of a table per test case and compares what the scene then shows with a fixed text.
 * A row holds the expected reading, a function that builds the actions and a function that looks
 * at the result. The test method looks a row up by its key, plays its actions through PlayCutscene
 * with one of three skip timings, waits for scene loading to end and only then looks. The same
 * expected text serves for all three timings, so a skipped action has to leave what a played one
 * leaves. Both functions run inside the test, because they search the scene that the base class
 * opens for each case.
 */
using static TLW.Tests.TestCutscenes;

namespace TLW.Tests;

/// <summary>The less common modes of the actions on characters, objects, cameras and the scene, played and skipped.</summary>
public class StagingVariantTests : WorkshopTest
{
    /// <summary>
    /// Shared by all cases and built once, so an entry must not look up scene objects outside its
    /// lambdas: they would belong to a scene that a later case no longer uses. The expected text is
    /// what string interpolation makes of the looked-at value. A null therefore reads as nothing,
    /// and a tuple reads with its brackets, as in "(, False)".
    /// </summary>
    private static readonly Dictionary<string, ActionRow> _rows = new()
    {
        ["stop on a path"] = new(
            "False",
            () =>
                [
                    ActionCharMove.CreateNew_NewPath(Ben, Get<Paths>("Loop")),
                    ActionCharMove.CreateNew_StopMoving(Ben, stopInstantly: true),
                ],
            () => Ben.IsMovingAlongPath()
        ),
        ["resume a path"] = new(
            "Loop",
            () =>
                [
                    ActionCharMove.CreateNew_NewPath(Ben, Get<Paths>("Loop")),
                    ActionPause.CreateNew(0.2f),
                    ActionCharMove.CreateNew_StopMoving(Ben),
                    ActionCharMove.CreateNew_ResumeLastPath(Ben),
                ],
            () => Ben.GetPath()?.Name
        ),
        ["resume a path that was walked to its end"] = new(
            "(, False)",
            () =>
                [
                    new ActionCharMove
                    {
                        // willWait holds the list until the walk is over, so the stop and the
                        // resume that follow meet a path already walked to its end. The second
                        // walk waits too, which gives a wrongly resumed path time to show.
                        // Expected are no path, which formats as nothing, and a state other than
                        // Move.
                        charToMove = Ben,
                        movePath = Get<Paths>("Round"),
                        willWait = true,
                    },
                    ActionCharMove.CreateNew_StopMoving(Ben),
                    new ActionCharMove
                    {
                        charToMove = Ben,
                        movePathMethod = MovePathMethod.ResumeLastSetPath,
                        willWait = true,
                    },
                ],
            () => (Ben.GetPath(), Ben.charState == CharState.Move)
        ),
        ["join a path at a node"] = new(
            "-3 2 0",
            () =>
                [
                    new ActionCharMove
                    {
                        // Node indices count from zero, so 1 is the second node. Because the
                        // action waits, the position is read after the walk has ended and not
                        // right after the teleport. Rounding to whole units absorbs the small
                        // distance by which a character may miss its goal.
                        charToMove = Ben,
                        movePath = Get<Paths>("Round"),
                        movePathNode = MovePathNode.Specific,
                        nodeIndex = 1,
                        doTeleport = true,
                        willWait = true,
                    },
                ],
            () => Text(Ben.Transform.Position, digits: 0)
        ),
        ["strike a pose and walk off"] = new(
            "Idle",
            () =>
                [
                    ActionCharAnim.CreateNew_SpritesFerrow_PlayCustom(Ben, "walk_D", returnToIdleAfter: false),
                    ActionCharPathFind.CreateNew(Ben, Get<Marker>("Bench")),
                ],
            () => Ben.charState
        ),
        ["face as a marker does"] = new(
            "L",
            () => [ActionCharFace.CreateNew_BodyFace(Ben, Scenes.Find("Bench")!, useObjectRotation: true, waitUntilFinish: true)],
            () => Ben.spriteDirection
        ),
        ["face a side of the screen"] = new(
            "R",
            () => [ActionCharFaceDirection.CreateNew(Ben, CharDirection.Right, waitUntilFinish: true)],
            () => Ben.spriteDirection
        ),
        ["stop looking"] = new(
            "None",
            () =>
                [
                    ActionCharFace.CreateNew_HeadTurn(Ben, Crate.GameObject),
                    ActionCharFace.CreateNew_HeadStop(Ben, isInstant: true),
                ],
            () => Ben.headFacing
        ),
        ["stop following"] = new(
            "",
            () => [ActionCharFollow.CreateNew_Start(Ben, KickStarter.player!, 1, 9), ActionCharFollow.CreateNew_Stop(Ben)],
            () => Ben.GetFollowTarget()?.Name
        ),
        ["drop what is held"] = new(
            "",
            () =>
                [
                    ActionParent.CreateNew_SetParent(Scenes.Find("Hand")!, Ben.Transform),
                    ActionCharHold.CreateNew(Ben, Crate.GameObject, Hand.Right),
                    new ActionCharHold
                    {
                        _char = Ben,
                        hand = Hand.Right,
                        charHoldMethod = CharHoldMethod.DropObject,
                    },
                ],
            () => Crate.Parent?.Name
        ),
        ["scale by"] = new(
            "2 2 2",
            () => [ActionTransform.CreateNew_ScaleBy(Get<Moveable>("Crate"), Vector3.One, 0.2f, waitUntilFinish: true)],
            () => Text(Crate.Scale)
        ),
        ["rotate about one axis"] = new(
            "0 0 90",
            () => [ActionTransform.CreateNew_RotateBy(Get<Moveable>("Crate"), new(0, 0, 90), 0.2f, waitUntilFinish: true)],
            () => Text(Crate.Angles)
        ),
        ["teleport beside an object"] = new(
            "4 4 0",
            () =>
                [
                    new ActionTeleport
                    {
                        // No teleporter is set, so the destination is worked out from the Bench
                        // alone and not from a marker.
                        obToMove = Crate.GameObject,
                        positionRelativeTo = PositionRelativeTo.RelativeToGameObject,
                        relativeGameObject = Scenes.Find("Bench"),
                    },
                ],
            () => Text(Crate.Position)
        ),
        ["teleport by a variable"] = new(
            "4 3 0",
            () =>
                [
                    new ActionTeleport
                    {
                        // The result is a sum. The crate starts at 4 0 0, as the row that starts a
                        // list in its middle shows, and variable 1 holds 0 3 0, as the row that
                        // moves to a variable shows. Together they give 4 3 0, so the variable
                        // acts as an offset here and not as the destination.
                        obToMove = Crate.GameObject,
                        positionRelativeTo = PositionRelativeTo.VectorVariable,
                        variableLocation = VariableLocation.Local,
                        vectorVarID = 1,
                    },
                ],
            () => Text(Crate.Position)
        ),
        ["teleport to a marker that then moves"] = new(
            "9 0 0",
            () =>
                [
                    ActionTeleport.CreateNew(Crate.GameObject, Get<Marker>("Outside")),
                    ActionTeleport.CreateNew(Scenes.Find("Outside")!, Get<Marker>("Bench")),
                ],
            () => Text(Crate.Position)
        ),
        ["move to a marker that then moves"] = new(
            "9 0 0",
            () =>
                [
                    ActionTransform.CreateNew(Get<Moveable>("Crate"), Get<Marker>("Outside"), transitionTime: 0),
                    ActionTeleport.CreateNew(Scenes.Find("Outside")!, Get<Marker>("Bench")),
                ],
            () => Text(Crate.Position)
        ),
        ["move to a variable that then changes"] = new(
            "0 3 0",
            () =>
                [
                    new ActionTransform
                    {
                        // The next action overwrites the same variable with 1 1 1. Reading 0 3 0
                        // afterwards shows that the move keeps the value the variable had when the
                        // move ran. Had it been looked up again at the end of the list or during
                        // the skip, the crate would stand at 1 1 1.
                        linkedProp = Get<Moveable>("Crate"),
                        setVectorMethod = SetVectorMethod.FromVector3Variable,
                        variableLocation = VariableLocation.Local,
                        vectorVarID = 1,
                    },
                    ActionVarSet.CreateNew_Local(1, Vector3.One),
                ],
            () => Text(Crate.Position)
        ),
        ["add an object beside the player, who then leaves"] = new(
            "1 0 3",
            () =>
            {
                // The prefab is looked up by its asset path, and the null-forgiving mark means
                // that a wrong path fails only when the action is built or run.
                ActionInstantiate add = ActionInstantiate.CreateNew_Add(Assets.Find<GameObject>("Actions/Spark")!);
                // Set on the finished action, as the factory call above is given only the prefab.
                add.positionRelativeTo = PositionRelativeTo.RelativeToPlayer;
                // The player leaves after the object was added, so 1 0 3 must come from where the
                // player stood at that moment. The look uses Single, which throws if no Spark
                // exists or more than one. A skip that added the object a second time would fail
                // there.
                return [add, new ActionTeleport { isPlayer = true, teleporter = Get<Marker>("Bench") }];
            },
            () => Text(All<Transform>().Single(each => each.Name == "Spark").Position)
        ),
        ["move an object and attach it"] = new(
            "5 5 0",
            () =>
                [
                    ActionTransform.CreateNew_TranslateTo(Get<Moveable>("Crate"), new(5, 0, 0), inWorldSpace: false, 0),
                    ActionParent.CreateNew_SetParent(Crate.GameObject, Scenes.Find("Hand")!.Transform),
                    ActionTeleport.CreateNew(Scenes.Find("Hand")!, Get<Marker>("Bench")),
                ],
            () => Text(Crate.Position)
        ),
        ["detach an object that has been moved"] = new(
            "1 1 0",
            () =>
            {
                // Parenting happens while the actions are being built, before the cutscene starts,
                // so the crate already hangs on the hand whichever way the list is then played or
                // skipped.
                Crate.SetParent(Scenes.Find("Hand")!.Transform);
                // The move is in local space, to 1 0 0 under the hand. Clearing the parent has to
                // keep the place in the world, which reads 1 1 0 because of where the hand is. If
                // the local numbers were kept instead, the result would be 1 0 0.
                return
                [
                    ActionTransform.CreateNew_TranslateTo(Get<Moveable>("Crate"), new(1, 0, 0), inWorldSpace: false, 0),
                    ActionParent.CreateNew_ClearParent(Crate.GameObject),
                ];
            },
            () => Text(Crate.Position)
        ),
        ["record a rotation"] = new(
            "0 0 90",
            () =>
                [
                    ActionTransformRecord.CreateNew(
                        Scenes.Find("Bench")!,
                        TransformRecordType.Rotation,
                        true,
                        VariableLocation.Local,
                        1
                    ),
                ],
            () => Text(LocalVariables.GetVariable(1)!.Vector3Value)
        ),
        ["disable all blend shapes"] = new(
            "0",
            () =>
                [
                    ActionBlendShape.CreateNew_SetActiveKey(Get<Shapeable>("Crate"), 0, 0, 80),
                    ActionBlendShape.CreateNew_DisableAllKeys(Get<Shapeable>("Crate"), 0),
                ],
            () => Get<Shapeable>("Crate").GetWeight(4)
        ),
        ["end a highlight"] = new(
            "0",
            () =>
                [
                    ActionHighlight.CreateNew_SceneObject(Get<Highlight>("Crate"), HighlightType.Enable, isInstant: true),
                    ActionHighlight.CreateNew_SceneObject(Get<Highlight>("Crate"), HighlightType.Disable, isInstant: true),
                ],
            () => Get<Highlight>("Crate").GetHighlightIntensity()
        ),
        ["fade out and in"] = new(
            "0",
            () => [ActionFade.CreateNew(FadeType.fadeOut, -1), ActionFade.CreateNew(FadeType.fadeIn, 0.2f)],
            () => KickStarter.mainCamera!.GetFadeAlpha()
        ),
        ["fade out and crossfade"] = new(
            "0",
            () => [ActionFade.CreateNew(FadeType.fadeOut, -1), ActionCameraCrossfade.CreateNew(Get<_Camera>("Close"), 0.2f)],
            () => KickStarter.mainCamera!.GetFadeAlpha()
        ),
        ["overlay a camera"] = new(
            "(Close, 0.25)",
            () =>
                [ActionCameraSplit.CreateNew_Overlay(Get<_Camera>("Wide"), Get<_Camera>("Close"), new Rect(0, 0, 0.25f, 0.25f))],
            () => (KickStarter.mainCamera!.attachedCamera?.Name, MathF.Round(KickStarter.mainCamera.Camera.Viewport.Width, 2))
        ),
        ["change the navigation mesh"] = new(
            "Lawn",
            () =>
            {
                // The new mesh is a copy of the floor, made before the cutscene starts, so the
                // scene has a second navigation mesh to change to.
                GameObject lawn = Scenes.Find("Floor")!.Copy();
                // The look reads only the name of the current mesh, so the copy needs one that
                // differs from the floor's.
                lawn.Name = "Lawn";
                return [ActionNavMesh.CreateNew_ChangeDefaultNavMesh(lawn.Get<NavigationMesh>()!)];
            },
            () => KickStarter.sceneSettings.navMesh?.Name
        ),
        ["fill a hole again"] = new(
            "True",
            () =>
                [
                    ActionNavMesh.CreateNew_AddNavMeshHole(Get<PolygonCollider2D>("Pit")),
                    ActionNavMesh.CreateNew_RemoveNavMeshHole(Get<PolygonCollider2D>("Pit")),
                ],
            () => Get<Collider2D>("Floor").Contains(new Vector2(1.5f, 0))
        ),
        ["change the cutscene for loading"] = new(
            "fade",
            () => [ActionNavMesh.CreateNew_ChangeCutsceneOnLoad(Get<Cutscene>("fade"))],
            () => KickStarter.sceneSettings.cutsceneOnLoad?.Name
        ),
        ["add a scene and remove it"] = new(
            "0",
            () =>
                [
                    ActionSceneAdd.CreateNew_Add("Hall", false),
                    ActionPause.CreateNew(0.2f),
                    ActionSceneAdd.CreateNew_Remove("Hall"),
                ],
            () => KickStarter.sceneChanger.SubScenes.Count
        ),
        ["start a list in its middle"] = new(
            "(4 0 0, False)",
            () =>
            {
                // The inner list is built but not started, and it gets no pauses around it, since
                // only the list given to PlayCutscene is padded. Its indices are therefore exactly
                // those written here: 0 teleports the crate, 1 hides it.
                Cutscene other = NewCutscene([
                    ActionTeleport.CreateNew(Crate.GameObject, Get<Marker>("Outside")),
                    ActionVisible.CreateNew(Crate.GameObject, VisState.Invisible),
                ]);
                // Starting at 1 leaves out the teleport. The crate stays at 4 0 0 with its
                // renderer disabled; a start at 0 would put it at 9 0 0, the place of the marker
                // Outside.
                return [ActionRunActionList.CreateNew(other, startingActionIndex: 1)];
            },
            () => (Text(Crate.Position), Get<Renderer>("Crate").Enabled)
        ),
        ["kill an asset"] = new(
            "0",
            () =>
            {
                // A pause of 60 seconds far outlasts the cutscene, so the asset cannot have ended
                // by itself when the running lists are counted. Zero can then only mean that it
                // was stopped.
                ActionListAsset asset = new()
                {
                    actions = [ActionPause.CreateNew(60)],
                    actionListType = ActionListType.RunInBackground,
                };
                // Started here, before the cutscene, so that the stop action finds the asset
                // running even when the cutscene is skipped at once.
                asset.Interact();
                return [ActionStopActionList.CreateNew(asset)];
            },
            () => KickStarter.actionListAssetManager.ActiveLists.Count(record => record.IsRunning())
        ),
    };

    /// <summary>
    /// Every key is combined with each listed timing, so a new row gets its three cases without
    /// further work. Only the key is passed as test data, and the test fetches the delegates from
    /// the table. During is not among the timings, so no row is skipped halfway through its own
    /// actions.
    /// </summary>
    public static MatrixTheoryData<string, Skipped> Cases => new(_rows.Keys, [Skipped.Never, Skipped.Before, Skipped.After]);

    /// <summary>
    /// With Before, the skip comes during the opening pause and the row's actions have not yet run.
    /// With After, they have run normally and the closing pause is running, so the skip must not
    /// apply them again: the row that rotates by 90 would otherwise read 180.
    /// </summary>
    [Theory]
    [MemberData(nameof(Cases))]
    public void An_action_has_its_effect(string name, Skipped skipped)
    {
        ActionRow row = _rows[name];
        // The actions are built anew for each case, after the scene has been opened. They keep
        // running state of their own and the list around them is changed by PlayCutscene, so they
        // must not be shared between cases.
        Run.PlayCutscene(NewCutscene(row.Actions()), skipped);
        // A scene can still be loading after the list that asked for it has ended. Without this
        // wait, the count of added scenes could be read too early. Rows that load nothing pass
        // straight through.
        Run.Await(() => !KickStarter.sceneChanger.IsLoading());
        // The look is handed over as a function and not as a value, so that it is both called and
        // formatted under the invariant culture. The tuple of the overlay row thus reads 0.25 with
        // a point on any machine.
        AssertReads(row.Expected, row.Look);
    }
}
