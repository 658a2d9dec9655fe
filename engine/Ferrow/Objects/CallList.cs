using System.Runtime.Serialization;

namespace Ferrow;

/// <summary>Calls that content asks for, as a button's: made in order.</summary>
public sealed class CallList
{
    [DataMember(Name = "calls")]
    private readonly List<Call> _calls = [];

    public void Run()
    {
        // By number: a call may lead to the end of the object that holds this list.
        for (int i = 0; i < _calls.Count; i++)
            _calls[i].Run();
    }
}
