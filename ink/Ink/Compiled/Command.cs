namespace Ink;

/// <summary>What an instruction does; behind each, what its operand is.</summary>
internal enum Command : byte
{
    // Going through the story
    Enter, // container: running into it counts as a visit
    Skip, // address: over the named children that stand behind a container's own content
    RunOut, // the container's content is over and nothing follows
    Divert, // place
    DivertIf, // place: pops the condition
    DivertToValue, // pops the place
    Tunnel, // place
    TunnelToValue,
    Function, // place
    FunctionInValue,
    External, // external call
    ReturnFromTunnel,
    ReturnFromFunction,
    Fork, // address: what comes before it runs as a thread of its own, then the story goes on there
    Done,
    End,
    Offer, // choice point

    // Printing
    Print, // text
    BreakLine,
    Glue,
    PrintValue,
    BeginTag,
    EndTag,
    BeginText,
    EndText,

    // Values
    PushConstant, // constant
    PushList, // constant: a copy, because the host may change it
    PushGlobal, // global
    PushTemporary, // name
    PushReference, // name: to the temporary variable
    SetGlobal, // global
    SetTemporary, // name
    DeclareTemporary, // name
    Drop,
    Duplicate,
    Calculate, // operator with two values
    Convert, // operator with one value

    // What the story knows of itself
    PushVisits, // container
    PushVisitsBefore, // container: not counting the present visit
    PushVisitsOfTarget,
    PushTurnsSinceTarget,
    PushTurn,
    PushChoiceCount,

    // Chance and lists
    Shuffle, // a number that is different for every sequence
    Random,
    SeedRandom,
    RandomItem,
    ItemWithValue,
    ListRange,
}
