namespace Ink;

/// <summary>Control flow: diverts, tunnels, functions, threads and choices.</summary>
internal sealed class ControlFlow(
    CompiledStory story,
    StoryState state,
    Evaluator evaluator,
    LineReader line,
    StepBudget budget,
    HostFunctions hostFunctions
)
{
    private const int MaxFrames = 10_000;

    /// <summary>Whether the flow has stopped at an END or DONE, as opposed to running out of content.</summary>
    public bool HasEndedOnPurpose { get; private set; }

    /// <summary>Whether a function of the host is running, in the middle of a line.</summary>
    public bool IsInHostCode { get; private set; }

    /// <summary>Called before a line is read or a function is evaluated.</summary>
    public void Begin() => HasEndedOnPurpose = false;

    /// <summary>Ends the story.</summary>
    public void End()
    {
        state.End();
        HasEndedOnPurpose = true;
    }

    /// <summary>Continues with a choice's content, in the thread that offered it.</summary>
    public void Follow(Choice choice)
    {
        state.End();
        state.Thread.CopyFrom(choice.Thread);
        Jump(state.Thread, choice.Target);
    }

    /// <summary>Follows the fallback choice if nothing else is left. False if there is none to follow.</summary>
    public bool TakeFallback()
    {
        if (state.CanGoOn || state.Options.Offered.Count > 0 || state.Options.Fallback is not Choice fallback)
            return false;
        HasEndedOnPurpose = false;
        Follow(fallback);
        return true;
    }

    public void Jump(StoryThread thread, Place place)
    {
        state.Visits.Jump(thread.Last, place, state.Turn);
        thread.Next = place.Address;
    }

    /// <summary>
    /// Diverts to a target held as a value. It counts as falling into that place, regardless of its enclosing containers.
    /// </summary>
    public void Enter(StoryThread thread, Place place)
    {
        state.Visits.Enter(place.Container, state.Turn);
        thread.Next = place.Address;
    }

    public void BeginCall(StoryThread thread, FrameKind kind)
    {
        if (thread.Depth == MaxFrames)
            throw new StoryError("Tunnels or functions call each other without end");
        thread.Push(kind, kind == FrameKind.Function ? line.Mark : OutputMark.None);
    }

    public void ReturnFromTunnel(StoryThread thread)
    {
        Value elsewhere = state.Values.Pop();
        if (thread.Top.Kind != FrameKind.Tunnel)
            throw new StoryError("A \"->->\" stands outside of a tunnel");
        thread.Pop();
        if (elsewhere.Kind == ValueKind.Target)
            Enter(thread, story.Places[elsewhere.Number]);
    }

    /// <summary>Returns from a function, with the result on the stack.</summary>
    public void ReturnFromFunction(StoryThread thread)
    {
        if (thread.Top.Kind == FrameKind.HostFunction)
        {
            thread.Next = StoryThread.Nowhere;
            return;
        }
        if (thread.Top.Kind != FrameKind.Function)
            throw new StoryError("A \"~ return\" stands outside of a function");
        line.EndFunction();
        thread.Pop();
    }

    /// <summary>Handles reaching the end of the innermost container with nothing to follow.</summary>
    public void RunOut(StoryThread thread)
    {
        if (thread.Top.Kind is FrameKind.Function or FrameKind.HostFunction)
        {
            state.Values.Push(Value.Void);
            ReturnFromFunction(thread);
        }
        else
            FinishThread(thread, isOnPurpose: false);
    }

    /// <summary>Runs the following code on a copy of the thread; the original waits and continues after it.</summary>
    public void Fork(StoryThread thread, int next)
    {
        state.Threads.Add(Copy(thread));
        thread.Next = next;
    }

    public void FinishThread(StoryThread thread, bool isOnPurpose)
    {
        if (state.Threads.Count > 1)
            state.Threads.RemoveAt(state.Threads.Count - 1);
        else
        {
            thread.Next = StoryThread.Nowhere;
            HasEndedOnPurpose = isOnPurpose;
        }
    }

    /// <summary>
    /// Generates a choice. Its condition and texts were pushed earlier and are popped even if it is not offered.
    /// </summary>
    public void Offer(StoryThread thread, ChoicePoint point)
    {
        bool isOpen = !point.Has(ChoiceParts.Condition) || Operators.IsTrue(state.Values.Pop());
        OptionText shown = point.Has(ChoiceParts.ShownText) ? evaluator.PopOptionText() : OptionText.Empty;
        OptionText shared = point.Has(ChoiceParts.SharedText) ? evaluator.PopOptionText() : OptionText.Empty;
        Place target = story.Places[point.Target];
        if (!isOpen || (point.Has(ChoiceParts.OnceOnly) && state.Visits.WasIn(target.Container)))
            return;

        var choice = new Choice(story.Map, thread.Last, target, Copy(thread))
        {
            Index = state.Options.Offered.Count,
            Text = (shared.Text + shown.Text).Trim(' ', '\t'),
            Tags = [.. shared.Tags, .. shown.Tags],
        };
        state.Options.Add(choice, isFallback: point.Has(ChoiceParts.Fallback));
    }

    public void CallExternal(StoryThread thread, ExternalCall call)
    {
        if (!hostFunctions.TryFind(call.Name, out HostFunction function))
        {
            if (call.StandIn == StoryMap.None)
                throw new StoryError($"The function \"{story.Names[call.Name]}\" is not bound");
            BeginCall(thread, FrameKind.Function);
            Jump(thread, story.Map.StartOf(call.StandIn));
            return;
        }
        if (!function.IsSafeToLookAhead)
        {
            // Its side effects cannot be rolled back, so it must not run during look-ahead.
            if (line.IsLookingAhead)
            {
                line.Complete();
                return;
            }
            if (line.IsInText)
                throw new StoryError($"The function \"{story.Names[call.Name]}\" acts, and so cannot be called inside a text");
        }
        var arguments = new object?[call.ArgumentCount];
        for (int argument = arguments.Length - 1; argument >= 0; argument--)
        {
            Value value = state.Values.Pop();
            if (value.Kind == ValueKind.List)
                state.LentLists.Add((value.List, value.List.Items));
            arguments[argument] = HostValues.ToHost(value, story);
        }
        IsInHostCode = true;
        try
        {
            state.Values.Push(HostValues.FromHost(function.Code(arguments), story));
        }
        finally
        {
            IsInHostCode = false;
        }
    }

    private StoryThread Copy(StoryThread thread)
    {
        budget.Spend(thread.Depth); // Copying a deep thread costs as much as running many steps.
        return thread.Copy();
    }
}
