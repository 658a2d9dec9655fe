using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>A list of calls defined in content, such as a button's click handlers, made in order.</summary>
public sealed class CallList
{
    [DataMember(Name = "calls")]
    private readonly List<Call> _calls = [];

    /// <summary>Makes the calls; one whose target has been destroyed is skipped.</summary>
    public void Run()
    {
        // Indexed loop: a call may destroy the object that holds this list.
        for (int i = 0; i < _calls.Count; i++)
            _calls[i].Run();
    }
}
