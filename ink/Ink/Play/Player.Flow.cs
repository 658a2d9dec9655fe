namespace Ink;

/// <summary>Control flow: diverts, tunnels, functions, threads and choices.</summary>
internal sealed partial class Player
{
    private void Jump(StoryThread thread, Place place)
    {
        state.Visits.Jump(thread.Last, place, state.Turn);
        thread.Next = place.Address;
    }

    /// <summary>
    /// Diverts to a target held as a value. It counts as falling into that place, regardless of its enclosing containers.
    /// </summary>
    private void Enter(StoryThread thread, Place place)
    {
        state.Visits.Enter(place.Container, state.Turn);
        thread.Next = place.Address;
    }

    private void BeginCall(StoryThread thread, FrameKind kind)
    {
        if (thread.Depth == MaxFrames)
            throw new StoryError("Tunnels or functions call each other without end");
        thread.Push(kind, kind == FrameKind.Function ? _line.Mark : OutputMark.None);
    }

    private void ReturnFromTunnel(StoryThread thread)
    {
        Value elsewhere = Pop();
        if (thread.Top.Kind != FrameKind.Tunnel)
            throw new StoryError("A \"->->\" stands outside of a tunnel");
        thread.Pop();
        if (elsewhere.Kind == ValueKind.Target)
            Enter(thread, story.Places[elsewhere.Number]);
    }

    /// <summary>Returns from a function, with the result on the stack.</summary>
    private void ReturnFromFunction(StoryThread thread)
    {
        if (thread.Top.Kind == FrameKind.HostFunction)
        {
            thread.Next = StoryThread.Nowhere;
            return;
        }
        if (thread.Top.Kind != FrameKind.Function)
            throw new StoryError("A \"~ return\" stands outside of a function");
        _line.EndFunction();
        thread.Pop();
    }

    /// <summary>Handles reaching the end of the innermost container with nothing to follow.</summary>
    private void RunOut(StoryThread thread)
    {
        if (thread.Top.Kind is FrameKind.Function or FrameKind.HostFunction)
        {
            Push(Value.Void);
            ReturnFromFunction(thread);
        }
        else
            FinishThread(thread, isOnPurpose: false);
    }

    /// <summary>Runs the following code on a copy of the thread; the original waits and continues after it.</summary>
    private void Fork(StoryThread thread, int next)
    {
        state.Threads.Add(Copy(thread));
        thread.Next = next;
    }

    private void FinishThread(StoryThread thread, bool isOnPurpose)
    {
        if (state.Threads.Count > 1)
            state.Threads.RemoveAt(state.Threads.Count - 1);
        else
        {
            thread.Next = StoryThread.Nowhere;
            _hasEndedOnPurpose = isOnPurpose;
        }
    }

    private StoryThread Copy(StoryThread thread)
    {
        _stepsLeft -= thread.Depth; // Copying a deep thread costs as much as running many steps.
        return thread.Copy();
    }

    /// <summary>
    /// Generates a choice. Its condition and texts were pushed earlier and are popped even if it is not offered.
    /// </summary>
    private void Offer(StoryThread thread, ChoicePoint point)
    {
        bool isOpen = !point.Has(ChoiceParts.Condition) || Operators.IsTrue(Pop());
        OptionText shown = point.Has(ChoiceParts.ShownText) ? PopOptionText() : OptionText.Empty;
        OptionText shared = point.Has(ChoiceParts.SharedText) ? PopOptionText() : OptionText.Empty;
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

    private void CallExternal(StoryThread thread, ExternalCall call)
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
            if (_line.IsLookingAhead)
            {
                _line.Complete();
                return;
            }
            if (_line.IsInText)
                throw new StoryError($"The function \"{story.Names[call.Name]}\" acts, and so cannot be called inside a text");
        }
        var arguments = new object?[call.ArgumentCount];
        for (int argument = arguments.Length - 1; argument >= 0; argument--)
        {
            Value value = Pop();
            if (value.Kind == ValueKind.List)
                state.LentLists.Add((value.List, value.List.Items));
            arguments[argument] = HostValues.ToHost(value, story);
        }
        IsInHostCode = true;
        try
        {
            Push(HostValues.FromHost(function.Code(arguments), story));
        }
        finally
        {
            IsInHostCode = false;
        }
    }
}
